;! file=sfx/gameplay/digger/PlyrDash takes=3 length=.36 family=air
; He kicks off and is gone: boots tear the gravel in three quick strides, and his coat-tails hiss after him, higher and higher.
opcode stride, a, ii                  ; when, Hz: a boot throws grit behind it
  iAt, iHz xin
  xout delay(butterbp(noise:a(1, 0), vary(iHz, 8), iHz * .7) * transeg:a(0, .012, 1, 1, .045, -4, 0) + .25 * crumbs(5, .05, iHz * .5, iHz * 1.6), iAt)
endop

instr Sound
  iGap  = vary(.062, 12)
  aOut  = 1.3 * stride(.001, 1150) + 1.1 * stride(iGap, 1450) + .8 * stride(iGap * 1.85, 1800)
  kHz   = expseg:k(1000, .16, 1600 + 130 * giTake, .2, 1500)
  aOut += .8 * butterbp(noise:a(1, 0), kHz, kHz * .35) * transeg:a(0, .11, 2, 1, .22, -3, 0)
  out room(aOut, .1)
endin
