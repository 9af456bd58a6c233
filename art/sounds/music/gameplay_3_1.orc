;! file=music/world1/area3/gameplay_3_1 length=87.272727 loop stereo family=music quality=2
; Green deep, first tune: everything that grows down here has a rhythm. 32 bars of 12/8, D with a flat seventh.
; The marimba skips from leaf to leaf; the call is written in threes (A A d).
;   1 roots   5 marimba   13 thumb piano in the crowns   21 dew   25 marimba, ocarina above   32 waits on A
instr Sound
  tempo 132, 12, 0

  sing "Ocarina", 12, "z9 c2 B | z12 | z12 | z12 | z6 c3 e3", .5
  sing "Ocarina", 25, "z6 a6 | g9 z3 | d6 b6 | g6 e3 z3 | z6 a6 | g9 z3 | b6 g6 | e6 z6", .55

  sing "Lute",  3, "[CE]2 z [CE]2 z [EG]3 z3 | [D^F]2 z [D^F]2 [D^F] [^FA]3 z3", .46
  sing "Lute",  5, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3 | [DG]2 z [DG]2 z [GB]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3", .48
  sing "Lute",  9, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3 | [DG]2 z [DG]2 z [GB]3 z3 | [CE]2 z [CE]2 [CE] [EA]3 z3", .48
  sing "Lute", 13, "[D^F]6 z6 | [DG]6 z6 | [D^F]6 z6 | [CE]6 z6", .46
  sing "Lute", 17, "[D^F]6 z6 | [DG]6 z6 | [CE]6 z6 | [CE]6 z6", .46
  sing "Lute", 25, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3 | [DG]2 z [DG]2 z [GB]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3", .5
  sing "Lute", 29, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3 | [DG]2 z [DG]2 z [GB]3 z3", .5

  sing "Thumb", 13, "a3 ^f2 d a3 z3 | b3 g2 d g3 z3 | a3 ^f2 d e2 ^f a3 | g6 e3 z3", .74
  sing "Thumb", 17, "a3 ^f2 d a3 z3 | b3 g2 d b3 z3 | c'3 g2 e c'2 b g3 | a9 z3", .78
  sing "Thumb", 21, "d3 z9 | z6 a3 z3 | g3 z9 | z6 e3 c3", .56

  sing "Marimba",  5, "A2 A d3 ^f2 e d3 | c2 d e3 c2 A G3 | B2 d g3 e2 d B3 | e6 z6", .9
  sing "Marimba",  9, "A2 A d3 ^f2 e d3 | c2 d e3 g2 e c3 | d2 B G3 A2 B c3 | A6 z6", .94
  sing "Marimba", 13, "z2 [A,D] z2 [A,D] z2 [D^F] z3 | z2 [B,D] z2 [B,D] z2 [DG] z2 [DG] | z2 [A,D] z2 [A,D] z2 [D^F] z3 | z2 [CE] z2 [CE] z2 [EG] z2 [EG]", .4
  sing "Marimba", 14, "z9 B2 d | z12 | z9 c2 e | z12 | z9 B2 d | z12", .5
  sing "Marimba", 17, "z2 [A,D] z2 [A,D] z2 [D^F] z3 | z2 [B,D] z2 [B,D] z2 [DG] z2 [DG] | z2 [CE] z2 [CE] z2 [EG] z3 | z2 [A,C] z2 [A,C] z2 [CE] z2 [CE]", .4
  sing "Marimba", 25, "A2 A d3 ^f2 e d3 | c2 d e3 c2 A G3 | B2 d g3 e2 d B3 | e6 z6", .9
  sing "Marimba", 29, "A2 A d3 ^f2 e d3 | c2 d e3 g2 e c3 | d2 B G3 A2 B c3 | A6 z6", .84

  sing "Jug",  3, "c3 z2 c G3 z3 | d3 z2 d A2 A d3", .58, -24
  sing "Jug",  5, "d3 z2 d A3 z3 | c3 z2 c G2 G c3 | G3 z2 G d3 z3 | c3 z2 c G2 G c3", .72, -24
  sing "Jug",  9, "d3 z2 d A3 z3 | c3 z2 c G2 G c3 | G3 z2 G d3 z3 | A3 z2 A E2 E A3", .72, -24
  sing "Jug", 13, "d6 A6 | G9 z3 | d6 A6 | c9 z3", .66, -24
  sing "Jug", 17, "d6 A6 | G9 z3 | c6 G6 | A9 z3", .66, -24
  sing "Jug", 21, "D12 | z12 | D12", .52, -24
  sing "Jug", 25, "d3 z2 d A3 z3 | c3 z2 c G2 G c3 | G3 z2 G d3 z3 | c3 z2 c G2 G c3", .74, -24
  sing "Jug", 29, "d3 z2 d A3 z3 | c3 z2 c G2 G c3 | G3 z2 G d3 z3", .74, -24

  sing "Pots",  1, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .44, -12
  sing "Pots",  5, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12
  sing "Pots",  9, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12
  sing "Pots", 13, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .5, -12
  sing "Pots", 17, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .5, -12
  sing "Pots", 22, "z9 ?A3 | z12 | z6 z2 ?A A3", .4, -12
  sing "Pots", 25, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .56, -12
  sing "Pots", 29, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A", .56, -12

  sing "Gravel",  5, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel",  9, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel", 13, "A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A | A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A", .32
  sing "Gravel", 17, "A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A | A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A", .32
  sing "Gravel", 25, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .44
  sing "Gravel", 29, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3", .44

  aLeft, aRight band .8
  outs aLeft, aRight
endin
