;! file=sfx/gameplay/frog/FrogBallRoll takes=1 length=.9 tail=.6 family=rumble
; A frog rolled up: softer than stone, and it squeaks on every turn.
instr Sound
  kTurn = .4 + .6 * abs(poscil:k(1, 2.2)) ^ 2
  aOut  = butterlp(butterhp(noise:a(1, .5), 200), 600 + 500 * kTurn) * kTurn * linseg:a(0, .04, 1, .7, .8, .2, 0, 1, 0) * 2
  aOut += .4 * delay(rub(60, 95, .16, 700), .2) + .4 * delay(rub(60, 95, .16, 700), .62) + .35 * crumbs(12, .8, 500, 1900)
  out room(paint(aOut, 1.6), .18)
endin
