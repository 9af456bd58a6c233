;! file=sfx/fe/victoryScreen/woosh takes=3 length=.2 family=air
; Something light is flicked across the screen.
instr Sound
  iTop = giTake == 1 ? 2000 : (giTake == 2 ? 1750 : 2150)
  out room(woosh(760, iTop, vary(.16, 8)), .08)
endin
