;! file=sfx/gameplay/digger/PlyrThrown takes=3 length=.46 family=air
; Up he goes, head over heels: each turn the wind blows across him like across a jug, "whoop, whoop, whoop", and each comes from higher up.
opcode turn, a, iii                   ; when, seconds, Hz of the jug
  iAt, iSec, iHz xin
  kBlow = sin($M_PI * limit:k((timeinsts:k() - iAt) / iSec, 0, 1)) ^ 2
  aJug  = answer(noise:a(.09, 0), iHz, 11) + .6 * answer(noise:a(.09, 0), iHz * 2.3, 9)
  xout (aJug + .8 * butterbp(noise:a(1, 0), iHz * 2.2, iHz)) * kBlow
endop

instr Sound
  iHz  = giTake == 1 ? 640 : (giTake == 2 ? 590 : 710)
  iSec = vary(.15, 8)
  aOut = turn(.001, iSec, iHz) + .9 * turn(iSec * .8, iSec * .9, iHz * 1.18) + .7 * turn(iSec * 1.52, iSec * .8, iHz * 1.4)
  out room(aOut * 1.5, .12)
endin
