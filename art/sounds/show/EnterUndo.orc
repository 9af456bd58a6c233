;! file=sfx/gameplay/undo/EnterUndo length=.7 family=show
; Time turns round: crumbs and clicks run backwards into one soft clock stroke.
instr Sound
  kRun  = linseg:k(0, .24, 1)
  aOut  = 1.2 * butterbp(noise:a(1, 0), expseg:k(500, .24, 2600), 900) * expseg:a(.05, .24, .8, .03, .001, 1, .001)
  aOut += .9 * answer(mpulse:a(1, 1 / expseg:k(18, .24, 52)) * kRun * linseg:k(1, .24, 1, .01, 0), 1250, 7)
  aOut += .7 * delay(strike(587, .22, giWood, 3600) + .35 * strike(1760, .35, giTin, 8000) + .6 * burst(2600, 700, .04), .24)
  aOut += .35 * delay(strike(880, .2, giWood, 3600), .4)
  out room(paint(aOut * .8, 1.4), .18)
endin
