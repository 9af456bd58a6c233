;! file=sfx/gameplay/frog/FrogIdle_OneShot takes=4 length=.4 family=beast
; The frog has nothing to do: one lazy stroke over the rasp, with its mouth nearly shut.
instr Sound
  iSize  = giTake == 1 ? 1 : (giTake == 2 ? .92 : (giTake == 3 ? 1.1 : 1.04))
  iLong  = .16 + .04 * giTake
  aCroak = throat(linseg:k(74, iLong, 52), 640 * iSize, 1350 * iSize, .4) * linseg:a(0, .006, 1, iLong - .06, .6, .05, 0, 1, 0)
  out room(paint(aCroak + .6 * rub(74, 52, iLong, 860 * iSize), 1.6), .14)
endin
