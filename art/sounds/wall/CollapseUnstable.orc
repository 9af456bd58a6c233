;! file=sfx/gameplay/caveCollapse/CollapseUnstable takes=1 length=1.1 tail=.6 family=rumble
; The roof makes up its mind: it groans, and sand runs out of the cracks.
instr Sound
  kShake = (.55 + .45 * abs(poscil:k(1, 9))) * linseg:k(.5, .8, 1, .25, 0, 1, 0)
  aOut   = butterlp(butterhp(noise:a(1, .5), 170), 500 + 350 * kShake) * kShake * 2 + .5 * rub(22, 48, .9, 300)
  aOut  += .6 * strike(330, .09, giStone, 2400) + .5 * delay(strike(410, .08, giStone, 2600), .31) + .5 * crumbs(24, 1, 500, 2400)
  aOut  += .3 * butterbp(noise:a(1, 0), 1800, 1200) * linseg:a(0, .3, .4, .5, 1, .25, 0)
  out room(paint(aOut * .8, 1.7), .2)
endin
