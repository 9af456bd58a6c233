;! file=sfx/gameplay/tutorial/DogRunLoop length=1 loop tail=.3 family=step
; The dog gallops: four paws in a hurry, then a leap. One stride lasts as long as his run is drawn, half a second.
opcode paw, a, ii                     ; when, force
  iWhen, iForce xin
  xout iForce * delay(.5 * strike(vary(760, 10), .035, giClay, 2800) + burst(3400, 1100, .025), iWhen)
endop

instr Sound
  aOut  = paw(.004, 1) + paw(.07, .7) + paw(.19, .9) + paw(.25, .6)
  aOut += paw(.504, .95) + paw(.575, .65) + paw(.685, .9) + paw(.755, .7)
  out room(paint(aOut * .7, 1.5), .1)
endin
