;! file=sfx/fe/buttonPressUp length=.14 family=interface
; The same key lets go, a fourth higher and lighter.
instr Sound
  aOut  = .16 * strike(2349, .035, giTin, 6000) + .65 * delay(strike(698, .065, giWood, 3200), .006)
  aOut += .2 * thump(520, 320, .035) + .45 * burst(3600, 1100, .015)
  out room(paint(aOut * .6, 1.3), .06)
endin
