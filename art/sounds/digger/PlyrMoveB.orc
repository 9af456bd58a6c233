;! file=sfx/gameplay/digger/PlyrMoveB takes=3 length=.16 family=step
; The other boot: the toe rolls off, so there is less heel and more grit.
instr Sound
  aOut  = .22 * thump(vary(460, 8), vary(250, 8), .04) + .5 * strike(vary(520, 8), .04, giClay, 2600)
  aOut += 1.5 * burst(2700, 700, .04) + .14 * delay(crumbs(6, .08, 1100, 2800), .008)
  out room(paint(aOut * .7, 3), .1)
endin
