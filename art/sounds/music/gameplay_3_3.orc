;! file=music/world1/area3/gameplay_3_3 length=87.272727 loop stereo family=music quality=2
; Green deep, third tune: a root drinks. 32 bars of 12/8, D with a flat seventh.
; One marimba figure goes round and round while the harmony moves under it; the ocarina drifts on top.
;   1 the figure   5 ocarina   13 lute climbs   21 the figure alone   25 ocarina, call and answer
instr Sound
  tempo 132, 12, 0

  sing "Ocarina",  5, "d9 e3 | ^f6 d6 | e9 c3 | d6 z6", .66
  sing "Ocarina",  9, "g9 ^f3 | e6 g6 | a3 g3 e6 | ^f6 z6", .72
  sing "Ocarina", 24, "z6 z3 A2 A", .55
  sing "Ocarina", 25, "d9 e3 | ^f6 z3 A2 A | e9 c3 | d6 z3 G2 G | g9 ^f3 | e6 g6 | e3 d3 c6 | A9 z3", .72

  sing "Lute", 13, "D2 ^F A3 d2 A ^F3 | G2 B d3 g2 d B3 | E2 G c3 e2 c G3 | D2 ^F A6 z3", .82
  sing "Lute", 17, "D2 ^F A3 d2 A ^F3 | G2 B d3 g2 d B3 | E2 G c3 e2 d c3 | d9 z3", .86

  sing "Thumb", 16, "z6 a2 ^f d3 | z12 | z12 | z12 | z6 a2 ^f d3", .52
  sing "Thumb", 26, "z3 a2 ^f d3 z3 | z12 | z3 a2 ^f d3 z3 | z12 | z3 c'2 g e3 z3", .48

  sing "Marimba",  1, "A, D ^F D ?^F D A, D ^F D2 ?^F | A, D ^F D2 ^F A, D ^F D ^F2 | C E G E ?G E C E G E2 ?G | A, D ^F D2 ^F A, D ^F D ^F2", .56
  sing "Marimba",  5, "A, D ^F D ?^F D A, D ^F D2 ?^F | A, D ^F D2 ^F A, D ^F D ^F2 | C E G E ?G E C E G E2 ?G | A, D ^F D2 ^F A, D ^F D ^F2", .5
  sing "Marimba",  9, "B, D G D ?G D B, D G D2 ?G | C E G E2 G C E G E G2 | A, C E C ?E C A, C E C2 ?E | A, D ^F D2 ^F A, D ^F D ^F2", .5
  sing "Marimba", 13, "z2 [A,D] z2 [A,D] z2 [D^F] z3 | z2 [B,D] z2 [B,D] z2 [DG] z2 [DG] | z2 [CE] z2 [CE] z2 [EG] z3 | z2 [A,D] z2 [A,D] z2 [D^F] z2 [D^F]", .44
  sing "Marimba", 17, "z2 [A,D] z2 [A,D] z2 [D^F] z3 | z2 [B,D] z2 [B,D] z2 [DG] z2 [DG] | z2 [CE] z2 [CE] z2 [EG] z3 | z2 [A,D] z2 [A,D] z2 [D^F] z2 [D^F]", .44
  sing "Marimba", 21, "A, D ^F D ?^F D A, D ^F D2 ?^F | A, D ^F D2 ^F A, D ^F D ^F2 | C E G E ?G E C E G E2 ?G | C E G E2 G C E G E G2", .46
  sing "Marimba", 25, "A, D ^F D ?^F D A, D ^F D2 ?^F | A, D ^F D2 ^F A, D ^F D ^F2 | C E G E ?G E C E G E2 ?G | A, D ^F D2 ^F A, D ^F D ^F2", .5
  sing "Marimba", 29, "B, D G D ?G D B, D G D2 ?G | C E G E2 G C E G E G2 | A, C E C ?E C A, C E C2 ?E | A, C E C2 E A, C E C E2", .5

  sing "Jug",  3, "c6 G6 | d9 z3", .56, -24
  sing "Jug",  5, "d6 A6 | d9 z3 | c6 G6 | d9 z3", .66, -24
  sing "Jug",  9, "G6 d6 | c9 z3 | A6 E6 | d9 z3", .66, -24
  sing "Jug", 13, "d3 z2 d A3 z3 | G3 z2 G d2 d G3 | c3 z2 c G3 z3 | d3 z2 d A2 A d3", .7, -24
  sing "Jug", 17, "d3 z2 d A3 z3 | G3 z2 G d2 d G3 | c3 z2 c G3 z3 | d3 z2 d A2 A d3", .7, -24
  sing "Jug", 25, "d3 z2 d A3 z3 | d3 z2 d A2 A d3 | c3 z2 c G3 z3 | d3 z2 d A2 A d3", .7, -24
  sing "Jug", 29, "G3 z2 G d3 z3 | c3 z2 c G2 G c3 | A3 z2 A E3 z3 | A3 z2 A E2 E A3", .7, -24

  sing "Pots",  4, "z9 ?A3", .4, -12
  sing "Pots",  5, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .46, -12
  sing "Pots",  9, "D3 A3 D3 A3 | D3 A2 ?A D3 A3 | D3 A3 D2 D A3 | D3 A2 ?A D3 A2 ?A", .46, -12
  sing "Pots", 13, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .5, -12
  sing "Pots", 17, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .5, -12
  sing "Pots", 22, "z9 ?A3 | z12 | z6 z2 ?A A3", .42, -12
  sing "Pots", 25, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12
  sing "Pots", 29, "D2 ?A A2 D D2 ?A A3 | D2 A A2 ?A D2 D A2 ?A | D2 ?A A2 D D2 ?A A2 A | D2 A A2 D D D A A2 ?A", .52, -12

  sing "Gravel",  5, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .34
  sing "Gravel",  9, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .34
  sing "Gravel", 13, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel", 17, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel", 25, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4
  sing "Gravel", 29, "z3 A3 z3 A3 | z3 A3 z3 A2 ?A | z3 A3 z3 A3 | z3 A3 z3 A2 ?A", .4

  aLeft, aRight band .8
  outs aLeft, aRight
endin
