;! file=sfx/gameplay/tiles/mushroom/mushBreak takes=3 length=.5 family=earth
; A ripe puffball: it tears, squelches and leaves a puff of dust.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .88 : 1.13)
  aOut  = .5 * thump(330 * iSize, 150 * iSize, .12) + .5 * strike(470 * iSize, .05, giClay, 1800) + 1.9 * burst(2300, 450, .13)
  aOut += .6 * delay(bubbles(5, .09, 420 * iSize, 900 * iSize), .015) + .4 * delay(rub(120 * iSize, 60 * iSize, .1, 700 * iSize), .02)
  aOut += .7 * delay(butterbp(noise:a(1, .3), 900, 700) * transeg:a(0, .06, 1, 1, .26, -3, 0), .05)
  out room(paint(aOut * .75, 1.7), .15)
endin
