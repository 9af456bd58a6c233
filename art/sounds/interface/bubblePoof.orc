;! file=sfx/gameplay/tutorial/DogBubblePoof length=.35 family=air
;! file=sfx/gameplay/EnemyPoof length=.5 family=air
; Gone in a puff of dust: a soft pop, then what was there hangs in the air for a moment.
instr Sound
  iLong = giLong - .1
  aOut  = .35 * thump(420, 210, .06) + 1.1 * burst(2400, 600, .07)
  aOut += 1.6 * butterbp(noise:a(1, .2), expseg:k(1900, iLong, 800), 900) * transeg:a(0, .03, 1, 1, iLong - .03, -3, 0)
  out room(aOut, .12)
endin
