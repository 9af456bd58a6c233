;! file=sfx/gameplay/IceSlideLoop length=1.5 loop tail=.4 family=ice
; Something round slides on ice: no nails, only a long breath and a glassy hum.
instr Sound
  kWander = .75 + .25 * poscil:k(1, 2 / 1.5)
  aOut    = butterbp(noise:a(1, 0), 2900 + 600 * poscil:k(1, 1 / 1.5), 1500) * kWander + .25 * answer(noise:a(.03, 0), 2093, 60) + .2 * answer(noise:a(.03, 0), 3136, 60)
  out aOut * hold(1.5, .35) + .2 * crumbs(6, 1.4, 2400, 5000)
endin
