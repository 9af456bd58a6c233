;! file=sfx/fe/levelSelect/awardStars takes=3 length=.9 family=gold
; Stars on the map: smaller than those of the victory. The third is where a crown lands.
instr Sound
  iKey  = giTake == 1 ? 86 : (giTake == 2 ? 91 : 93)
  aOut  = .3 * strike(vary(2700, 3), .08, giTin, 14000) + .5 * delay(strike(cpsmidinn(iKey), .5, giGold, 9000), .004)
  aOut += .2 * delay(strike(cpsmidinn(iKey + 12), .4, giGold, 12000), .06) + (giTake == 3 ? .4 : 0) * strike(cpsmidinn(86), .7, giGold, 9000)
  out room(paint(aOut * .5, 1.3), .12)
endin
