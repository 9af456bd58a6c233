;! file=music/world1/area5/gameplay_5_3 length=96.000000 loop from=7.98 stereo family=music quality=2
; Northern snow, third tune: a music box somebody left in the drift. 48 bars of three at 90, D major.
; Thumb piano and marimba turn against each other; halfway it nearly runs down, then the call winds it up.
;   1 it starts   5 the tune   21 ocarina   29 it runs down   33 wound up   45 click
instr Sound
  tempo 90, 6, 0

  sing "Ocarina", 21, "b4 a2 | g4 d2 | a4 ^f2 | ^f4 d2 | g4 e2 | e4 B2 | ^c4 e2 | ^f4 e2", .64
  sing "Ocarina", 34, "z4 A2 | d6 | ^c6 | z6 | d4 g2 | e4 ^c2 | d6 | ^f6 | e6 | d6", .5

  sing "Lute", 21, "B,2 D2 G2 | B,2 G4 | A,2 D2 ^F2 | A,2 ^F4", .5
  sing "Lute", 25, "B,2 E2 G2 | B,2 G4 | A,2 ^C2 E2 | A,2 E4", .5
  sing "Lute", 33, "z2 [D^F]2 [D^F]2 | z2 [EG]2 z2 | z2 [D^F]2 [D^F]2 | z2 [^CE]2 z2", .44
  sing "Lute", 37, "z2 [D^F]2 [D^F]2 | z2 [DG]2 z2 | z2 [^CE]2 [^CE]2 | z2 [D^F]2 z2", .44
  sing "Lute", 41, "z2 [D^F]2 [D^F]2 | z2 [^CE]2 z2 | z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2", .42

  sing "Thumb",  5, "^f2 a2 ^f2 | g4 e2 | ^f2 d2 ^f2 | e4 z2 | ^f2 a2 d'2 | b4 g2 | a2 g2 e2 | ^f4 z2", .8
  sing "Thumb", 13, "^f2 a2 ^f2 | g4 e2 | ^f2 d2 ^f2 | b4 z2 | a2 ^f2 d2 | g2 e2 ^c2 | A A d4 | z6", .82
  sing "Thumb", 22, "z2 b2 d'2 | z6 | z2 a2 d'2 | z6 | z2 g2 b2", .46
  sing "Thumb", 29, "^f2 z2 a2 | z4 g2 | z4 e2 | z2 a a z2", .6
  sing "Thumb", 33, "^f2 a2 ^f2 | g4 e2 | ^f2 d2 ^f2 | e4 z2 | ^f2 a2 d'2 | b4 g2 | a2 g2 e2 | ^f4 z2", .8
  sing "Thumb", 41, "a2 ^f2 d2 | g2 e2 ^c2 | A A d4 | z6 | ^f2 z4 | e2 z4 | ^c2 z4 | A2 z4", .74

  sing "Marimba",  1, "A, D ^F D ?^F D | A, ^C E ?^C E2 | A, D ^F D ?^F D | A, ^C E ?^C E2", .54
  sing "Marimba",  5, "A, D ^F D ?^F D | B, E G ?E G2 | A, D ^F D ?^F D | A, ^C E ?^C E2", .46
  sing "Marimba",  9, "A, D ^F D ?^F D | B, D G ?D G2 | A, ^C E ^C ?E ^C | A, D ^F ?D ^F2", .46
  sing "Marimba", 13, "A, D ^F D ?^F D | B, E G ?E G2 | A, D ^F D ?^F D | B, D G ?D G2", .48
  sing "Marimba", 17, "A, D ^F D ?^F D | A, ^C E ?^C E2 | A, D ^F D ?^F D | A, D ^F ?D ^F2", .48
  sing "Marimba", 21, "z2 [B,D]2 [DG]2 | z2 [B,D]2 [B,D] ?[DG] | z2 [A,D]2 z2 | z2 [D^F]2 [A,D]2", .4
  sing "Marimba", 25, "z2 [B,E]2 [EG]2 | z2 [B,E]2 [B,E] ?[EG] | z2 [A,^C]2 z2 | z2 [^CE]2 [A,^C]2", .4
  sing "Marimba", 33, "A, D ^F D ?^F D | B, E G ?E G2 | A, D ^F D ?^F D | A, ^C E ?^C E2", .5
  sing "Marimba", 37, "A, D ^F D ?^F D | B, D G ?D G2 | A, ^C E ^C ?E ^C | A, D ^F ?D ^F2", .5
  sing "Marimba", 41, "A, D ^F D ?^F D | A, ^C E ?^C E2 | A, D ^F D ?^F D | A, D ^F ?D ^F2", .48

  sing "Jug",  5, "d4 z2 | E3 z B2 | d4 z2 | A3 z E2", .66, -24
  sing "Jug",  9, "d4 z2 | G3 z d2 | A4 z2 | d3 z A2", .66, -24
  sing "Jug", 13, "d4 z2 | E3 z B2 | d4 z2 | G3 z d2", .7, -24
  sing "Jug", 17, "d4 z2 | A3 z E2 | d4 z2 | d3 z A2", .7, -24
  sing "Jug", 21, "G4 z2 | G3 z d2 | d4 z2 | d3 z A2", .66, -24
  sing "Jug", 25, "E4 z2 | E3 z B2 | A4 z2 | A3 z E2", .66, -24
  sing "Jug", 33, "d4 z2 | E3 z B2 | d4 z2 | A3 z E2", .72, -24
  sing "Jug", 37, "d4 z2 | G3 z d2 | A4 z2 | d3 z A2", .72, -24
  sing "Jug", 41, "d4 z2 | A3 z E2 | d4 z2 | d3 z A2", .7, -24

  sing "Pots", 13, "D A z A z A | D A A z A z | D A z A A2 | D2 A z A A", .4, -12
  sing "Pots", 17, "D A z A A z | D z A A z A | D A z ?A A2 | !D2 A2 z2", .4, -12
  sing "Pots", 21, "D2 z2 A2 | z2 A2 z A | D2 z ?A A2 | z2 A A z2", .4, -12
  sing "Pots", 25, "D2 z A z2 | z2 A2 z2 | D3 ?A z2 | z4 A2", .4, -12
  sing "Pots", 33, "!D A z A z A | D A A A z A | D z A A A z | D A D A A2", .46, -12
  sing "Pots", 37, "D A A z A A | D A z A D A | D z A A2 ?A | !D2 A A A2", .46, -12
  sing "Pots", 41, "D A z A z2 | D z A z A2 | D2 z2 ?A2 | D4 z2", .44, -12
  sing "Pots", 48, "z4 ?A2", .36, -12

  sing "Gravel", 21, "z2 A2 A2 | z2 A2 A ?A | z2 A A A2 | z4 A ?A", .3
  sing "Gravel", 25, "z2 A2 z2 | z2 A2 A2 | z4 A ?A | z4 A2", .3

  aLeft, aRight band .8
  outs aLeft, aRight
endin
