;! file=music/world1/area3/gameplay_3_1 length=87.272727 loop stereo family=music quality=2
; Green deep, first tune: everything that grows down here has a rhythm. 32 bars of 12/8, D with a flat seventh.
; The marimba skips from leaf to leaf with the first bar; the call is written in threes (A A d). The pots limp on purpose: two, two, one.
;   1 marimba   9 thumb piano in the crowns   17 dew   21 marimba takes two leaves at once, ocarina above   29 roots, waits on A
instr Sound
  tempo 132, 12, 0

  sing "Marimba",  1, "A2 A d3 ^f2 e d3 | c2 d e3 c2 A G3 | B2 d g3 e2 d B3 | e5 z7", .96
  sing "Marimba",  5, "A2 A d3 ^f2 e d3 | c2 d e3 g2 e c3 | d2 B G3 A2 B c3 | A5 z7", 1
  sing "Marimba",  9, "z3 [A,D]3 z3 [D^F]3 | z3 [B,D]2 [DG] z3 [DG]3 | z3 [A,D]3 z2 [A,D] [D^F]3 | z3 [CE]3 [EG]3 z3", .42
  sing "Marimba", 13, "z2 [A,D] z2 [A,D] z3 [D^F]3 | z2 [B,D] z2 [DG] z2 [DG] z3 | z3 [CE]2 [EG] z3 [EG]3 | [A,E]3 z9", .44
  sing "Marimba", 18, "z4 A, D ^F6 | z12 | z4 G, C E6", .42
  sing "Marimba", 21, "A2 A d3 ^f2 e d3 | c d e3 z c2 A G3 | B2 d g3 e2 d B3 | e6 z3 A2 A", .96
  sing "Marimba", 25, "d3 ^f2 a g2 ^f d3 | c2 d e2 g e2 d c3 | d2 B G2 B A2 B c3 | A5 z7", 1
  sing "Marimba", 29, "z3 A, D ^F z6 | z3 G, C E z6 | z3 G, B, D z6 | z3 A, C E z6", .42

  sing "Thumb",  4, "z6 g2 e c3 | z12 | z12 | z12 | z6 a2 e c3", .54
  sing "Thumb",  9, "a3 ^f2 d a3 z3 | b3 g2 d g3 z3 | a3 ^f2 d e2 ^f a3 | g6 e3 z3 | a3 ^f2 d a3 z3 | b3 g2 d b3 z3 | c'3 g2 e c'2 b g3 | a6 z6", .8
  sing "Thumb", 17, "d3 z9 | z6 a3 z3 | g3 z9 | z6 e3 c3", .56
  sing "Thumb", 28, "z6 a2 e c3 | a3 z9 | g3 z9 | b3 z3 g3 z3 | e6 z6", .5

  sing "Ocarina",  9, "z9 A2 A | d6 z6 | z12 | z9 A2 A | d6 z6 | z12 | z12 | z6 e3 c3", .56
  sing "Ocarina", 21, "z6 a6 | g9 z3 | d6 b6 | g6 e3 z3 | z6 a6 | g9 z3 | b6 g6 | e6 z6", .58

  sing "Lute",  1, "z3 [D^F]3 z3 [^FA]3 | z3 [CE]2 [CE] [EG]3 z3 | z3 [DG]3 z2 [DG] [GB]3 | [CE]3 z3 [EG]6", .48
  sing "Lute",  5, "z3 [D^F]3 z3 [^FA]2 [^FA] | z3 [CE]3 [EG]3 z3 | z3 [DG]2 [DG] z3 [DG]3 | [CE]3 z3 [EA]6", .5
  sing "Lute", 21, "[D^F]3 z2 [D^F] [^FA]3 z3 | [CE]3 [CE]3 z3 [EG]3 | [DG]3 z2 [DG] [GB]3 z3 | [CE]3 [EG]3 z6", .5
  sing "Lute", 25, "[D^F]3 z2 [D^F] z3 [^FA]3 | [CE]3 [EG]3 z3 [CE]3 | [DG]3 z2 [DG] [GB]3 z3 | [CE]3 [EA]6 z3", .52

  sing "Jug",  1, "d3 z2 d A3 ^F3 | c3 z2 c G3 E3 | G3 z2 B d3 B3 | c3 z3 G3 E3", .74, -24
  sing "Jug",  5, "d3 z2 A d3 A3 | c3 z2 G E3 c3 | G3 z2 G d3 G3 | A6 E3 A3", .74, -24
  sing "Jug",  9, "d6 A6 | G9 B3 | d6 ^F6 | c9 G3 | d6 A3 d3 | G6 d6 | c6 E6 | A9 z3", .68, -24
  sing "Jug", 17, "D12 | z12 | G12 | z6 A6", .54, -24
  sing "Jug", 21, "d3 z2 d A3 ^F3 | c3 z2 G E3 c3 | G3 z2 G d3 B3 | c3 z2 G c3 ^F3", .74, -24
  sing "Jug", 25, "d3 z2 A d3 A3 | c3 z2 c G3 E3 | G3 z2 G d3 G3 | A6 z6", .76, -24
  sing "Jug", 29, "d9 z3 | c9 z3 | G9 z3 | A9 z3", .58, -24

  sing "Pots",  1, "D2 ?A2 A A2 ?A2 A2 A | D2 A2 ?A A2 A2 D2 A | D2 ?A2 A A4 A3 | D3 z A A2 D2 A2 A", .48, -12
  sing "Pots",  5, "D2 A2 A A2 ?A2 D2 A | D2 ?A2 D A2 A2 A3 | D2 A2 ?A D2 A2 A2 ?A | !D3 D2 A A3 A2 A", .52, -12
  sing "Pots",  9, "D6 A3 ?A3 | D3 z3 A3 z3 | D6 A2 A z3 | D3 A3 z3 D2 A", .46, -12
  sing "Pots", 13, "D6 A3 A3 | z3 D3 A3 z3 | D6 z3 A2 A | !D3 z9", .48, -12
  sing "Pots", 18, "z9 ?A3 | z12 | z3 ?D3 A2 A D2 A", .42, -12
  sing "Pots", 21, "!D2 A2 A A2 A2 A2 A | D2 ?A2 A D2 A2 A3 | D2 A2 ?A A2 D2 A2 A | D2 A2 A A4 D2 A", .53, -12
  sing "Pots", 25, "!D2 A2 D A2 A2 A2 ?A | D2 ?A2 A A2 D2 D2 A | D2 A2 A D2 A2 A2 A | !D3 A3 z6", .56, -12
  sing "Pots", 29, "D6 z6 | z6 ?A6 | D6 z6 | z9 ?D2 A", .42, -12

  sing "Gravel",  5, "z3 A3 z3 A3 | z3 A2 A z3 A3 | z3 A3 z2 A A3 | A3 z9", .36
  sing "Gravel",  9, "A ?A A A3 z6 | z6 A ?A A A3 | A ?A A A3 z3 A3 | z12", .3
  sing "Gravel", 13, "A ?A A A3 z6 | z3 A3 A ?A A A3 | A ?A A A ?A A A3 A3 | A3 z9", .32
  sing "Gravel", 21, "z3 A3 z3 A3 | z3 A3 z2 A A3 | z3 A2 A z3 A3 | z3 A3 z6", .4
  sing "Gravel", 25, "z3 A3 z3 A2 A | A ?A A A3 z3 A3 | z3 A2 A z2 A A3 | z3 A3 z6", .42

  aLeft, aRight band .8
  outs aLeft, aRight
endin
