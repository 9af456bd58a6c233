;! file=sfx/fe/levelSelect/UILevelUnlocked takes=1 length=.45 family=interface
;! file=sfx/fe/levelSelect/levelClear takes=1 length=.45 family=interface
;! file=sfx/fe/levelSelect/UILevelSelect takes=1 length=.35 family=interface
;! file=sfx/fe/levelSelect/UIDotUnlocked takes=1 length=.2 family=interface
; Wooden keys of the map: a padlock springs open; a flag is planted; a level is picked; a step of the path lights up.
instr Sound
  if giFile == 1 then
    aOut = .25 * strike(1568, .12, giTin, 8000) + .7 * strike(587, .08, giWood, 3600) + .7 * delay(strike(880, .1, giWood, 4200), .09)
  elseif giFile == 2 then
    aOut = .8 * strike(440, .08, giWood, 3200) + .5 * burst(3000, 900, .03) + .5 * delay(strike(587, .1, giWood, 3600) + .12 * strike(1760, .16, giTin, 8000), .11)
  elseif giFile == 3 then
    aOut = .8 * strike(587, .08, giWood, 3600) + .6 * delay(strike(880, .09, giWood, 4200), .055) + .14 * strike(2349, .07, giTin, 8000)
  else
    aOut = .8 * strike(784, .07, giWood, 4200) + .3 * thump(620, 400, .03) + .1 * strike(2349, .05, giTin, 8000)
  endif
  out room(paint(aOut * .6 + .3 * burst(3400, 1000, .015), 1.3), .08)
endin
