;! file=sfx/gameplay/items/chestBreak takes=1 length=.75 family=wood
; A box that nobody will open now: boards burst, a hinge hops away.
instr Sound
  aOut  = .8 * strike(410, .12, giWood, 5000) + .6 * delay(strike(570, .09, giWood, 5500), .014) + .5 * thump(340, 150, .14)
  aOut += 1.5 * burst(5000, 900, .08) + .6 * crumbs(10, .08, 900, 3800)
  aOut += .45 * delay(strike(350, .12, giWood, 2400), .13) + .4 * delay(strike(430, .1, giWood, 2400), .22)
  aOut += .14 * delay(strike(1174, .14, giTin, 8000), .19) + .1 * delay(strike(1568, .12, giTin, 8000), .31)
  out room(paint(aOut * .7, 1.8), .2)
endin
