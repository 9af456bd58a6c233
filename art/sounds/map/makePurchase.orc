;! file=sfx/fe/outfitRoom/makePurchase length=1.2 family=gold
; Coins slide over the counter into the till, and the till says thank you.
instr Sound
  aOut  = .4 * strike(2500, .07, giTin, 14000) + .45 * strike(cpsmidinn(93), .25, giGold, 9000) + .35 * delay(strike(cpsmidinn(91), .25, giGold, 9000), .07)
  aOut += .35 * delay(strike(cpsmidinn(93), .25, giGold, 9000), .13) + .3 * delay(strike(420, .08, giWood, 4000), .2)
  aOut += .5 * delay(strike(cpsmidinn(86), .8, giGold, 9000), .26) + .35 * delay(strike(cpsmidinn(98), .8, giGold, 11000), .26)
  out room(paint(aOut * .5, 1.3), .13)
endin
