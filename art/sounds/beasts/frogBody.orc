;! file=sfx/gameplay/frog/FrogSwallow takes=3 length=.5 family=beast
;! file=sfx/gameplay/frog/FrogDies takes=1 length=.6 family=beast
; Down it goes, with a gulp; or the wooden frog croaks for the last time.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .88 : 1.12)
  if giFile == 1 then
    aOut  = 2 * burst(2600, 800, .04) + 1.1 * throat(expseg:k(150, .16, 78), 620 * iSize, 1150 * iSize, .3) * linseg:a(0, .01, 1, .12, .5, .05, 0, 1, 0)
    aOut += .7 * delay(bubbles(3, .12, 560 * iSize, 900 * iSize), .13) + .5 * delay(strike(520 * iSize, .06, giWood, 2600), .2)
  else
    aOut  = throat(expseg:k(150, .45, 62), linseg:k(950, .4, 560), linseg:k(2000, .4, 1150), .4) * linseg:a(0, .01, 1, .35, .7, .1, 0, 1, 0)
    aOut += .6 * rub(150, 40, .42, 850)
  endif
  out room(paint(aOut, 1.6), .15)
endin
