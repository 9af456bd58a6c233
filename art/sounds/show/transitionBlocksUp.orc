;! file=sfx/fe/transitionBlocksUp length=.8 family=show
; The wall crumbles upwards and lets the light in.
instr Sound
  aOut  = .6 * burst(2600, 600, .08) + .5 * strike(360, .07, giClay, 2600) + .5 * delay(strike(430, .07, giClay, 2800), .07)
  aOut += .45 * delay(strike(510, .06, giClay, 3000), .14) + .4 * delay(strike(610, .06, giClay, 3200), .2) + .35 * delay(strike(720, .05, giClay, 3400), .26)
  aOut += 1.4 * butterbp(noise:a(1, 0), expseg:k(600, .4, 2400), 900) * transeg:a(0, .22, 2, 1, .34, -2, 0) + .3 * crumbs(14, .45, 900, 3600)
  out room(paint(aOut * .7, 1.5), .16)
endin
