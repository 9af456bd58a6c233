;! file=sfx/fe/transitionBlocksDown length=.95 family=show
; The wipe: earth comes down block by block, from a trickle to a wall.
instr Sound
  aOut  = 1.1 * butterbp(noise:a(1, .2), linseg:k(1500, .6, 700), 900) * linseg:a(0, .04, .5, .5, .8, .3, 0)
  aOut += .5 * strike(vary(520, 8), .06, giClay, 2600) + .6 * delay(strike(vary(470, 8), .07, giClay, 2600), vary(.12, 15))
  aOut += .7 * delay(strike(vary(430, 8), .07, giClay, 2600), vary(.23, 12)) + .8 * delay(strike(vary(400, 8), .08, giClay, 2600), vary(.33, 10))
  aOut += .8 * delay(strike(vary(370, 8), .08, giClay, 2600), vary(.42, 8)) + delay(strike(330, .11, giClay, 2600) + .6 * thump(330, 150, .14) + burst(2400, 400, .14), .52)
  out room(paint(aOut * .7 + .3 * crumbs(18, .7, 700, 2800), 1.7), .18)
endin
