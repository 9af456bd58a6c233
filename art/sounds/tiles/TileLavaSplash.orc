;! file=sfx/gameplay/tiles/lava/TileLavaSplash takes=3 length=.7 family=fire
; A boot in hot porridge: it slaps, gulps, and spits after him.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .86 : 1.15)
  aOut  = .6 * thump(420 * iSize, 170 * iSize, .12) + 1.8 * burst(2400 * iSize, 350, .14)
  aOut += .9 * delay(bubbles(3, .1, 260 * iSize, 420 * iSize), .06) + .7 * delay(bubbles(9, .45, 300 * iSize, 800), .12)
  aOut += .3 * butterbp(noise:a(1, 0), 3300, 1900) * transeg:a(0, .04, 0, 1, .5, -4, 0) + .25 * delay(crumbs(8, .4, 900, 3000), .1)
  out room(paint(aOut * .8, 1.7), .16)
endin
