;! file=sfx/gameplay/bat/BatIdle_Loop length=5.6 loop tail=.6 family=murmur
; Asleep upside down: a tiny ratchet in, a sigh through the nose out; every other breath ends in a small creak.
opcode breath, a, ii                  ; when, how much it creaks
  iAt, iCreak xin
  aIn   = rub(24, 42, .85, 1150)
  aOut  = butterbp(noise:a(1, 0), linseg:k(1250, 1.3, 1250, .7, 780), 420) * linseg:a(0, .1, .3, .6, .25, .25, 0, .35, 0, .15, .6, .75, 0, 9, 0)
  aOut += iCreak * delay(rub(210, 130, .2, 1250), 1.75)
  xout delay(.5 * aIn + 1.6 * aOut, iAt)
endop

instr Sound
  out room(paint(breath(.01, .1) + breath(vary(2.8, 3), .35), 1.2), .14)
endin
