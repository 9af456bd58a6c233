;! file=sfx/gameplay/items/chestAppear takes=1 length=.5 family=wood
; A box pops out of the earth: a knock, a second one higher, and its lock swings.
instr Sound
  aOut  = .8 * strike(392, .1, giWood, 3200) + .9 * burst(2600, 700, .05) + .7 * delay(strike(587, .12, giWood, 3400), .08)
  aOut += .1 * delay(strike(1760, .14, giTin, 8000), .13) + .2 * delay(crumbs(6, .2, 700, 2400), .02)
  out room(paint(aOut * .7, 1.8), .18)
endin
