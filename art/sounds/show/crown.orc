;! file=sfx/fe/victoryScreen/Stars_Crown length=1.4 family=gold
; The crown comes down on three stars: a gold chord, D A D, that wobbles and sits.
instr Sound
  aOut  = .3 * strike(2300, .12, giTin, 14000) + .5 * strike(cpsmidinn(86), .9, giGold, 8000) + .4 * delay(strike(cpsmidinn(93), .9, giGold, 9000), .02)
  aOut += .3 * delay(strike(cpsmidinn(98), 1, giGold, 10000), .04) + .2 * delay(strike(2600, .1, giTin, 14000), .13) + .15 * delay(strike(2900, .1, giTin, 14000), .21)
  out room(paint(aOut * .5, 1.3), .16)
endin
