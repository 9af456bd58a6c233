;! file=sfx/gameplay/frog/FrogLand takes=1 length=.2 tail=.3 family=step
;! file=sfx/gameplay/frog/FrogBallLand takes=3 length=.2 tail=.3 family=step
; Four wet feet, or a ball of frog that bounces once.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.1)
  aOut  = .4 * strike(640 * iSize, .04, giClay, 3400) + 2.4 * burst(3600, 1000, .05) + .1 * thump(400, 210, .05)
  if giFile == 1 then
    aOut += .5 * delay(burst(2600, 700, .04) + .5 * strike(520, .04, giClay, 2600), .03)
  else
    aOut += .45 * delay(strike(760 * iSize, .04, giClay, 3400) + 2 * burst(3400, 1000, .03), .1)
  endif
  out room(paint(aOut * .7, 1.5), .12)
endin
