;! file=sfx/gameplay/mole/MoleBump takes=3 length=.35 family=beast
;! file=sfx/gameplay/mole/MoleDeath takes=3 length=.55 family=beast
; A rubber bulb with a nose: bumped, it honks; squashed, all its air comes out.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? 1.13 : .89)
  if giFile == 1 then
    kHz  = expseg:k(330, .05, 400, .12, 290) * iSize
    aOut = throat(kHz, 820 * iSize, 1650 * iSize, .35) * linseg:a(0, .008, 1, .11, .8, .06, 0, 1, 0) + .6 * strike(430, .06, giClay, 2400) + burst(2200, 600, .04)
  else
    kHz  = expseg:k(420, .1, 540, .32, 210) * iSize
    aOut = throat(kHz, linseg:k(980, .4, 640) * iSize, linseg:k(2000, .4, 1350) * iSize, linseg:k(.3, .4, 1.2)) * linseg:a(0, .008, 1, .3, .8, .12, 0, 1, 0)
    aOut += .5 * butterbp(noise:a(1, 0), 1800, 1200) * linseg:a(0, .15, 0, .2, .7, .15, 0, 1, 0)
  endif
  out room(paint(aOut, 1.5), .14)
endin
