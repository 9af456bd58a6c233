;! file=sfx/fe/victoryScreen/fe_VictorySequence length=4 stereo tail=2 family=jingle quality=4
;! file=sfx/fe/fe_newArtifact length=4 stereo tail=2 family=jingle quality=4
; Two short answers to the call: the band's for a win, the bells' for a find.
instr Sound
  tempo 120, 8, .1
  if giFile == 1 then
    sing "Ocarina", 1, "A A d2 ^f g a2 | !d'4 z4", .9
    sing "Marimba", 1, "A A d2 d e ^f2 | !a ^f d2 z4", .7
    sing "Pots", 1, "D A !D2 A A F A | !D2 z6", .6, -12
  else
    sing "Bell", 1, "a a d'2 z a d' ^f' | a'4 z4", .7
    sing "Thumb", 1, "A A d2 ^f a ^f a | d'4 z4", .7
  endif
  sing "Lute", 1, "z2 [D^F]2 [DG]2 [EA]2 | ![D^FA]4 z4", .6
  aLeft, aRight band .9
  outs aLeft, aRight
endin
