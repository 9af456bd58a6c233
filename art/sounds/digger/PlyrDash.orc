;! file=sfx/gameplay/digger/PlyrDash takes=3 length=.36 family=air
; He kicks off and is gone: grit, then a woosh that rises.
instr Sound
  kHz   = expseg:k(700, vary(.16, 12), 1700 + 200 * giTake, .2, 1000)
  aOut  = butterbp(noise:a(1, 0), kHz, kHz * .45) * transeg:a(0, .1, 2, 1, .25, -3, 0) * 2.4
  aOut += .5 * burst(2600, 700, .05) + .2 * crumbs(8, .12, 1200, 3600)
  out room(aOut, .1)
endin
