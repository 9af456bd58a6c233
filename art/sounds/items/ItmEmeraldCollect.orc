;! file=sfx/gameplay/items/ItmEmeraldCollect takes=3 length=1.1 family=gold
; A find: three gold steps up over a glint of glass. It is worth more than a nugget, so it rings longer.
instr Sound
  iOne   = giTake == 1 ? 81 : (giTake == 2 ? 79 : 86)        ; A5 D6 A6, G5 D6 G6, D6 G6 D7
  iTwo   = giTake == 3 ? 91 : 86
  iThree = giTake == 1 ? 93 : (giTake == 2 ? 91 : 98)
  iGap   = vary(.07, 6)
  aOut   = .3 * strike(vary(2600, 4), .1, giTin, 14000) + .35 * strike(cpsmidinn(iOne), .35, giGold, 7500)
  aOut  += .4 * delay(strike(cpsmidinn(iTwo), .45, giGold, 8500), iGap)
  aOut  += .5 * delay(strike(cpsmidinn(iThree), .9, giGold, 9500), iGap * 2)
  aOut  += .1 * delay(strike(cpsmidinn(iThree), .5, giIce, 14000), iGap * 2) + .06 * delay(crumbs(9, .35, 3500, 7000), iGap * 2)
  out room(paint(aOut * .5, 1.3), .13)
endin
