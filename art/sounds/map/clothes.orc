;! file=sfx/fe/outfitRoom/changeClothes takes=3 length=.6 family=show
;! file=sfx/fe/outfitRoom/slideClothes takes=3 length=.4 family=show
; Cloth over the head, and a button; or a hanger along its rail.
instr Sound
  kFold = .3 + .7 * abs(jspline:k(1, 12 + 3 * giTake, 34))
  if giFile == 1 then
    aOut  = 1.7 * butterbp(noise:a(1, .1), 1500 + 700 * kFold, 1300) * kFold * linseg:a(0, .03, 1, .35, .8, .12, 0, 1, 0)
    aOut += .5 * delay(strike(vary(640, 8), .05, giWood, 3600) + .2 * strike(1760, .05, giTin, 8000), .46)
  else
    aOut  = .45 * strike(vary(1174, 4), .12, giTin, 8000) + .9 * butterbp(noise:a(1, 0), 2200, 1200) * kFold * linseg:a(0, .02, 1, .2, .6, .08, 0, 1, 0)
    aOut += .4 * rub(vary(80, 10), 120, .22, 900) + .4 * delay(strike(vary(1320, 4), .09, giTin, 8000), .24)
  endif
  out room(paint(aOut * .8, 1.4), .12)
endin
