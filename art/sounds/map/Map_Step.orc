;! file=sfx/fe/levelSelect/Map_Step takes=1 length=.16 family=step
; A dot of the path comes down on the paper.
instr Sound
  out room(paint(.7 * (.5 * strike(784, .04, giWood, 3600) + burst(3000, 1000, .03)), 1.5), .08)
endin
