;! file=sfx/gameplay/mole/MoleMoveA takes=3 length=.16 family=step
;! file=sfx/gameplay/mole/MoleTurn takes=1 length=.2 family=step
;! file=sfx/gameplay/mole/MoleLand takes=1 length=.2 tail=.3 family=step
; Claws in earth: a scratch and a pat. Turning scratches twice, landing pats with the whole belly.
instr Sound
  aScratch = butterbp(noise:a(1, 0), 1300, 700) * abs(poscil:k(1, 38)) * linseg:a(1, .05, .6, .02, 0, 1, 0)
  aOut     = .8 * aScratch + .5 * strike(vary(480, 8), .04, giClay, 2400) + burst(2300, 700, .03)
  if giFile == 2 then
    aOut += .7 * delay(aScratch, .085)
  elseif giFile == 3 then
    aOut += .3 * thump(380, 190, .07) + 1.3 * burst(2300, 500, .07)
  endif
  out room(paint(aOut * .7, 1.5), .1)
endin
