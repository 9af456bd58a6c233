;! file=music/world1/area4/gameplay_4_3 length=106.666667 loop stereo family=music quality=2
; Storm temple, third tune: the bell rope is gone, so the lute rings. 32 bars at 72, D minor.
; It rings in open fifths, like a tower clock, and the pots march under it. The ocarina comes down the stairs, and the call goes up again.
;   1 ocarina comes down   9 lute goes up   17 wind   21 both on the stairs   29 the fifths alone, waits on A
instr Sound
  tempo 72, 8, 0

  sing "Ocarina",  1, "a3 g f2 e2 | d2 c2 A3 z | _b3 a g2 f2 | e5 z3 | a3 g f2 d2 | c2 d2 f3 z | g2 e2 d2 c2 | d5 z3", .76
  sing "Ocarina", 16, "z4 z2 e2", .5
  sing "Ocarina", 17, "a8 | d8 | a8 | e4 z4", .16
  sing "Ocarina", 21, "a3 g f e d2 | d2 c2 A3 z | _b3 a g2 f g | e4 z2 A A", .78
  sing "Ocarina", 25, "d4 f2 a2 | g2 f2 f3 z | g2 e2 d2 c2 | A6 z2", .8

  sing "Lute",  1, "[D,A,]4 z2 D2 | [F,C]4 z4 | [G,D]4 z2 D2 | [C,G,]4 C2 E2", .66
  sing "Lute",  5, "[D,A,]4 z2 A,2 | [F,C]4 z2 C2 | [C,G,]4 z4 | [D,A,]4 D2 F2", .68
  sing "Lute",  9, "D2 E2 F2 A2 | G2 A2 _B3 z | A2 c2 d2 e2 | d5 z A A | d4 c2 _B2 | A2 G2 F3 z | E2 F2 G2 c2 | A5 z3", .98
  sing "Lute", 21, "D2 F2 A2 F2 | F2 A2 F3 z | G2 F2 D2 _B,2 | C4 G4", .74
  sing "Lute", 25, "D2 F2 A2 F2 | A2 F2 A3 z | C2 G2 E2 E2 | [A,E]6 z2", .76
  sing "Lute", 29, "[D,A,]4 z4 | [C,G,]4 z4 | [_B,,F,]4 z4 | [A,,E,]6 z2", .66

  sing "Thumb",  4, "z4 z g e c | z8 | z8 | z8 | z4 z f a d'", .48
  sing "Thumb", 10, "z4 z2 d g | z8 | z4 f d A2 | z8 | z4 c f a2 | z8 | z4 e c A2", .5
  sing "Thumb", 17, "d4 z4 | z4 a4 | z8 | g4 e4", .52
  sing "Thumb", 29, "z4 a4 | z4 g4 | z4 f4 | z4 e4", .48

  sing "Marimba",  5, "z2 [A,D]2 z2 [DF]2 | z2 [A,C]2 z [CF] z2 | z2 [CE]2 z [CE] [EG]2 | z2 [A,D]2 z4", .44
  sing "Marimba",  9, "A, D F ?D A, D z2 | _B, D z D G D _B,2 | A, C E ?C z C E2 | A, D F D z4", .42
  sing "Marimba", 13, "_B, D F ?D _B, D z2 | A, C F C z C F2 | C E z E C E G2 | A, C E C A,4", .44
  sing "Marimba", 21, "z2 [A,D]2 z [DF] z2 | z2 [A,C]2 z2 [CF]2 | z2 [_B,D]2 z [_B,D] [DG]2 | z2 [EG]2 z4", .46
  sing "Marimba", 25, "z2 [A,D]2 z2 [DF]2 | z [A,C] z [CF] z2 [CF]2 | z2 [CE]2 z [CE] [EG]2 | z2 [A,E]2 z4", .48

  sing "Jug",  1, "d4 z2 A2 | F4 c2 A2 | G4 _B2 d2 | c4 G2 E2", .7, -24
  sing "Jug",  5, "d3 z A2 F2 | F3 z A2 c2 | c3 z G2 E2 | d3 z A4", .72, -24
  sing "Jug",  9, "d6 F2 | G4 d4 | A4 F2 A2 | d4 F4 | _B4 F2 G2 | F4 c2 A2 | c4 G2 E2 | A6 z2", .68, -24
  sing "Jug", 17, "D8 | z8 | D8 | z4 A4", .54, -24
  sing "Jug", 21, "d3 z A2 d2 | F3 z c2 A2 | G3 z _B2 d2 | c3 z2 G c2", .74, -24
  sing "Jug", 25, "d3 z d2 F2 | F3 z A2 c2 | c3 z G2 E2 | A6 z2", .76, -24
  sing "Jug", 29, "d6 z2 | c6 z2 | _B6 z2 | A6 z2", .56, -24

  sing "Pots",  1, "!D4 D4 | D3 D/D/ A4 | !D4 D2 A2 | D2 A2 D/D/ A z2", .52, -12
  sing "Pots",  5, "!D4 D3 A | D3 D/D/ A2 z2 | !D2 A2 D4 | D3 A D2 A/A/ A", .55, -12
  sing "Pots",  9, "D4 z2 A2 | z2 D2 A4 | D4 z D/D/ A2 | D2 z2 A2 D2", .48, -12
  sing "Pots", 13, "D4 A4 | z2 D2 A2 ?A A | D4 A/A/ A D2 | !D4 z4", .5, -12
  sing "Pots", 17, "z4 z2 ?A2 | z8 | D4 z4 | z4 D/D/ D A2", .44, -12
  sing "Pots", 21, "!D4 D3 A | D3 D/D/ A2 A2 | !D4 D2 A ?A | D2 A2 D/D/ D A2", .56, -12
  sing "Pots", 25, "!D3 D D2 A2 | D2 A A D4 | !D3 D/D/ A2 D2 | D4 z4", .58, -12
  sing "Pots", 29, "!D4 z4 | z4 ?A4 | !D4 z4 | z4 z2 D/D/ A", .46, -12

  sing "Gravel",  5, "z4 A4 | z4 A2 A2 | z2 A2 z2 A2 | z4 A4", .34
  sing "Gravel", 13, "?A A A ?A z4 | ?A A A ?A A2 z2 | ?A A A A ?A A A2 | A4 z4", .28
  sing "Gravel", 21, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 A2 A2 | z2 A2 z4", .38
  sing "Gravel", 25, "z2 A2 z2 A2 | z2 A z A2 A2 | z2 A2 z A A2 | A4 z4", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
