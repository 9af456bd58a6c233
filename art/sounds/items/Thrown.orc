;! file=sfx/gameplay/Thrown takes=3 length=.3 family=air
; Something heavier than it looks flies by.
instr Sound
  iTop = giTake == 1 ? 1400 : (giTake == 2 ? 1150 : 1650)
  out room(woosh(520, iTop, vary(.27, 10)) + .3 * butterbp(noise:a(1, 0), 2600, 1400) * transeg:a(0, .1, 2, 1, .15, -2, 0), .1)
endin
