;! file=sfx/gameplay/bat/BatHit takes=1 length=.3 family=beast
; The tin bat is knocked: a dent, and one startled squeak.
instr Sound
  aSqueak = throat(expseg:k(760, .04, 880, .12, 520), 1250, 2500, .25) * linseg:a(0, .008, 1, .08, .7, .07, 0, 1, 0)
  aOut    = aSqueak + .25 * strike(1174, .07, giTin, 7000) + .5 * burst(3000, 900, .03) + .3 * rub(190, 110, .12, 1300)
  out room(paint(aOut, 1.5), .16)
endin
