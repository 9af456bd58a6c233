;! file=music/world1/area2/gameplay_2_2 length=91.428571 loop stereo family=music quality=2
; Sunken ruins, second tune: the water clock. 32 bars at 84, D with a flat second.
; A figure falls to D, drop by drop, and the call lifts the weight again.
;   1 the clock   5 lute   13 thumb piano, far above   21 it stops   25 lute, ocarina over it
instr Sound
  tempo 84, 8, 0

  sing "Ocarina", 14, "z4 z2 _B d | z8 | z4 z2 d ^f | z8 | z4 z2 c _e | z8 | d6 z2", .48
  sing "Ocarina", 25, "a6 z2 | d4 ^f4 | g6 z2 | a4 d4 | a6 z2 | _b4 g4 | g6 z2", .52

  sing "Lute",  5, "^F2 G ^F _E2 D2 | A A d4 z2 | c2 _B c _e2 d c | d3 A ^F4", .95
  sing "Lute",  9, "^F2 G ^F _E2 D2 | G G d4 z2 | _e2 d c _B2 G2 | A2 ^F2 D4", .98
  sing "Lute", 13, "[DG]4 z4 | [DG]4 z4 | [DA]4 z4 | [DA]4 z4", .46
  sing "Lute", 17, "[C_E]4 z4 | [C_E]4 z4 | [_EG]4 z4 | [DA]4 z4", .46
  sing "Lute", 25, "^F2 G ^F _E2 D2 | A A d4 z2 | c2 _B c _e2 d c | d3 A ^F4", .92
  sing "Lute", 29, "^F2 G ^F _E2 D2 | G G d4 z2 | _e2 d c _B2 G2 | A6 z2", .88

  sing "Thumb",  1, "d z _e z d z c z | d z A z z4 | d z _e z d z c z | d z A z ^f2 z2", .5
  sing "Thumb", 13, "g2 d g _b2 a g | g4 d4 | ^f2 d ^f a2 g ^f | a4 d4", .76
  sing "Thumb", 17, "g2 _e g c'2 _b g | _e4 c4 | _b2 g _e g2 _b2 | a6 z2", .78
  sing "Thumb", 21, "d z _e z d z z2 | z8 | c z _B z A z z2 | z8", .48

  sing "Marimba",  5, "A,2 z D z2 D2 | A,2 z D z A, z2 | C2 z G z2 G2 | A,2 z D z A, z2", .44
  sing "Marimba",  9, "A,2 z D z2 D2 | _B,2 z G z _B, z2 | _B,2 z G z2 G2 | A,2 z D z A, z2", .44
  sing "Marimba", 13, "_B, D G ?D _B, D G D | _B, D G D _B, ?D G2 | A, D A, ?D A, D A, D | A, D A, D A, ?D A,2", .44
  sing "Marimba", 17, "C _E G ?_E C _E G _E | C _E G _E C ?_E G2 | _B, _E G ?_E _B, _E G _E | A, D A, D A, ?D A,2", .44
  sing "Marimba", 25, "A,2 z D z2 D2 | A,2 z D z A, z2 | C2 z G z2 G2 | A,2 z D z A, z2", .46
  sing "Marimba", 29, "A,2 z D z2 D2 | _B,2 z G z _B, z2 | _B,2 z G z2 G2", .46

  sing "Jug",  5, "d3 d z2 A2 | d3 A d2 z2 | c3 c z2 G2 | d3 A d2 z2", .72, -24
  sing "Jug",  9, "d3 d z2 A2 | G3 d G2 z2 | _e3 _e z2 _B2 | d3 A d2 z2", .72, -24
  sing "Jug", 13, "G6 z2 | G4 d4 | d6 z2 | d4 A4", .66, -24
  sing "Jug", 17, "c6 z2 | c4 G4 | _e6 z2 | d4 A4", .66, -24
  sing "Jug", 22, "D8 | z8 | D8", .52, -24
  sing "Jug", 25, "d3 d z2 A2 | d3 A d2 z2 | c3 c z2 G2 | d3 A d2 z2", .74, -24
  sing "Jug", 29, "d3 d z2 A2 | G3 d G2 z2 | _e3 _e z2 _B2", .74, -24
  sing "Jug", 32, "D8", .55, -24

  sing "Pots",  2, "D A z D D z A z | D A z D D z A ?A | D A ?A D D z A z", .44, -12
  sing "Pots",  5, "D A z D D z A z | D A z D D z A ?A | D A ?A D D z A z | D A z D D A A2", .54, -12
  sing "Pots",  9, "D A z D D z A z | D A z D D z A ?A | D A ?A D D z A z | D A z D D A A2", .54, -12
  sing "Pots", 13, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .48, -12
  sing "Pots", 17, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .48, -12
  sing "Pots", 23, "z4 z2 ?A2", .4, -12
  sing "Pots", 25, "D A z D D z A z | D A z D D z A ?A | D A ?A D D z A z | D A z D D A A2", .58, -12
  sing "Pots", 29, "D A z D D z A z | D A z D D z A ?A | D A ?A D D z A z", .58, -12

  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .4
  sing "Gravel", 17, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .4
  sing "Gravel", 25, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2", .34
  sing "Gravel", 29, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A", .34

  aLeft, aRight band .8
  outs aLeft, aRight
endin
