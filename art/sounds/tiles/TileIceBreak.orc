;! file=sfx/gameplay/tiles/ice/TileIceBreak takes=1 length=.6 family=ice
; A window of ice: it cracks in a stumble, then the splinters ring on the floor.
instr Sound
  aOut  = .6 * strike(1320, .09, giIce, 12000) + .5 * delay(strike(1710, .08, giIce, 12000), .017) + .45 * delay(strike(1480, .1, giIce, 12000), .043)
  aOut += 1.3 * burst(9000, 2600, .07) + .5 * delay(crumbs(20, .45, 2300, 6000), .03)
  aOut += .25 * delay(strike(2350, .13, giIce, 12000), .14) + .18 * delay(strike(2790, .12, giIce, 12000), .23)
  out room(paint(aOut * .6, 1.6), .16)
endin
