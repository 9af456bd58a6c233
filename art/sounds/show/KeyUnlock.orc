;! file=sfx/fe/victoryScreen/KeyUnlock length=.9 family=gold
; A key in its lock: it touches gold, the teeth pass, and the bolt jumps a fifth up.
instr Sound
  aOut  = .5 * strike(cpsmidinn(86), .25, giGold, 8500) + .4 * strike(2100, .05, giTin, 12000) + .4 * delay(strike(2500, .05, giTin, 12000), .045) + .4 * delay(strike(2300, .05, giTin, 12000), .085)
  aOut += .35 * delay(strike(470, .06, giWood, 4000), .13) + .6 * delay(strike(cpsmidinn(93), .6, giGold, 9000), .13)
  out room(paint(aOut * .5 + .3 * burst(5000, 1500, .02), 1.3), .12)
endin
