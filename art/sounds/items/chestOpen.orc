;! file=sfx/gameplay/items/chestOpen takes=1 length=.9 family=wood
; The latch jumps, the lid creaks up, and something inside shines.
instr Sound
  aOut  = .8 * strike(460, .09, giWood, 4200) + .25 * strike(1174, .14, giTin, 7000) + .9 * burst(4000, 1000, .04)
  aOut += .75 * delay(rub(48, 132, .38, 400), .06) + .3 * delay(strike(350, .13, giWood, 2200), .47)
  aOut += .09 * delay(strike(cpsmidinn(86), .4, giGold, 8000), .5) + .08 * delay(strike(cpsmidinn(93), .4, giGold, 9000), .57)
  out room(paint(aOut * .8, 1.6), .18)
endin
