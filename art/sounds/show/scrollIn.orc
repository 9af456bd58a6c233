;! file=sfx/fe/victoryScreen/Lvl_Clear_scroll_in length=.85 family=show
; Old paper rolls open down to its wooden rod.
instr Sound
  kRuffle = .35 + .65 * abs(jspline:k(1, 18, 46))
  aOut    = 1.6 * butterbp(noise:a(1, 0), linseg:k(1500, .45, 2600), 1700) * kRuffle * linseg:a(0, .03, .8, .38, 1, .05, 0, 1, 0)
  aOut   += .5 * strike(640, .05, giWood, 3000) + delay(.9 * strike(420, .11, giWood, 3200) + .5 * delay(strike(500, .08, giWood, 3000), .06), .44)
  out room(paint(aOut * .7, 1.5), .15)
endin
