;! file=sfx/gameplay/bat/BatDive takes=3 length=.5 family=air
;! file=sfx/gameplay/bat/BatFlyUp takes=3 length=.55 family=air
; Leather wings: folded for the dive, or beating their way back up.
instr Sound
  iBeats = giFile == 1 ? 5 : 13
  kBeat  = giFile == 1 ? .8 + .2 * poscil:k(1, 22) : (.12 + .88 * abs(poscil:k(1, iBeats * .5 * vary(1, 10))) ^ 2)
  kHz    = giFile == 1 ? expseg:k(2300, .4, 900) : expseg:k(900, .45, 1500)
  aOut   = butterbp(noise:a(1, .1), kHz * (.8 + .3 * kBeat), 900) * kBeat * linseg:a(0, .02, .9, .3, 1, .16, 0, 1, 0)
  out room(aOut * 2.6, .12)
endin
