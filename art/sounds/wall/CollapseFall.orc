;! file=sfx/gameplay/caveCollapse/CollapseFall takes=1 length=1.8 family=blast
; A row of the mine comes down at once, and the dust takes its time.
instr Sound
  aOut  = .9 * thump(420, 95, .7) + .8 * strike(360, .16, giClay, 4000) + .7 * delay(strike(620, .1, giStone, 5000), .03) + .6 * delay(strike(480, .12, giStone, 5000), .085)
  aOut += 3.6 * burst(3600, 300, .6) + 2.6 * delay(burst(2200, 260, 1), .09) + .6 * delay(thump(280, 110, .4), .09)
  aOut  = paint(aOut * .55, 2.6)
  out room(aOut + .5 * delay(crumbs(36, 1.2, 420, 2400), .12), .3)
endin
