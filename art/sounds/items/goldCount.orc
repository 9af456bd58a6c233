;! file=sfx/fe/victoryScreen/gold1 length=.33 family=gold
;! file=sfx/fe/victoryScreen/gold2 length=.33 family=gold
;! file=sfx/fe/victoryScreen/gold3 length=.33 family=gold
; One coin on the heap, quick and light, for it comes by the dozen.
; One starts every 21 ms, so a longer one would leave no channel free.
instr Sound
  iNote = giFile == 1 ? 86 : (giFile == 2 ? 91 : 93)         ; D6 G6 A6
  aOut  = .3 * strike(vary(3000, 6), .08, giTin, 14000) + .5 * delay(strike(cpsmidinn(iNote), .3, giGold, 9000), .005)
  aOut += .12 * delay(strike(cpsmidinn(iNote + 12), .22, giGold, 12000), .05)
  out room(paint(aOut * .5, 1.3), .08)
endin
