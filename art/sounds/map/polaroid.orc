;! file=sfx/fe/levelSelect/LevelSelect_Polaroid_Move takes=6 length=.22 family=interface
;! file=sfx/fe/levelSelect/LevelSelect_Polaroid_Enlarge length=.36 family=interface
;! file=sfx/fe/levelSelect/LevelSelect_Polaroid_ZoomOut length=.36 family=interface
; A photograph of stiff card: pushed aside, lifted to the eye, or laid back.
instr Sound
  iFrom  = vary(giFile == 1 ? 1100 : (giFile == 2 ? 700 : 1600), 12)
  iTo    = vary(giFile == 1 ? 1300 : (giFile == 2 ? 1600 : 700), 12)
  iSlide = giLong * vary(.8, 12)
  aCard  = 1.3 * butterbp(noise:a(1, .3), expseg:k(iFrom, iSlide, iTo), 600) * linseg:a(0, .005, 1, iSlide, 0, 1, 0)
  out room(paint(aCard + .5 * strike(vary(740, 10), .04, giWood, 3400), 1.4), .08)
endin
