;! file=sfx/gameplay/tiles/boulder/TileBoulderLand takes=3 length=.6 family=stone
; A round weight comes down: the floor takes it, it rocks once, chips jump aside.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.1)
  aOut  = .45 * thump(380 * iSize, 140 * iSize, .17) + .9 * strike(830 * iSize, .08, giStone, 6500) + .7 * delay(strike(1190 * iSize, .07, giStone, 5500), vary(.012, 30))
  aOut += 2 * burst(5200, 800, .12) + .5 * delay(crumbs(14, .36, 800, 3400), .03)
  aOut += .35 * delay(strike(900 * iSize, .07, giStone, 4500) + .5 * thump(260, 130, .08), vary(.19, 12))
  out room(paint(aOut * .65, 2), .2)
endin
