;! file=sfx/gameplay/tiles/gearWall/close takes=1 length=.75 family=metal
; Teeth come together: a ratchet slows down, then iron shuts on D.
instr Sound
  aTeeth = rub(46, 15, .42, 1250) * .5
  aOut   = .7 * strike(1175, .12, giTin, 7000) + aTeeth + .3 * butterbp(noise:a(1, 0), 2600, 1400) * linseg:a(0, .02, .6, .36, .3, .04, 0, 1, 0)
  aOut  += delay(1.1 * strike(587, .34, giTin, 6500) + .4 * thump(360, 190, .09) + .5 * strike(410, .09, giWood, 2600) + burst(5200, 1500, .05), .43)
  out room(paint(aOut * .7, 1.5), .2)
endin
