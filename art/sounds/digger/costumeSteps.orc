;! file=sfx/gameplay/digger/PlyrMoveArmour takes=3 length=.16 family=step
;! file=sfx/gameplay/digger/PlyrMoveSlippers takes=3 length=.16 family=step
;! file=sfx/gameplay/digger/PlyrMoveHeels takes=3 length=.16 family=step
; The steps of costumes: plates of tin that meet, felt that drags, a hard heel and then its toe.
instr Sound
  if giFile == 1 then
    aOut  = .2 * thump(vary(400, 8), 210, .05) + .4 * strike(vary(880, 6), .08, giTin, 4500)
    aOut += .25 * delay(strike(vary(1174, 6), .06, giTin, 4500), vary(.035, 30)) + .6 * burst(2600, 700, .04)
  elseif giFile == 2 then
    aOut  = butterlp(butterbp(noise:a(1, .1), vary(1300, 12), 1000), 2600) * linseg:a(0, .005, 1, .05, .7, .07, 0, 1, 0)
    aOut += .12 * thump(vary(380, 8), 240, .04)
  else
    aOut  = .6 * strike(vary(760, 8), .04, giWood, 4200) + .7 * burst(2800, 900, .03)
    aOut += .35 * delay(strike(vary(980, 8), .03, giWood, 4200), vary(.05, 20))
  endif
  out room(paint(aOut * .7, 1.4), .1)
endin
