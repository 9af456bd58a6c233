;! file=sfx/fe/outfitRoom/curtainClose length=.75 family=show
;! file=sfx/fe/outfitRoom/curtainOpen length=.75 family=show
; Rings run along a rail with heavy cloth behind them; they bunch up at the end.
instr Sound
  iFrom = giFile == 1 ? 16 : 34
  iTo   = giFile == 1 ? 34 : 16
  aRing = answer(mpulse:a(1, 1 / (expseg:k(iFrom, .45, iTo) * (1 + .2 * jitter:k(1, 20, 50)))), 2349, 12) * linseg:a(1, .46, 1, .02, 0)
  aOut  = .5 * aRing + 1.4 * butterbp(noise:a(1, .1), expseg:k(iFrom * 50, .45, iTo * 50), 1100) * linseg:a(0, .05, 1, .35, .9, .12, 0)
  aOut += .5 * delay(strike(430, .09, giWood, 3000) + .2 * strike(1568, .12, giTin, 8000), .46)
  out room(paint(aOut * .7, 1.4), .16)
endin
