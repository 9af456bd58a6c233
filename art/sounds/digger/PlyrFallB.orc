;! file=sfx/gameplay/digger/PlyrFallB takes=3 length=.4 family=air
; His coat flaps on the way down.
instr Sound
  iFlaps = giTake == 1 ? 19 : (giTake == 2 ? 23 : 16)
  kFlap  = .25 + .75 * abs(poscil:k(1, linseg:k(iFlaps * .5, .4, iFlaps * .8)))
  aOut   = butterbp(noise:a(1, .3), 1150 + 500 * kFlap, 900) * kFlap ^ 2 * linseg:a(0, .03, 1, .2, .8, .17, 0)
  out room(aOut * 3, .08)
endin
