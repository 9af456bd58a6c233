;! file=sfx/gameplay/Animal_Fight takes=3 length=.85 family=beast
; A scuffle in a cloud of dust: squeaks, knocks, a ratchet, nobody hurt.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? 1.14 : .88)
  aOut  = .7 * throat(linseg:k(210, .1, 330, .09, 240), 760 * iSize, 1700 * iSize, .3) * linseg:a(0, .01, 1, .12, .8, .05, 0, 1, 0)
  aOut += .7 * delay(throat(linseg:k(260, .12, 420, .1, 300), 820 * iSize, 1850 * iSize, .3) * linseg:a(0, .01, 1, .12, .8, .06, 0, 1, 0), .3)
  aOut += .5 * strike(380 * iSize, .08, giWood, 2600) + .6 * delay(strike(vary(450, 12), .08, giClay, 2600), .17) + .6 * delay(strike(vary(400, 12), .09, giWood, 2600), .44)
  aOut += .5 * delay(strike(vary(520, 12), .07, giClay, 2600), .58) + .5 * delay(rub(70 * iSize, 140 * iSize, .3, 820 * iSize), .1)
  aOut += .9 * butterbp(noise:a(1, .2), 1100, 800) * (.5 + .5 * jspline:k(1, 8, 18)) * linseg:a(0, .02, 1, .55, .7, .25, 0)
  out room(paint(aOut * .8, 1.6), .16)
endin
