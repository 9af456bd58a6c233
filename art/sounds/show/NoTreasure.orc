;! file=sfx/fe/victoryScreen/fe_VictoryScreen_NoTreasure length=.9 family=show
; An empty chest: the lid falls shut, and a pot is tapped twice, downward.
instr Sound
  aOut  = .9 * strike(520, .13, giWood, 3000) + .2 * thump(380, 200, .07) + 1.4 * burst(3400, 900, .05)
  aOut += .7 * delay(strike(880, .16, giClay, 3600), .24) + .7 * delay(strike(784, .2, giClay, 3400), .42)
  out room(paint(aOut * .7, 1.5), .18)
endin
