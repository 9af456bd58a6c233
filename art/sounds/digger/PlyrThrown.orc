;! file=sfx/gameplay/digger/PlyrThrown takes=3 length=.42 family=air
; Up he goes, turning over: each turn brings his hat by once more.
instr Sound
  kHz   = expseg:k(800, .16, vary(1900, 8), .26, 1100)
  kTurn = .55 + .45 * poscil:k(1, linseg:k(7 + giTake, .4, 12 + giTake))
  aOut  = butterbp(noise:a(1, 0), kHz, kHz * .4) * kTurn * transeg:a(0, .05, 1, 1, .37, -2, 0)
  out room(aOut * 3, .1)
endin
