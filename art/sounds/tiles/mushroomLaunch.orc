;! file=sfx/gameplay/tiles/mushroom/launch takes=3 length=.6 family=earth
; A rubber cap takes the boots, and gives them back.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.12)
  kHz   = iSize * (expseg:k(330, .05, 260, .12, 680, .4, 900) + 70 * poscil:k(1, 15) * expon:k(1, .3, .05))
  aSkin = poscil:a(1, kHz) + .7 * poscil:a(1, kHz * 2) + .5 * poscil:a(1, kHz * 3.01) + .2 * poscil:a(1, kHz * 5.02)
  aOut  = aSkin * transeg:a(0, .004, 0, .8, .07, 0, 1, .42, -4, 0) * .6
  aOut += .6 * thump(300, 140, .08) + 1.1 * burst(2200, 500, .06) + .3 * butterbp(noise:a(1, 0), kHz * 3, kHz) * linseg:a(0, .06, 0, .06, 1, .2, 0, 1, 0)
  out room(paint(aOut * .8, 1.6), .16)
endin
