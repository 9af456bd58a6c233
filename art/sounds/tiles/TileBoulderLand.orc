;! file=sfx/gameplay/tiles/boulder/TileBoulderLand takes=3 length=.7 family=landing
; A round weight comes down on packed earth: "dunk". Nothing splits; the floor takes it, the air goes out beneath it, and it rocks until it lies.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.1)
  iRock = vary(.17, 12)
  aOut  = .7 * thump(360 * iSize, 115 * iSize, .2) + 1.1 * strike(390 * iSize, .12, giClay, 2200) + .8 * strike(590 * iSize, .1, giStone, 2600)
  aOut += 2.8 * burst(2300, 380, .16) + .45 * delay(crumbs(12, .34, 520, 1900), .03)
  aOut += delay(.6 * strike(470 * iSize, .1, giStone, 2200) + .25 * thump(260, 130, .1) + .5 * burst(900, 260, .07), iRock)
  aOut += delay(.35 * strike(520 * iSize, .08, giStone, 2000) + .16 * thump(230, 120, .07), iRock * 1.66)
  out room(paint(aOut * .6, 2), .2)
endin
