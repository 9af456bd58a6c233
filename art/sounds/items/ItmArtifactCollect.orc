;! file=sfx/gameplay/items/ItmArtifactCollect takes=3 length=1.3 family=gold
; Look at that! The call in gold, A A D, and a shower behind it.
instr Sound
  iLast = giTake == 1 ? 86 : (giTake == 2 ? 91 : 98)
  aOut  = .35 * strike(cpsmidinn(81), .3, giGold, 7500) + .35 * delay(strike(cpsmidinn(81), .3, giGold, 7500), .1)
  aOut += .5 * delay(strike(cpsmidinn(iLast), .9, giGold, 9000), .2) + .25 * delay(strike(cpsmidinn(iLast - 5), .8, giGold, 9000), .2)
  aOut += .2 * strike(vary(2700, 4), .1, giTin, 14000) + .2 * delay(strike(vary(3100, 4), .1, giTin, 14000), .2)
  aOut += .1 * delay(strike(cpsmidinn(93), .3, giGold, 12000), .31) + .09 * delay(strike(cpsmidinn(98), .3, giGold, 12000), .39)
  aOut += .08 * delay(strike(cpsmidinn(91), .3, giGold, 12000), .48) + .07 * delay(strike(cpsmidinn(105), .3, giGold, 12000), .56)
  out room(paint(aOut * .5, 1.3), .15)
endin
