;! file=sfx/fe/victoryScreen/Lvl_Clear_digger_down length=1 family=show
; Out of the dark he drops, and stands.
instr Sound
  aOut  = 1.1 * butterbp(noise:a(1, 0), expseg:k(1900, .42, 800), 700) * linseg:a(0, .1, .8, .3, .9, .04, 0, 1, 0)
  aOut += delay(.6 * thump(380, 170, .14) + .7 * strike(400, .08, giClay, 2600) + .25 * strike(1174, .16, giTin, 7000) + 1.6 * burst(3000, 500, .12), .2)
  aOut += .4 * delay(crumbs(10, .3, 800, 3000), .22)
  out room(paint(aOut * .75, 1.7), .18)
endin
