;! file=sfx/gameplay/frog/FrogBallSteppedOn takes=3 length=.4 family=beast
; Somebody stands on the frog: a rasping quack, flat and short.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.12)
  aOut  = throat(expseg:k(190, .08, 150, .16, 105), linseg:k(900, .1, 620) * iSize, linseg:k(1900, .1, 1350) * iSize, .4) * linseg:a(0, .006, 1, .14, .8, .09, 0, 1, 0)
  out room(paint(aOut + .5 * rub(170, 90, .2, 820 * iSize) + .6 * burst(2200, 600, .04), 1.7), .14)
endin
