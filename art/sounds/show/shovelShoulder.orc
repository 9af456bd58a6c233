;! file=sfx/fe/victoryScreen/Lvl_Clear_shovel_shoulder length=.5 family=metal
; Up on the shoulder: wood meets coat, the blade rings once on D.
instr Sound
  aOut  = .9 * strike(587, .3, giTin, 7000) + .5 * delay(strike(1174, .2, giTin, 9000), .05) + .5 * strike(430, .08, giWood, 2600) + .8 * burst(4500, 1200, .035)
  out room(paint(aOut * .7, 1.5), .15)
endin
