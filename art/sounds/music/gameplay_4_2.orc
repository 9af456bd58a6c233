;! file=music/world1/area4/gameplay_4_2 length=106.666667 loop stereo family=music quality=2
; Storm temple, second tune: rain on a copper roof. 32 bars at 72, D minor.
; The lute stands under the arch and sings at once, while the marimba rains in eighths and the pots catch the drops. Later the call comes over the yard.
;   1 lute   9 ocarina, the rain softer   17 between two showers   21 lute, somebody calls back   29 the last drops, waits on A
instr Sound
  tempo 72, 8, 0

  sing "Lute",  1, "D2 F A d3 c | A5 z3 | _B2 A G F2 D2 | E5 z3 | D2 F A d3 e | f4 d4 | c2 _B G A A2 z | d5 z3", 1
  sing "Lute",  9, "_B,2 D2 F2 G2 | _B,2 D F _B2 F2 | C2 E2 G2 c2 | C2 E2 G4", .54
  sing "Lute", 13, "A,2 C F A2 F2 | A,2 C2 F2 C2 | C2 E G c2 G2 | A,2 E2 A4", .56
  sing "Lute", 21, "D F A2 d3 c | A5 z3 | _B2 A G F G D2 | E5 z3 | D2 F A d2 e f | f3 e d4 | c2 _B G A A2 z | d5 z3", 1
  sing "Lute", 29, "D2 F2 A4 | z4 G4 | F4 D4 | E6 z2", .62

  sing "Ocarina",  9, "f6 e2 | d4 _B4 | c6 d2 | e4 c3 z | f6 g2 | a4 f4 | g3 f e2 c2 | A5 z3", .74
  sing "Ocarina", 22, "z4 z2 A A | d4 z4 | z4 e2 g2 | a4 z4 | z4 f4 | g4 e4 | z2 f2 a4", .58

  sing "Thumb",  4, "z4 z e g c' | z8 | z8 | z8 | z4 z a f d", .5
  sing "Thumb", 10, "z4 z d f _b | z8 | z4 z c e g | z8 | z8 | z8 | z4 z2 e c", .46
  sing "Thumb", 17, "d2 z2 a2 z2 | z8 | _b2 z2 f2 z2 | z4 e2 z2", .52
  sing "Thumb", 30, "z2 g z e z2 z | z8 | z2 a z e z2 z", .46

  sing "Marimba",  1, "A, D F D z D F2 | A, D F ?D A, D z D | _B, D F D z F _B,2 | C E G ?E C E z2", .46
  sing "Marimba",  5, "A, D F D z F D2 | A, D F A z F D ?F | C E G E A, C E2 | A, D F D A,2 z2", .48
  sing "Marimba",  9, "z2 [_B,D]2 z [DF] z2 | z2 [_B,D]2 z3 ?[DF] | z2 [CE]2 z2 [EG]2 | z2 [EG]2 z4", .42
  sing "Marimba", 13, "z2 [A,C]2 z [CF] z2 | z2 [A,C]2 z2 [CF]2 | z [CE] z [EG] z4 | z2 [A,E]2 z4", .44
  sing "Marimba", 18, "z4 A, D F z | z8 | z4 C E G z", .38
  sing "Marimba", 21, "A, D F D z F D2 | A, D z D A, ?D F A | _B, D F ?D _B, D G2 | C E z E C E G2", .46
  sing "Marimba", 25, "A, D F A z F D F | _B, D z F _B, ?D F2 | C E G E A, C E2 | A, D F D A,4", .5
  sing "Marimba", 29, "A, D F z4 z | C E z6 | _B, D z6 | A,4 z4", .4

  sing "Jug",  1, "d4 A2 F2 | d3 z A2 z2 | G3 z _B2 G2 | c4 G2 E2", .7, -24
  sing "Jug",  5, "d3 z _B2 G2 | d4 _B2 F2 | c3 z A2 E2 | d3 z A4", .72, -24
  sing "Jug",  9, "_B6 G2 | _B4 d4 | c6 G2 | c4 E4 | F6 c2 | F4 A4 | c4 G2 E2 | A6 z2", .66, -24
  sing "Jug", 17, "D8 | z8 | G8 | z4 A4", .54, -24
  sing "Jug", 21, "d4 A2 F2 | d3 z A2 F2 | G3 z _B2 G2 | c3 z2 G E2", .74, -24
  sing "Jug", 25, "d3 z _B2 A2 | _B3 z F2 _B2 | c3 z A2 E2 | d3 z A4", .76, -24
  sing "Jug", 29, "d6 z2 | c6 z2 | _B6 z2 | A6 z2", .58, -24

  sing "Pots",  1, "D4 z A z2 | D3 A z2 A/?A/ z | D4 z2 A2 | D2 z A z A/A/ D2", .5, -12
  sing "Pots",  5, "D3 A z A z2 | D4 ?A/A/ z A2 | D3 A z2 A2 | !D2 z2 A/A/ A D2", .54, -12
  sing "Pots",  9, "D6 A2 | z4 A/?A/ z z2 | D6 z A | z2 A2 z4 | D4 A4 | z3 A z2 A2 | D4 z A/A/ A2 | D3 z5", .46, -12
  sing "Pots", 18, "z4 z ?A/A/ z2 | z8 | z2 ?A2 z A/A/ D A", .44, -12
  sing "Pots", 21, "!D3 A z A/A/ A2 | D3 D z2 A2 | D2 z A z A z2 | D3 A/A/ z D A2", .56, -12
  sing "Pots", 25, "!D3 A z2 A ?A | D2 A2 z D A2 | D3 A/A/ A2 D2 | !D4 z4", .58, -12
  sing "Pots", 29, "D4 z4 | z4 z A/?A/ z2 | D4 z4 | z4 z2 ?D A", .44, -12

  sing "Gravel",  5, "?A A A ?A z4 | ?A A A ?A A2 z2 | ?A A A A z2 A2 | A2 z6", .28
  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z A A2 | z2 A A z2 A2 | z8", .3
  sing "Gravel", 21, "?A A A ?A ?A A A2 | ?A A A2 z2 A2 | ?A A A ?A A A A ?A | A2 z2 A2 z2", .3
  sing "Gravel", 25, "z2 A2 z2 A ?A | ?A A A ?A z2 A2 | ?A A A A ?A A A2 | A2 z6", .34

  aLeft, aRight band .8
  outs aLeft, aRight
endin
