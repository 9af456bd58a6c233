;! file=sfx/gameplay/bat/BatAwake takes=3 length=.45 family=beast
;! file=sfx/gameplay/bat/BatDies takes=1 length=.6 family=beast
; A tin toy bat: a squeak out of a wooden ratchet. It wakes upward and ends downward.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? 1.12 : .9)
  iFrom = (giFile == 1 ? 420 : 620) * iSize
  iTo   = (giFile == 1 ? 700 : 300) * iSize
  aOne  = throat(expseg:k(iFrom, .07, iFrom * 1.25, .05, iFrom), 1150 * iSize, 2300 * iSize, .25) * linseg:a(0, .006, 1, .07, .7, .04, 0, 1, 0)
  aTwo  = throat(expseg:k(iFrom, .14, iFrom, .2, iTo), 1250 * iSize, 2500 * iSize, .25) * linseg:a(0, .14, 0, .01, 1, .14, .8, .09, 0, 1, 0)
  out room(paint(aOne + aTwo + .4 * rub(120, 190, .1, 1100 * iSize) + .3 * delay(rub(190, 90, .2, 1300 * iSize), .15), 1.5), .16)
endin
