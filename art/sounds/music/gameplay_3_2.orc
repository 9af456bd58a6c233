;! file=music/world1/area3/gameplay_3_2 length=87.272727 loop stereo family=music quality=2
; Green deep, second tune: frogs and fireflies play catch. 32 bars of 12/8, D with a flat seventh.
; Thumb piano runs, marimba hops after it one bar later; when they meet they sing the call together. Then it's the other's turn to run.
;   1 catch   9 hide, the ocarina counts   17 seek   21 the marimba runs, the thumb piano catches it   29 out of breath, waits on A
instr Sound
  tempo 132, 12, 0

  sing "Thumb",  1, "d2 e ^f2 g a3 z3 | z12 | e2 ^f g2 a b3 z3 | z12 | d2 e ^f2 g a2 b c'3 | b3 g3 d5 z | e2 g e2 c A3 z3 | A2 A d5 z4", .86
  sing "Thumb", 12, "z6 e2 g c'3 | z12 | z6 d2 g b3 | z12 | z6 d2 ^f a3", .5
  sing "Thumb", 17, "a3 z9 | z12 | ^f3 z9 | z6 e3 z3", .52
  sing "Thumb", 22, "^f2 g a2 b d'3 z3 | z12 | e2 ^f g2 a c'3 z3 | z12 | z6 b2 g d3 | z9 e2 c | a2 a d'5 z4", .78
  sing "Thumb", 29, "a3 z3 ^f3 z3 | g3 z3 e3 z3 | ^f3 z3 d3 z3 | e6 z6", .54

  sing "Marimba",  2, "d2 e ^f2 g a3 z3 | z12 | c2 d e2 ^f g3 z3 | z12 | z6 G2 B d3 | c5 z7 | A2 A d5 z4", .84
  sing "Marimba",  9, "A, D ^F D ?^F D A,3 z3 | B, D G D2 G B,3 z3 | C E G E ?G E C2 E G3 | C E G E2 G C3 z3", .44
  sing "Marimba", 13, "A, D ^F D ?^F D A, D ^F z3 | B, D G2 z D B, D G3 z | C E G E ?G E C2 E G3 | A, D ^F D2 ^F A,6", .44
  sing "Marimba", 18, "z3 d3 z6 | z12 | z3 c3 z6", .46
  sing "Marimba", 21, "d2 e ^f2 g a3 z3 | z12 | c2 d e2 ^f g3 z3 | z12 | d2 e ^f2 g a2 ^f d3 | B3 G3 d5 z | e2 c A2 c e3 z3 | A2 A d5 z4", .96
  sing "Marimba", 29, "z12 | z9 C2 E | z12 | z9 C2 E", .42

  sing "Ocarina",  9, "^f9 e3 | d6 B6 | c9 d3 | e5 z7 | ^f6 g3 a3 | b6 g6 | e6 c3 e3 | d8 z4", .72
  sing "Ocarina", 25, "z6 a6 | g9 z3 | e6 c6 | A2 A d5 z4", .56

  sing "Lute",  1, "[D^F]3 z3 [^FA]3 z3 | z3 [D^F]2 [D^F] z3 [^FA]3 | [CE]3 z3 [EG]3 z3 | z3 [CE]3 [EG]6", .48
  sing "Lute",  5, "[D^F]3 z2 [D^F] [^FA]3 z3 | [DG]3 z3 [GB]2 [DG] z3 | [CE]3 z3 [EA]3 z3 | z6 [D^F]6", .48
  sing "Lute", 21, "[D^F]3 z2 [D^F] [^FA]3 z3 | z3 [D^F]3 z2 [D^F] [^FA]3 | [CE]3 z2 [CE] [EG]3 z3 | z3 [CE]2 [CE] [EG]3 z3", .5
  sing "Lute", 25, "[D^F]3 [^FA]3 z3 [D^F]3 | [DG]3 z3 [GB]3 z3 | [CE]3 [EA]3 z2 [CE] [EA]3 | z6 [D^F]6", .52

  sing "Jug",  1, "d3 z2 d A3 z3 | d3 A3 ^F3 A3 | c3 z2 c G3 z3 | c3 G3 E3 G3", .72, -24
  sing "Jug",  5, "d3 z2 d ^F3 A3 | G3 z2 G d3 B3 | A3 z2 A E3 A3 | d3 z2 A d6", .74, -24
  sing "Jug",  9, "d6 A6 | G9 d3 | c6 G6 | c9 E3 | d6 A6 | G6 B3 d3 | c6 G6 | d6 A6", .66, -24
  sing "Jug", 17, "D12 | z12 | D12 | z6 A6", .52, -24
  sing "Jug", 21, "d3 z2 d A3 z3 | d3 ^F3 A3 d3 | c3 z2 c G3 z3 | c3 E3 G3 c3", .74, -24
  sing "Jug", 25, "d3 z2 A ^F3 A3 | G3 z2 B d3 G3 | A3 z2 A E3 A3 | d3 z2 A d6", .76, -24
  sing "Jug", 29, "d9 z3 | c9 z3 | B9 z3 | A9 z3", .58, -24

  sing "Pots",  1, "D2 D A3 D2 A z3 | z3 A2 A D3 A3 | D2 D A3 z2 D A3 | z3 A3 D D D A2 A", .5, -12
  sing "Pots",  5, "D2 D A3 D3 A2 A | D3 A2 D z3 A3 | D2 A D2 A D2 A z3 | !D2 D A6 z3", .53, -12
  sing "Pots",  9, "D9 ?A3 | z6 A3 z3 | D9 A2 ?A | z6 A3 D3 | D6 z3 A3 | z3 A3 z6 | D6 A3 ?A3 | D3 z9", .46, -12
  sing "Pots", 17, "z9 ?A3 | z12 | z6 ?D2 A z3 | z6 D D D A2 A", .42, -12
  sing "Pots", 21, "!D2 D A3 D2 A A3 | z2 D A2 A D3 A3 | D2 D A3 D3 z2 A | z3 A2 D D2 A A3", .54, -12
  sing "Pots", 25, "!D2 A D3 A2 D A3 | D3 A2 A z2 D A2 A | D2 A D2 A D2 A D2 A | !D2 D A6 z3", .56, -12
  sing "Pots", 29, "D6 z6 | z9 ?A3 | D6 z6 | z6 ?A3 D2 A", .42, -12

  sing "Gravel",  5, "z3 A3 z3 A3 | A ?A A A3 z6 | z3 A3 z2 A A3 | z12", .36
  sing "Gravel",  9, "z3 A3 z6 | z3 A ?A A A3 z3 | z3 A3 z3 A3 | z9 A ?A A", .3
  sing "Gravel", 13, "A3 z9 | z3 A3 A ?A A A3 | z3 A3 z3 A3 | A3 z9", .3
  sing "Gravel", 21, "z3 A3 z2 A A3 | A ?A A A3 z3 A3 | z3 A3 z3 A2 ?A | A ?A A A2 A A3 z3", .38
  sing "Gravel", 25, "z3 A3 z2 A A3 | z3 A2 A z3 A3 | A ?A A A ?A A A ?A A A3 | z12", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
