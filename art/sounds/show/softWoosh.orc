;! file=sfx/fe/victoryScreen/woosh1 length=.26 family=air
;! file=sfx/fe/victoryScreen/woosh2 length=.26 family=air
;! file=sfx/fe/victoryScreen/woosh3 length=.26 family=air
; A piece of a reward floats in, softer and slower than what is thrown.
instr Sound
  iTop = giFile == 1 ? 1500 : (giFile == 2 ? 1350 : 1650)
  out room(woosh(680, iTop, .19 + .015 * giFile), .08)
endin
