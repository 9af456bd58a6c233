;! file=sfx/gameplay/items/chestLand takes=1 length=.5 family=wood
; A full box comes down on its corners; what is in it jumps.
instr Sound
  aOut  = .8 * strike(330, .13, giWood, 3200) + .3 * thump(340, 170, .1) + .6 * delay(strike(390, .11, giWood, 3000), .045)
  aOut += 1.2 * burst(3000, 600, .07) + .13 * delay(strike(1760, .12, giTin, 8000), .03) + .1 * delay(strike(2349, .1, giGold, 8000), .06)
  aOut += .25 * delay(crumbs(8, .22, 700, 2600), .03)
  out room(paint(aOut * .7, 1.8), .18)
endin
