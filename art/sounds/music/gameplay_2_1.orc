;! file=music/world1/area2/gameplay_2_1 length=91.428571 loop stereo family=music quality=2
; Sunken ruins, first tune: the court under the water keeps its manners. 32 bars at 84, D with a flat second.
; The lute bows, the pots answer "dum tak, tak dum, tak"; the call opens every other phrase.
;   1 pots   5 lute   13 ocarina replies   21 water drips   25 lute and ocarina   32 waits on A
instr Sound
  tempo 84, 8, 0

  sing "Ocarina", 13, "d6 c2 | _e4 c4 | _B4 G2 _B2 | A6 z2", .66
  sing "Ocarina", 17, "z2 d2 g4 | _e3 d c4 | _B2 c2 _B2 G2 | A5 z3", .7
  sing "Ocarina", 26, "z4 z2 d2 | _e4 _B4 | d6 z2 | z4 a4 | g4 d4 | _e6 z2", .5

  sing "Lute",  3, "z4 D2 _E2 | D4 z4", .7
  sing "Lute",  5, "A A d3 _e d2 | c2 _B A G A3 | _B2 c _B G2 _B2 | A6 z2", .95
  sing "Lute",  9, "A A d3 c d2 | _B2 A G _B2 d2 | c2 _B c _e2 c2 | d6 z2", 1
  sing "Lute", 13, "_B,2 D2 G2 D2 | C2 _E2 G4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .5
  sing "Lute", 17, "_B,2 D2 G2 D2 | C2 _E2 G4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .5
  sing "Lute", 25, "A A d3 _e d2 | c2 _B A G A3 | _B2 c _B G2 _B2 | A6 z2", .95
  sing "Lute", 29, "A A d3 c d2 | _B/c/ _B A G _B2 d2 | c2 _B c G2 _B2 | A6 z2", .88

  sing "Thumb",  8, "z2 a ^f d2 z2 | z8 | z8 | z8 | z2 a ^f d2 A2", .5
  sing "Thumb", 16, "z2 d ^f a2 z2 | z8 | z8 | z8 | z4 a ^f d2", .5
  sing "Thumb", 21, "d2 z6 | z4 _b2 z2 | a2 z6 | z4 ^f2 d2", .6

  sing "Marimba",  3, "A,2 z D z2 D2 | A,2 z D z A, z2", .45
  sing "Marimba",  5, "A,2 z D z2 D2 | A,2 z D z A, z2 | _B,2 z G z2 G2 | A,2 z D z A, z2", .46
  sing "Marimba",  9, "A,2 z D z2 D2 | _B,2 z G z _B, z2 | C2 z G z2 G2 | A,2 z D z A, z2", .46
  sing "Marimba", 13, "z2 [_B,D]2 z [_B,D] z2 | z2 [C_E]2 z3 ?[_EG] | z2 [_B,_E]2 z [_EG] z2 | z2 [A,D]2 z4", .46
  sing "Marimba", 17, "z2 [_B,D]2 z [_B,D] z2 | z2 [C_E]2 z3 ?[_EG] | z2 [_B,_E]2 z [_EG] z2 | z2 [A,D]2 z4", .46
  sing "Marimba", 21, "z4 [A,D]4 | z8 | z4 [A,D]4", .36
  sing "Marimba", 25, "A,2 z D z2 D2 | A,2 z D z A, z2 | _B,2 z G z2 G2 | A,2 z D z A, z2", .48
  sing "Marimba", 29, "A,2 z D z2 D2 | _B,2 z G z _B, z2 | C2 z G z2 G2", .48

  sing "Jug",  3, "d3 d z2 A2 | d3 A d2 z2", .6, -24
  sing "Jug",  5, "d3 d z2 A2 | d3 A d2 z2 | _e3 _e z2 _B2 | d3 A d2 z2", .72, -24
  sing "Jug",  9, "d3 d z2 A2 | G3 d G2 z2 | c3 c z2 G2 | d3 A d2 z2", .72, -24
  sing "Jug", 13, "G3 z d2 G2 | c3 z G2 z2 | _e3 z _e2 _B2 | d3 z2 d A2", .68, -24
  sing "Jug", 17, "G3 z d2 G2 | c3 z G2 z2 | _e3 z _e2 _B2 | d3 z2 d A2", .68, -24
  sing "Jug", 21, "D8 | z8 | D8", .55, -24
  sing "Jug", 25, "d3 d z2 A2 | d3 A d2 z2 | _e3 _e z2 _B2 | d3 A d2 z2", .74, -24
  sing "Jug", 29, "d3 d z2 A2 | G3 d G2 z2 | c3 c z2 G2", .74, -24

  sing "Pots",  1, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .5, -12
  sing "Pots",  5, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .54, -12
  sing "Pots",  9, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .54, -12
  sing "Pots", 13, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 17, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 22, "z4 z2 ?A2 | z8 | z4 ?A D A2", .42, -12
  sing "Pots", 25, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .58, -12
  sing "Pots", 29, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z", .58, -12

  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .42
  sing "Gravel", 17, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .42
  sing "Gravel", 25, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .42
  sing "Gravel", 29, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2", .42

  aLeft, aRight band .8
  outs aLeft, aRight
endin
