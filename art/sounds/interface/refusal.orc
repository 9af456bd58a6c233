;! file=sfx/fe/buttonPressInvalid length=.28 family=interface
;! file=sfx/fe/badAction length=.28 family=interface
; No: two dull knocks on clay. For the digger's shovel they are a little lower and grittier.
instr Sound
  iSize = giFile == 1 ? 1 : .94
  aOut  = .8 * strike(640 * iSize, .06, giClay, 2600) + .2 * thump(420 * iSize, 260 * iSize, .045) + .7 * burst(2400, 800, .02)
  aOut += delay(.75 * strike(560 * iSize, .07, giClay, 2400) + .2 * thump(380 * iSize, 230 * iSize, .05) + .6 * burst(2200, 700, .02), .095)
  out room(paint(aOut * .6 + (giFile - 1) * .05 * crumbs(7, .18, 900, 2600), 1.4), .07)
endin
