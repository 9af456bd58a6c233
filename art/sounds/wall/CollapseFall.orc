;! file=sfx/gameplay/caveCollapse/CollapseFall takes=1 length=1.4 family=avalanche
; A row of the mine comes down: no bang but seven blocks, one after another, each leaning on the last, in a slope of gravel that runs on without them.
opcode blocks, a, iii                 ; how many are left, when the next lands, seconds to the one after: they hurry
  iCount, iAt, iGap xin
  iSize = vary(1, 18)
  aOut  = delay(.6 * thump(330 * iSize, 120 * iSize, .16) + .7 * strike(380 * iSize, .1, giClay, 2400) + .45 * strike(640 * iSize, .08, giStone, 3200) + 1.3 * burst(2600, 400, .11), iAt)
  if iCount > 1 then
    aOut += blocks(iCount - 1, iAt + vary(iGap, 22), iGap * .9)
  endif
  xout vary(1, 14) * aOut
endop

instr Sound
  kSlope = linseg:k(0, .05, .5, .35, 1, .35, .4, .4, 0, 1, 0)
  aSlope = 2.2 * grind(1500 + 1500 * kSlope, 620, 3) + .8 * butterlp(butterhp(noise:a(1, .3), 260), 700 + 900 * kSlope)
  aOut   = paint(.75 * blocks(7, .001, .105) + .8 * aSlope * kSlope, 1.8)
  out room(aOut + .45 * delay(crumbs(28, .9, 480, 2600), .25), .26)
endin
