;! file=music/world1/area4/gameplay_4_3 length=106.666667 loop stereo family=music quality=2
; Storm temple, third tune: the bell rope is gone, so the lute rings. 32 bars at 72, D minor.
; Open fifths like a tower clock; the tune goes down the stairs and the call goes up again.
;   1 fifths   5 ocarina goes down   13 lute goes up   21 wind   25 ocarina and lute together
instr Sound
  tempo 72, 8, 0

  sing "Ocarina",  5, "a3 g f2 e2 | d2 c2 A4 | _b3 a g2 f2 | e6 z2", .68
  sing "Ocarina",  9, "a3 g f2 d2 | c2 d2 f4 | g2 e2 d2 c2 | d6 z2", .74
  sing "Ocarina", 25, "a3 g f2 e2 | d2 c2 A4 | _b3 a g2 f2 | e4 z2 A A", .74
  sing "Ocarina", 29, "d4 f2 d2 | c2 d2 f4 | g2 e2 d2 c2 | A6 z2", .76

  sing "Lute",  1, "[D,A,]4 z4 | [D,A,]4 z2 A,2 | [C,G,]4 z4 | [D,A,]6 z2", .72
  sing "Lute",  5, "[DF]4 z4 | [CF]4 z4 | [DG]4 z4 | [CE]4 z4", .56
  sing "Lute",  9, "[DF]4 z4 | [CF]4 z4 | [CE]4 z4 | [DF]4 z4", .56
  sing "Lute", 13, "D2 E2 F2 A2 | G2 A2 _B4 | A2 c2 d2 e2 | d6 A A", .92
  sing "Lute", 17, "d4 c2 _B2 | A2 G2 F4 | E2 F2 G2 c2 | A6 z2", .94
  sing "Lute", 25, "D2 F2 A2 G2 | F2 E2 F4 | G2 F2 D2 D2 | C6 z2 | D2 F2 A2 F2 | A2 F2 A4 | C2 D2 C2 E2 | [A,E]6 z2", .72

  sing "Thumb", 16, "z4 f d A2 | z8 | z4 c f a2 | z8 | z4 e c A2", .48
  sing "Thumb", 21, "d4 z4 | z4 a4 | z8 | g4 e4", .5

  sing "Marimba",  5, "z2 [A,D]2 z [A,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [_B,D]2 z [DG] z2 | z2 [EG]2 z4", .44
  sing "Marimba",  9, "z2 [A,D]2 z [A,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [CE]2 z [EG] z2 | z2 [DF]2 z4", .44
  sing "Marimba", 13, "A, D F ?D A, D F D | _B, D G D _B, ?D G2 | A, C E ?C A, C E C | A, D F D A, ?D F2", .42
  sing "Marimba", 17, "_B, D F ?D _B, D F D | A, C F C A, ?C F2 | C E G ?E C E G E | A, C E C A, ?C E2", .42
  sing "Marimba", 25, "z2 [A,D]2 z [A,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [_B,D]2 z [DG] z2 | z2 [EG]2 z4", .48
  sing "Marimba", 29, "z2 [A,D]2 z [A,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [CE]2 z [EG] z2", .48

  sing "Jug",  5, "d3 z A2 d2 | F3 z c2 z2 | G3 z G2 d2 | c3 z2 c G2", .7, -24
  sing "Jug",  9, "d3 z A2 d2 | F3 z c2 z2 | c3 z c2 G2 | d3 z2 d A2", .7, -24
  sing "Jug", 13, "d6 z2 | G4 d4 | A6 z2 | d4 A4", .68, -24
  sing "Jug", 17, "_B6 z2 | F4 c4 | c6 z2 | A4 E4", .68, -24
  sing "Jug", 21, "D8 | z8 | D8", .54, -24
  sing "Jug", 25, "d3 z A2 d2 | F3 z c2 z2 | G3 z G2 d2 | c3 z2 c G2", .74, -24
  sing "Jug", 29, "d3 z A2 d2 | F3 z c2 z2 | c3 z c2 G2", .74, -24

  sing "Pots",  3, "D4 z2 A2 | D4 z2 ?A2", .5, -12
  sing "Pots",  5, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .52, -12
  sing "Pots",  9, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .52, -12
  sing "Pots", 13, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 17, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 22, "z4 z2 ?A2 | z8 | z4 ?A D A2", .46, -12
  sing "Pots", 25, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .58, -12
  sing "Pots", 29, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2", .58, -12

  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .38
  sing "Gravel", 17, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .38
  sing "Gravel", 25, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .4
  sing "Gravel", 29, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
