;! file=music/world1/area2/gameplay_2_1 length=91.428571 loop stereo family=music quality=2
; Sunken ruins, first tune: the court under the water keeps its manners. 32 bars at 84, D with a flat second.
; The lute bows with the call at once, and the pots answer "dum dum, tak, dum, tak"; nobody takes a step before the other has ended his.
;   1 lute   9 ocarina replies   17 water drips   21 lute with ornaments, ocarina bows back   29 they leave, waits on A
instr Sound
  tempo 84, 8, 0

  sing "Lute",  1, "A A d3 _e d2 | c2 _B A G A3 | _B2 c _B G2 _B2 | A5 z3 | A A d3 c d2 | _B2 A G _B2 d2 | c2 _B c _e2 c2 | d5 z3", 1
  sing "Lute",  9, "G,2 D2 G2 _B2 | C2 _E G c2 G2 | _E2 G2 _B2 G2 | A,2 D ^F A4", .54
  sing "Lute", 13, "G,2 D G _B2 G2 | C2 _E2 G2 c2 | G,2 D2 _B2 D2 | A,2 D2 ^F4", .56
  sing "Lute", 21, "A A d3 _e d2 | c _B A G A3 z | _B2 c _B G2 _B c | A5 z3", .98
  sing "Lute", 25, "A A d2 ^f2 _e d | c2 _B A _B2 G2 | A2 _B c _e2 d c | d5 z3", 1
  sing "Lute", 29, "A2 A2 d4 | z4 c4 | _B4 G4 | A6 z2", .66

  sing "Ocarina",  9, "d6 c2 | _e4 c4 | _B4 G2 _B2 | A5 z3 | z2 d2 g4 | _e3 d c4 | _B2 c2 d2 _B2 | A5 z3", .74
  sing "Ocarina", 24, "z4 A A d2 | ^f4 z4 | z4 d4 | z4 g4 | ^f4 a4", .56

  sing "Thumb",  4, "z4 z a ^f d | z8 | z8 | z8 | z4 a ^f d2", .52
  sing "Thumb", 12, "z4 z ^f a d' | z8 | z8 | z8 | z4 a ^f d2", .48
  sing "Thumb", 17, "d2 z2 a2 z2 | z4 _b2 z2 | a2 z2 z ^f z2 | z4 d4", .56
  sing "Thumb", 30, "z2 g2 z4 | z8 | z4 a2 ^f2", .44

  sing "Marimba",  1, "z2 [A,D]2 z2 [A,^F]2 | z2 [G,_E]2 z2 [A,D]2 | z2 [_B,_E]2 z2 ?[_EG]2 | z2 [A,D]2 z [D^F] z2", .46
  sing "Marimba",  5, "z2 [A,D]2 z [A,^F] z2 | z2 [_B,D]2 z2 [DG]2 | z [C_E] z [_EG] z2 [CG]2 | [A,D]2 z2 [D^F]4", .48
  sing "Marimba", 21, "A, D z D A, D ^F2 | C _E z _E A, D z2 | _B, _E G _E z G _B,2 | A, D ^F D z4", .42
  sing "Marimba", 25, "A, D z D ^F2 G2 | C _E z _E _B, D G2 | A, D ^F D C _E G2 | A, D ^F2 z4", .44

  sing "Jug",  1, "d3 z A2 ^F2 | c3 z _e2 d2 | _e3 z _B2 G2 | d4 A2 d2", .72, -24
  sing "Jug",  5, "d3 z ^F2 A2 | G3 z _B2 G2 | c3 z2 c G2 | d3 z A4", .74, -24
  sing "Jug",  9, "G6 d2 | c4 G4 | _e6 _B2 | d4 A4 | G4 _B4 | c4 _e4 | G6 _B2 | d3 z A4", .66, -24
  sing "Jug", 17, "D8 | z8 | D8 | z4 A4", .54, -24
  sing "Jug", 21, "d3 z A2 ^F2 | c3 z A2 d2 | _e3 z _B2 G2 | d2 z A d4", .74, -24
  sing "Jug", 25, "d3 z A2 G2 | c3 z G2 _B2 | ^F4 c2 G2 | d2 A2 D4", .76, -24
  sing "Jug", 29, "d6 z2 | _e6 z2 | G6 z2 | A6 z2", .58, -24

  sing "Pots",  1, "D D z A D z A z | D D z A D A A ?A | D z D A D z A z | !D2 z A D z A A", .5, -12
  sing "Pots",  5, "D D z A D z A ?A | D z A D z A A z | D D A A D z A z | !D2 z D A A D A", .53, -12
  sing "Pots",  9, "D4 z A A2 | D3 D z2 A2 | D4 A A z2 | D2 z A z2 D A", .46, -12
  sing "Pots", 13, "D4 z A z A | D3 ?A z A A2 | D2 z D z2 A2 | D2 z2 D D A A", .48, -12
  sing "Pots", 18, "z4 z2 ?A2 | z8 | z2 ?D2 z D A A", .42, -12
  sing "Pots", 21, "!D D z A D z A A | D D A ?A D z A z | D z D A D A A z | !D2 z A D D A ?A", .53, -12
  sing "Pots", 25, "!D D z A D A z A | D z A D D z A z | D D A A D z A A | !D2 D2 A2 z2", .56, -12
  sing "Pots", 29, "D4 z4 | z4 ?A4 | D4 z4 | z4 z2 ?D A", .42, -12

  sing "Gravel",  5, "z2 A2 z2 A2 | z2 A z A A z2 | z2 A2 z2 A ?A | z2 A2 z4", .36
  sing "Gravel", 13, "?A A A ?A z4 | ?A A A2 z2 A2 | ?A A A ?A A2 z2 | A2 z6", .32
  sing "Gravel", 21, "z2 A2 z2 A2 | z2 A2 z A A2 | z2 A z A2 A ?A | z2 A2 z4", .38
  sing "Gravel", 25, "?A A A2 z2 A2 | z2 A2 z A A ?A | ?A A A ?A z A A2 | z2 A2 z4", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
