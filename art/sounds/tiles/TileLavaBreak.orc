;! file=sfx/gameplay/tiles/lava/TileLavaBreak takes=1 length=.8 family=fire
; The crust cracks, and what it held back breathes out.
instr Sound
  aOut  = .7 * strike(620, .08, giStone, 3600) + .5 * delay(strike(810, .07, giStone, 3600), .022) + .5 * thump(300, 130, .2)
  aOut += 1.6 * burst(3800, 500, .35) + .7 * bubbles(10, .6, 220, 700)
  aOut += .25 * butterbp(noise:a(1, 0), 3000, 1800) * transeg:a(0, .03, 0, 1, .7, -4, 0) + .3 * crumbs(12, .5, 700, 2600)
  out room(paint(aOut * .7, 1.8), .18)
endin
