;! file=music/world1/area4/gameplay_4_2 length=106.666667 loop stereo family=music quality=2
; Storm temple, second tune: rain on a copper roof. 32 bars at 72, D minor.
; Marimba rains in eighths; the lute waits under the arch until it hears the call.
;   1 rain   5 lute   13 ocarina, the rain softer   21 between two showers   25 lute and rain
instr Sound
  tempo 72, 8, 0

  sing "Ocarina", 13, "f6 e2 | d4 _B4 | c6 d2 | e4 c4", .66
  sing "Ocarina", 17, "f6 g2 | a4 f4 | g3 f e2 c2 | A6 z2", .72
  sing "Ocarina", 28, "z4 z2 A A | d6 z2 | a4 f4 | e6 z2", .55

  sing "Lute",  5, "D2 F A d3 c | A6 z2 | _B2 A G F2 D2 | E6 z2", .95
  sing "Lute",  9, "D2 F A d3 e | f4 d4 | c2 _B G A A2 z | d6 z2", .98
  sing "Lute", 13, "_B,2 D2 F2 D2 | _B,2 D2 F4 | C2 E2 G2 E2 | C2 E2 G4", .54
  sing "Lute", 17, "A,2 C2 F2 C2 | A,2 C2 F4 | C2 E2 G2 E2 | A,2 C2 E4", .54
  sing "Lute", 25, "D2 F A d3 c | A6 z2 | _B2 A G F2 D2 | E6 z2", .92
  sing "Lute", 29, "D2 F A d3 e | f4 d4 | c2 _B G E2 G2 | A6 z2", .88

  sing "Thumb", 14, "z4 z d f _b | z8 | z4 z c e g | z8 | z4 z d f a", .46
  sing "Thumb", 21, "d2 z2 a2 z2 | z8 | _b2 z2 f2 z2 | z4 e2 z2", .5

  sing "Marimba",  1, "A, D F ?D A, D F D | A, D F D A, ?D F2 | _B, D F ?D _B, D F D | C E G E C ?E G2", .56
  sing "Marimba",  5, "A, D F ?D A, D F D | A, D F D A, ?D F2 | _B, D F ?D _B, D F D | C E G E C ?E G2", .48
  sing "Marimba",  9, "A, D F ?D A, D F D | A, D F D A, ?D F2 | C E G ?E C E G E | A, D F D A, ?D F2", .48
  sing "Marimba", 13, "z2 [_B,D]2 z [_B,D] z2 | z2 [_B,D]2 z3 ?[DF] | z2 [CE]2 z [EG] z2 | z2 [EG]2 z4", .44
  sing "Marimba", 17, "z2 [A,C]2 z [A,C] z2 | z2 [A,C]2 z3 ?[CF] | z2 [CE]2 z [EG] z2 | z2 [CE]2 z4", .44
  sing "Marimba", 21, "z4 [A,D]4 | z8 | z4 [_B,D]4", .4
  sing "Marimba", 25, "A, D F ?D A, D F D | A, D F D A, ?D F2 | _B, D F ?D _B, D F D | C E G E C ?E G2", .5
  sing "Marimba", 29, "A, D F ?D A, D F D | A, D F D A, ?D F2 | C E G ?E C E G E", .5

  sing "Jug",  3, "_B6 z2 | c4 G4", .56, -24
  sing "Jug",  5, "d3 z A2 d2 | d3 z A2 z2 | _B3 z _B2 F2 | c3 z2 c G2", .7, -24
  sing "Jug",  9, "d3 z A2 d2 | d3 z A2 z2 | c3 z c2 G2 | d3 z2 d A2", .7, -24
  sing "Jug", 13, "_B6 z2 | _B4 F4 | c6 z2 | c4 G4", .66, -24
  sing "Jug", 17, "F6 z2 | F4 c4 | c6 z2 | A4 E4", .66, -24
  sing "Jug", 21, "D8 | z8 | D8", .52, -24
  sing "Jug", 25, "d3 z A2 d2 | d3 z A2 z2 | _B3 z _B2 F2 | c3 z2 c G2", .72, -24
  sing "Jug", 29, "d3 z A2 d2 | d3 z A2 z2 | c3 z c2 G2", .72, -24

  sing "Pots",  5, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots",  9, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 13, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .46, -12
  sing "Pots", 17, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .46, -12
  sing "Pots", 22, "z4 z2 ?A2 | z8 | z4 ?A D A2", .44, -12
  sing "Pots", 25, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .56, -12
  sing "Pots", 29, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2", .56, -12

  sing "Gravel", 13, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2", .28
  sing "Gravel", 17, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2", .28
  sing "Gravel", 25, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .38
  sing "Gravel", 29, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2", .38

  aLeft, aRight band .8
  outs aLeft, aRight
endin
