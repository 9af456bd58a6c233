;! file=sfx/fe/victoryScreen/Lvl_Clear_shovel_wind_twirl length=1 family=metal
; The shovel goes round his hand: each turn the tin sings past the ear, higher as it speeds up.
instr Sound
  aOut  = .5 * strike(1174, .2, giTin, 7000) + .5 * burst(4000, 1200, .03)
  kTurn = .12 + .88 * (.5 + .5 * poscil:k(1, linseg:k(6, .8, 13))) ^ 3
  aEdge = butterbp(noise:a(1, 0), expseg:k(1700, .8, 3000), 700) + 4 * answer(noise:a(.02, 0), 2349, 60)
  aOut += 1.1 * aEdge * kTurn * linseg:a(0, .05, .7, .6, 1, .2, 0)
  out room(paint(aOut * .8, 1.3), .14)
endin
