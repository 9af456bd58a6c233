;! file=sfx/gameplay/digger/PlyrLand takes=3 length=.2 tail=.3 family=step
; Both boots, one after the other, and the shovel on his back jumps.
instr Sound
  iGap  = vary(.024, 35)
  aOut  = .3 * thump(vary(380, 6), vary(190, 6), .07) + .6 * strike(vary(360, 8), .06, giClay, 2200)
  aOut += .5 * delay(strike(vary(430, 8), .05, giClay, 2400), iGap) + .1 * delay(strike(vary(1170, 3), .09, giTin, 6000), iGap + .02)
  aOut += 2 * burst(3200, 700, .07) + .3 * delay(crumbs(9, .12, 1000, 3400), .02)
  out room(paint(aOut * .7, 2.6), .14)
endin
