;! file=sfx/fe/levelSelect/UIAreaUnlocked takes=1 length=.45 family=interface
;! file=sfx/fe/levelSelect/areaTabButton takes=1 length=.25 family=interface
; The padlock of a whole area: it springs open with the call, A A D, or it only rattles.
instr Sound
  aOut = .7 * strike(880, .07, giWood, 4200) + .2 * strike(1760, .08, giTin, 8000)
  if giFile == 1 then
    aOut += .6 * delay(strike(880, .07, giWood, 4200), .09) + delay(.7 * strike(1174, .14, giWood, 4600) + .15 * strike(2349, .2, giTin, 8000), .18)
  else
    aOut += .6 * delay(strike(620, .06, giClay, 2600) + .2 * strike(1568, .06, giTin, 8000), .07)
  endif
  out room(paint(aOut * .6 + .3 * burst(3400, 1000, .015), 1.3), .08)
endin
