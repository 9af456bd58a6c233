;! file=sfx/gameplay/tiles/vine/TileVineBreak takes=1 length=.55 family=earth
; A root snaps, its fibres tear one by one, and the leaves come down.
instr Sound
  aOut  = .8 * strike(520, .09, giWood, 3000) + .5 * thump(330, 150, .13) + 1.8 * burst(2600, 420, .16)
  aOut += .5 * delay(rub(210, 70, .16, 420), .03)
  aLeaf = butterbp(noise:a(1, .2), 1250, 900) * (.4 + .6 * jspline:k(1, 14, 34)) * linseg:a(0, .05, 0, .07, 1, .38, 0)
  aOut += .5 * aLeaf + .25 * delay(crumbs(14, .34, 500, 2200), .12)
  out room(paint(aOut * .8, 1.8), .18)
endin
