;! file=sfx/gameplay/tutorial/DogActivate takes=3 length=.45 family=beast
;! file=sfx/gameplay/tutorial/DogPant takes=3 length=.7 family=beast
; A dog made of bellows: squeezed hard he barks, worked gently he pants.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? 1.1 : .92)
  if giFile == 1 then
    aBark = throat(expseg:k(210, .04, 330, .11, 190) * iSize, linseg:k(620, .05, 1020, .1, 640) * iSize, linseg:k(1300, .05, 1750, .1, 1250) * iSize, .5)
    aBark *= linseg:a(0, .008, 1, .08, .8, .07, 0, 1, 0)
    aOut  = aBark + (giTake == 1 ? 0 : .85) * delay(aBark, .19) + .7 * burst(2000, 600, .05)
  else
    kSide = abs(cos(2 * $M_PI * vary(2.7, 8) * timeinsts:k() - .9))
    aOut  = 1.6 * butterbp(noise:a(1, 0), 950 + 450 * kSide, 450) * kSide ^ 1.5 * linseg:a(0, .02, 1, .6, 1, .05, 0, 1, 0)
    aOut += .25 * throat(170 * iSize, 700, 1500, 1) * kSide ^ 3 * linseg:a(0, .02, 1, .6, 1, .05, 0, 1, 0)
  endif
  out room(paint(aOut, 1.5), .14)
endin
