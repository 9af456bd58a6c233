;! file=music/world1/area4/gameplay_4_1 length=106.666667 loop stereo family=music quality=2
; Storm temple, first tune: big steps, a small digger. 32 bars at 72, D minor.
; The low lute carries the stones, the ocarina looks up at them. The call comes slowly, as from a tower.
;   1 steps   5 low lute   13 ocarina   21 thunder far off   25 both   32 waits on A
instr Sound
  tempo 72, 8, 0

  sing "Ocarina", 13, "d4 c2 _B2 | A4 f4 | g3 f d2 e2 | f6 z2", .7
  sing "Ocarina", 17, "d4 c2 _B2 | A4 a4 | g2 e2 d2 c2 | d6 z2", .76
  sing "Ocarina", 25, "z4 a4 | g4 f4 | d6 z2 | g4 c4 | z4 a4 | _b4 a4 | d4 g4 | e6 z2", .55

  sing "Lute",  5, "A, A, D3 E F2 | E2 D C D4 | F2 G F D2 F2 | E6 z2", 1
  sing "Lute",  9, "A, A, D3 E F2 | G2 F E F4 | _B2 A G F2 G2 | A6 z2", 1
  sing "Lute", 13, "_B,2 D2 F2 D2 | A,2 C2 F4 | _B,2 D2 G2 D2 | A,2 D2 F4", .6
  sing "Lute", 17, "_B,2 D2 F2 D2 | A,2 C2 F4 | C2 E2 G2 E2 | A,2 D2 F4", .6
  sing "Lute", 25, "A, A, D3 E F2 | E2 D C D4 | F2 G F D2 F2 | E6 z2", .95
  sing "Lute", 29, "A, A, D3 E F2 | G2 F E F4 | _B2 A G F2 D2 | A,6 z2", .92

  sing "Thumb", 16, "z4 a f d2 | z8 | z8 | z8 | z4 d f a2", .5
  sing "Thumb", 21, "a4 z4 | z8 | f4 z4 | z4 e4", .5

  sing "Marimba",  5, "z2 [A,D]2 z [A,D] z2 | z2 [CE]2 z3 ?[EG] | z2 [_B,D]2 z [DF] z2 | z2 [EG]2 z4", .46
  sing "Marimba",  9, "z2 [A,D]2 z [A,D] z2 | z2 [_B,D]2 z3 ?[DG] | z2 [_B,D]2 z [DF] z2 | z2 [CE]2 z4", .46
  sing "Marimba", 13, "z2 [_B,D]2 z [_B,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [_B,D]2 z [DG] z2 | z2 [DF]2 z4", .4
  sing "Marimba", 17, "z2 [_B,D]2 z [_B,D] z2 | z2 [A,C]2 z3 ?[CF] | z2 [CE]2 z [EG] z2 | z2 [DF]2 z4", .4
  sing "Marimba", 25, "A, D F ?D A, D F D | C E G E C ?E G2 | _B, D F ?D _B, D F D | C E G E C ?E G2", .42
  sing "Marimba", 29, "A, D F ?D A, D F D | _B, D G D _B, ?D G2 | _B, D F ?D _B, D F D", .42

  sing "Jug",  3, "d3 z A2 d2 | d3 z A2 z2", .62, -24
  sing "Jug",  5, "d3 z A2 d2 | c3 z G2 z2 | _B3 z _B2 F2 | c3 z2 c G2", .74, -24
  sing "Jug",  9, "d3 z A2 d2 | G3 z d2 z2 | _B3 z _B2 F2 | A3 z2 A E2", .74, -24
  sing "Jug", 13, "_B6 z2 | F4 c4 | G6 z2 | d4 A4", .7, -24
  sing "Jug", 17, "_B6 z2 | F4 c4 | c6 z2 | d4 A4", .7, -24
  sing "Jug", 21, "D8 | z8 | D8", .58, -24
  sing "Jug", 25, "d3 z A2 d2 | c3 z G2 z2 | _B3 z _B2 F2 | c3 z2 c G2", .76, -24
  sing "Jug", 29, "d3 z A2 d2 | G3 z d2 z2 | _B3 z _B2 F2", .76, -24

  sing "Pots",  1, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .56, -12
  sing "Pots",  5, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .56, -12
  sing "Pots",  9, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .56, -12
  sing "Pots", 13, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 17, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .5, -12
  sing "Pots", 22, "z4 z2 ?A2 | z8 | z4 ?A D A2", .5, -12
  sing "Pots", 25, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2 | D2 z2 ?A D A2", .6, -12
  sing "Pots", 29, "D4 z2 A2 | D4 z2 ?A2 | D3 ?A z2 A2", .6, -12

  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .36
  sing "Gravel", 17, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .36
  sing "Gravel", 25, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z2 A ?A", .4
  sing "Gravel", 29, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
