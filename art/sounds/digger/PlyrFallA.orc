;! file=sfx/gameplay/digger/PlyrFallA takes=3 length=.34 family=air
; The ground is gone: air rushes past, lower and lower.
instr Sound
  iTop = giTake == 1 ? 1500 : (giTake == 2 ? 1250 : 1750)
  kHz  = expseg:k(iTop * .8, .06, iTop, .28, iTop * .45)
  aOut = butterbp(noise:a(1, 0), kHz, kHz * .5) * transeg:a(0, vary(.07, 15), 1, 1, .26, -2, 0)
  out room(aOut * 2.2, .1)
endin
