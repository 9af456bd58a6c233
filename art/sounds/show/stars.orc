;! file=sfx/fe/victoryScreen/Stars_FirstStar length=1.1 family=gold
;! file=sfx/fe/victoryScreen/Stars_SecondStar length=1.1 family=gold
;! file=sfx/fe/victoryScreen/Stars_ThirdStar length=1.3 family=gold
; A star is nailed to the sky: D, then G, then A with its octave.
instr Sound
  iKey  = giFile == 1 ? 86 : (giFile == 2 ? 91 : 93)
  aOut  = .35 * strike(2400, .1, giTin, 14000) + .3 * strike(520, .05, giWood, 4000) + .6 * delay(strike(cpsmidinn(iKey), .7, giGold, 8500), .004)
  aOut += .15 * delay(strike(cpsmidinn(iKey - 12), .6, giGold, 6000), .004)
  aOut += (giFile == 3 ? .4 : .25) * delay(strike(cpsmidinn(iKey + 5), .8, giGold, 10000), .09) + .06 * delay(crumbs(4 + 4 * giFile, .4, 3200, 7000), .06)
  out room(paint(aOut * .5, 1.3), .14)
endin
