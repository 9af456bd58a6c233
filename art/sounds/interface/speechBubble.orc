;! file=sfx/gameplay/tutorial/DogBubbleUp takes=1 length=.22 family=interface
;! file=sfx/gameplay/tutorial/DogBubbleOut takes=1 length=.22 family=interface
; A cork leaves the bottle, or goes back in.
instr Sound
  iFrom = giFile == 1 ? 520 : 1150
  iTo   = giFile == 1 ? 1250 : 560
  kHz   = expseg:k(iFrom, .055, iTo, 1, iTo)
  aOut  = (poscil:a(.7, kHz) + .25 * poscil:a(1, kHz * 2.02)) * expseg:a(.5, .008, 1, .06, .1, .08, .001)
  aOut += .5 * strike(740, .04, giWood, 3000) + .8 * burst(2600, 900, .018)
  out room(paint(aOut * .6, 1.4), .08)
endin
