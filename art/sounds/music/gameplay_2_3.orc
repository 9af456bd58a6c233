;! file=music/world1/area2/gameplay_2_3 length=91.428571 loop stereo family=music quality=2
; Sunken ruins, third tune: a lamp goes from pillar to pillar. 32 bars at 84, D with a flat second.
; The lute only lights the way, string by string; the ocarina walks behind it and finds the call at the end.
;   1 the lamp   5 ocarina   13 lute alone   17 both   25 thins out   32 waits on A
instr Sound
  tempo 84, 8, 0

  sing "Ocarina",  5, "d4 _B2 A2 | G3 A _B4 | c2 _e4 d c | d6 z2", .7
  sing "Ocarina",  9, "d2 g4 _e d | c3 _B c4 | _B2 A G _B2 c2 | A6 z2", .74
  sing "Ocarina", 17, "d4 _B2 A2 | G3 A _B4 | c2 _e4 d c | d4 z2 A A", .74
  sing "Ocarina", 21, "d4 _e d c2 | _B3 c d4 | c2 _B2 G2 _B2 | A6 z2", .78
  sing "Ocarina", 27, "z2 _B2 c2 _B2 | A6 z2 | z8 | z4 A A d2 | z8", .5

  sing "Lute",  1, "_B,2 D2 G2 D2 | A,2 D2 A,4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .62
  sing "Lute",  5, "_B,2 D2 G2 D2 | _B,2 D2 G4 | C2 _E2 G2 _E2 | A,2 D2 A,4", .55
  sing "Lute",  9, "_B,2 D2 G2 D2 | C2 _E2 G4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .55
  sing "Lute", 13, "G2 _B2 d3 c | _B2 A G A4 | c2 _e2 g3 _e | d6 z2", .88
  sing "Lute", 17, "_B,2 D2 G2 D2 | _B,2 D2 G4 | C2 _E2 G2 _E2 | A,2 D2 A,4", .56
  sing "Lute", 21, "_B,2 D2 G2 D2 | _B,2 D2 G4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .56
  sing "Lute", 25, "_B,2 D2 G2 D2 | A,2 D2 A,4 | _B,2 _E2 G2 _E2 | A,2 D2 A,4", .5
  sing "Lute", 29, "_B,2 D2 G2 D2 | A,2 D2 A,4 | _B,2 _E2 G2 _E2", .5

  sing "Thumb",  8, "z4 ^f a d'2 | z8 | z8 | z8 | z4 a ^f d2", .48
  sing "Thumb", 16, "z4 a ^f d2 | z8 | z4 d g _b2 | z8 | z4 ^f a d'2 | z8 | z4 d g _b2 | z8 | z4 a ^f d2", .5
  sing "Thumb", 25, "g2 z2 d2 z2 | z8 | z8 | z4 a2 z2 | g2 z2 d2 z2 | z8 | _b2 z2 g2 z2 | a4 z4", .5

  sing "Marimba", 13, "z2 [_B,D]2 z [_B,D] z2 | z2 [_B,D]2 z3 ?[DG] | z2 [C_E]2 z [_EG] z2 | z2 [A,D]2 z4", .46
  sing "Marimba", 17, "z2 [_B,D]2 z [_B,D] z2 | z2 [_B,D]2 z3 ?[DG] | z2 [C_E]2 z [_EG] z2 | z2 [A,D]2 z4", .42
  sing "Marimba", 21, "z2 [_B,D]2 z [_B,D] z2 | z2 [_B,D]2 z3 ?[DG] | z2 [_B,_E]2 z [_EG] z2 | z2 [A,D]2 z4", .42

  sing "Jug",  1, "G6 z2 | d4 A4 | _e6 z2 | d4 A4", .5, -24
  sing "Jug",  5, "G6 z2 | G4 d4 | c6 z2 | d4 A4", .64, -24
  sing "Jug",  9, "G6 z2 | c4 G4 | _e6 z2 | d4 A4", .64, -24
  sing "Jug", 13, "G3 z d2 G2 | G3 z d2 z2 | c3 z c2 G2 | d3 z2 d A2", .66, -24
  sing "Jug", 17, "G3 z d2 G2 | G3 z d2 z2 | c3 z c2 G2 | d3 z2 d A2", .68, -24
  sing "Jug", 21, "G3 z d2 G2 | G3 z d2 z2 | _e3 z _e2 _B2 | d3 z2 d A2", .68, -24
  sing "Jug", 25, "G6 z2 | d4 A4 | _e6 z2 | d4 A4", .54, -24
  sing "Jug", 29, "G6 z2 | d4 A4 | _e6 z2", .54, -24

  sing "Pots",  5, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .42, -12
  sing "Pots",  9, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .42, -12
  sing "Pots", 13, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .46, -12
  sing "Pots", 17, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .48, -12
  sing "Pots", 21, "D A z A D z A z | D A z A D z A ?A | D A z ?A D ?A A z | D z A A D D A ?A", .48, -12
  sing "Pots", 26, "z4 z2 ?A2 | z8 | z4 ?A D A2", .4, -12
  sing "Pots", 30, "z4 z2 ?A2", .4, -12

  sing "Gravel", 17, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .38
  sing "Gravel", 21, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .38

  aLeft, aRight band .8
  outs aLeft, aRight
endin
