;! file=sfx/gameplay/tiles/gearWall/open takes=1 length=.75 family=metal
; The latch springs on A, then the wheel runs free, faster and faster.
instr Sound
  aOut  = 1.1 * strike(880, .26, giTin, 7500) + .4 * strike(430, .08, giWood, 2600) + .8 * burst(5200, 1600, .04)
  aOut += delay(.55 * rub(14, 58, .5, 1320), .07)
  aOut += .3 * butterbp(noise:a(1, 0), 2900, 1500) * linseg:a(0, .07, 0, .35, .6, .2, 0, 1, 0)
  out room(paint(aOut * .7, 1.5), .2)
endin
