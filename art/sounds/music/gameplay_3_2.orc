;! file=music/world1/area3/gameplay_3_2 length=87.272727 loop stereo family=music quality=2
; Green deep, second tune: frogs and fireflies play catch. 32 bars of 12/8, D with a flat seventh.
; Thumb piano runs, marimba hops after it one bar later; when they meet they sing the call together.
;   1 ready   5 catch   13 hide   17 seek   25 catch again   32 waits on A
instr Sound
  tempo 132, 12, 0

  sing "Ocarina", 13, "^f9 e3 | d6 B6 | c9 d3 | e6 z6", .6
  sing "Ocarina", 17, "^f6 g3 a3 | b6 g6 | e6 c3 e3 | d9 z3", .66
  sing "Ocarina", 29, "z6 A2 A d3 | d6 g6 | g6 e6 | e6 z6", .55

  sing "Lute",  5, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [D^F]2 z [D^F]2 [D^F] [^FA]3 z3 | [CE]2 z [CE]2 z [EG]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3", .46
  sing "Lute",  9, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [DG]2 z [DG]2 [DG] [GB]3 z3 | [CE]2 z [CE]2 z [EA]3 z3 | [D^F]2 z [D^F]2 [D^F] [^FA]3 z3", .46
  sing "Lute", 13, "[D^F]6 z6 | [DG]6 z6 | [CE]6 z6 | [CE]6 z6", .44
  sing "Lute", 17, "[D^F]6 z6 | [DG]6 z6 | [CE]6 z6 | [D^F]6 z6", .44
  sing "Lute", 25, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [D^F]2 z [D^F]2 [D^F] [^FA]3 z3 | [CE]2 z [CE]2 z [EG]3 z3 | [CE]2 z [CE]2 [CE] [EG]3 z3", .5
  sing "Lute", 29, "[D^F]2 z [D^F]2 z [^FA]3 z3 | [DG]2 z [DG]2 [DG] [GB]3 z3 | [CE]2 z [CE]2 z [EA]3 z3", .5

  sing "Thumb",  5, "d2 e ^f2 g a3 z3 | z12 | e2 ^f g2 a b3 z3 | z12 | d2 e ^f2 g a2 b c'3 | b3 g3 d6 | e2 g e2 c A3 z3 | A2 A d6 z3", .78
  sing "Thumb", 16, "z6 e2 g c'3 | z12 | z12 | z12 | z6 d2 ^f a3", .5
  sing "Thumb", 21, "a3 z9 | z12 | ^f3 z9 | z6 e3 z3", .52
  sing "Thumb", 25, "d2 e ^f2 g a3 z3 | z12 | e2 ^f g2 a b3 z3 | z12 | d2 e ^f2 g a2 b c'3 | b3 g3 d6 | e2 g e2 c A3 z3 | A6 z6", .78

  sing "Marimba",  6, "d2 e ^f2 g a3 z3 | z12 | c2 d e2 ^f g3 z3 | z12 | z6 G2 B d3 | c6 z6 | A2 A d6 z3", .82
  sing "Marimba", 13, "A, D ^F D ?^F D A, D ^F D2 ?^F | B, D G D2 G B, D G D G2 | C E G E ?G E C E G E2 ?G | C E G E2 G C E G E G2", .42
  sing "Marimba", 17, "A, D ^F D ?^F D A, D ^F D2 ?^F | B, D G D2 G B, D G D G2 | C E G E ?G E C E G E2 ?G | A, D ^F D2 ^F A, D ^F D ^F2", .42
  sing "Marimba", 22, "z3 d3 z6 | z12 | z3 c3 z6", .46
  sing "Marimba", 26, "d2 e ^f2 g a3 z3 | z12 | c2 d e2 ^f g3 z3 | z12 | z6 G2 B d3 | c6 z6", .82

  sing "Jug",  2, "d3 z2 d A3 z3 | d3 z2 d A2 A d3 | d3 z2 d A3 z3", .56, -24
  sing "Jug",  5, "d3 z2 d A3 z3 | d3 z2 d A2 A d3 | c3 z2 c G3 z3 | c3 z2 c G2 G c3", .7, -24
  sing "Jug",  9, "d3 z2 d A3 z3 | G3 z2 G d2 d G3 | A3 z2 A E3 z3 | d3 z2 d A2 A d3", .7, -24
  sing "Jug", 13, "d6 A6 | G9 z3 | c6 G6 | c9 z3", .66, -24
  sing "Jug", 17, "d6 A6 | G9 z3 | c6 G6 | d9 z3", .66, -24
  sing "Jug", 21, "D12 | z12 | D12", .5, -24
  sing "Jug", 25, "d3 z2 d A3 z3 | d3 z2 d A2 A d3 | c3 z2 c G3 z3 | c3 z2 c G2 G c3", .74, -24
  sing "Jug", 29, "d3 z2 d A3 z3 | G3 z2 G d2 d G3 | A3 z2 A E3 z3", .74, -24

  sing "Pots",  1, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .46, -12
  sing "Pots",  5, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12
  sing "Pots",  9, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12
  sing "Pots", 13, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .46, -12
  sing "Pots", 17, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .46, -12
  sing "Pots", 22, "z9 ?A3 | z12 | z6 z2 ?A A3", .42, -12
  sing "Pots", 25, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .56, -12
  sing "Pots", 29, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A", .56, -12

  sing "Gravel",  5, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel",  9, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel", 25, "A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A | A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A", .32
  sing "Gravel", 29, "A ?A A A ?A A A ?A A A2 ?A | A ?A A A2 A A ?A A A2 ?A | A ?A A A ?A A A ?A A A2 ?A", .32

  aLeft, aRight band .8
  outs aLeft, aRight
endin
