;! file=music/world1/area2/gameplay_2_2 length=91.428571 loop stereo family=music quality=2
; Sunken ruins, second tune: the water clock. 32 bars at 84, D with a flat second.
; The lute falls to D, drop by drop, and the call lifts the weight again. The pots count three, three, two, as the wheel does.
;   1 lute, the clock beneath   9 thumb piano, far above   17 it stops   21 lute, ocarina over it   29 it runs down, waits on A
instr Sound
  tempo 84, 8, 0

  sing "Lute",  1, "^F2 G ^F _E2 D2 | A A d4 z2 | c2 _B c _e2 d c | d3 A ^F3 z | ^F2 G ^F _E2 D2 | G G d4 z2 | _e2 d c _B2 G2 | A2 ^F2 D3 z", 1
  sing "Lute",  9, "[DG]4 z2 D2 | [DG]4 _B,4 | [D^F]4 z2 A,2 | D2 ^F2 A4", .5
  sing "Lute", 13, "[C_E]4 z2 G,2 | C2 _E2 G4 | _B,2 _E2 G2 _E2 | A,2 D2 ^F4", .5
  sing "Lute", 21, "^F2 G ^F _E2 D2 | A A d4 ^f d | c2 _B c _e2 d c | d3 A ^F3 z", .96
  sing "Lute", 25, "^F G A ^F _E2 D2 | G G d4 c _B | _e2 d c _B2 G2 | A5 z3", 1
  sing "Lute", 30, "z4 [D^F]4 | z4 [_B,G]4 | z4 [A,D]4", .42

  sing "Thumb",  2, "z4 z2 a d | z8 | z4 z2 ^f a | z8 | z4 z2 _b d", .5
  sing "Thumb",  9, "g2 d g _b2 a g | g4 d4 | ^f2 d ^f a2 g ^f | a4 d4 | g2 _e g c'2 _b g | _e4 c4 | _b2 g _e g2 _b2 | a5 z3", .8
  sing "Thumb", 17, "d z _e z d z z2 | z8 | c z _B z z4 | A4 z4", .52
  sing "Thumb", 24, "z4 z ^f a d' | z8 | z8 | z8 | z4 d'2 a2", .5
  sing "Thumb", 29, "d z _e z d z c z | d z2 z A z2 z | _B4 z4 | A4 z4", .56

  sing "Ocarina", 10, "z4 z2 _B d | z8 | z4 z2 d ^f | z8 | z4 z2 c _e | z8 | d5 z3", .52
  sing "Ocarina", 21, "a5 z3 | d4 ^f4 | g5 z3 | a3 z A A d2 | a5 z3 | _b4 g4 | g5 z3 | z4 ^f2 d2", .56

  sing "Marimba",  1, "z D z A, z [_B,G] z A, | z D z A, z D ^F2 | z C z G, z _E z C | z D z ^F z4", .46
  sing "Marimba",  5, "z D z A, z [_B,G] z2 | z D z _B, z D G2 | z _E z _B, z D z G, | z D z A, z4", .48
  sing "Marimba",  9, "_B, D G D z D G2 | _B, D G ?D _B, D z2 | A, D ^F D z ^F D2 | A, D ^F ?D A,2 z2", .42
  sing "Marimba", 13, "C _E G _E z _E G2 | C _E G ?_E C2 z2 | _B, _E G _E z G _B,2 | A, D ^F D A,4", .42
  sing "Marimba", 21, "z2 [A,D]2 z [_B,G] z [A,D] | z2 [A,D]2 z [D^F] z2 | z2 [C_E]2 z [CG] z [G,_E] | z2 [A,D]2 z4", .46
  sing "Marimba", 25, "z2 [A,D]2 z [_B,G] z2 | z2 [_B,D]2 z [DG] z2 | z2 [_B,_E]2 z [_B,G] z ?[_B,D] | z2 [A,D]2 z4", .48

  sing "Jug",  1, "d3 z G2 d2 | ^F3 z d2 A2 | c3 z c2 G2 | d3 z A2 d2", .72, -24
  sing "Jug",  5, "d2 A2 G2 A2 | G3 z _B2 G2 | _e3 z G2 _B2 | A2 d2 ^F4", .74, -24
  sing "Jug",  9, "G6 d2 | G4 _B4 | d6 A2 | d4 A4 | c6 G2 | c4 _e4 | _e4 G4 | d4 A4", .66, -24
  sing "Jug", 18, "D8 | z8 | A6 z2", .54, -24
  sing "Jug", 21, "d2 A2 G2 d2 | ^F2 A2 d2 A2 | c2 G2 c2 G2 | d2 A2 d2 z2", .74, -24
  sing "Jug", 25, "d2 ^F2 G2 A2 | G2 _B2 d2 G2 | _e2 _B2 G2 _B2 | A2 ^F2 D4", .76, -24
  sing "Jug", 29, "d6 z2 | d6 z2 | G6 z2 | A6 z2", .56, -24

  sing "Pots",  1, "D3 A2 z A2 | D2 A A2 z A ?A | D3 A2 A A2 | D z D A2 z A2", .5, -12
  sing "Pots",  5, "!D3 A2 z A A | D3 D2 z A2 | D2 ?A A2 A A2 | !D3 A2 D A A", .53, -12
  sing "Pots",  9, "z3 A3 A2 | D3 A3 z2 | z3 A3 A ?A | D3 A2 z D2", .44, -12
  sing "Pots", 13, "z3 A2 A z2 | D3 ?A3 A2 | z2 A A3 A2 | D3 z2 D A A", .46, -12
  sing "Pots", 17, "D4 z4 | z4 z2 ?A2 | z8 | z2 A z A z A A", .42, -12
  sing "Pots", 21, "!D3 A2 D A2 | D2 A A2 z A ?A | D3 A2 D A A | D z D A2 z D2", .54, -12
  sing "Pots", 25, "!D3 A2 z A A | D2 D A2 D A2 | D3 A A z A2 | !D3 A3 z2", .56, -12
  sing "Pots", 29, "D3 A3 z2 | D3 z3 ?A2 | D4 z4 | z4 z2 ?A A", .42, -12

  sing "Gravel",  5, "A2 A2 A2 A ?A | A2 A2 A z A2 | A2 A A A2 A2 | A2 z6", .28
  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A A z4 | z2 A2 z2 A2 | z2 A2 z4", .34
  sing "Gravel", 21, "?A A A2 A2 A2 | A2 A z A2 A ?A | ?A A A2 A A A2 | A2 A2 z4", .32
  sing "Gravel", 25, "?A A A2 ?A A A2 | A2 A2 A z A A | A2 A ?A A A A2 | A2 z6", .34

  aLeft, aRight band .8
  outs aLeft, aRight
endin
