;! file=sfx/gameplay/bat/BatIdle_Loop length=3.2 loop tail=.6 family=beast
; Asleep upside down: a tiny ratchet in, a squeaky sigh out.
instr Sound
  aIn  = rub(26, 44, .9, 1150)
  aOut = throat(expseg:k(520, 1.5, 520, .8, 330), 1100, 2200, .8) * linseg:a(0, 1.5, 0, .12, .5, .3, .4, .5, 0, 1, 0)
  aAir = butterbp(noise:a(1, 0), 1700, 900) * linseg:a(0, .15, .3, .6, .25, .2, 0, .5, 0, .15, .4, .7, 0, 1, 0)
  out room(paint(.7 * aIn + aOut + .6 * aAir, 1.3), .16)
endin
