;! file=music/world1/area5/gameplay_5_1 length=96.000000 loop from=7.313 stereo family=music quality=2
; Northern snow, first tune: skating to work. 48 bars of three at 90, D major.
; The thumb piano glides and turns; the call pushes off (A A | d).
;   1 ice   5 thumb piano   21 ocarina, breath in the cold   29 flakes   33 thumb piano   45 waits on A
instr Sound
  tempo 90, 6, 0

  sing "Ocarina", 21, "^f4 e2 | d4 B2 | d4 ^f2 | e6 | g4 e2 | e4 ^c2 | d2 e2 ^f2 | e6", .66
  sing "Ocarina", 33, "z6 | ^f6 | d6 | z6 | g6 | d6 | B4 ^c2 | e6 | z6 | ^f6 | e4 ^c2 | d6 | z2 A A d2 | z6 | z2 A A e2", .5

  sing "Lute",  5, "z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2 | z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2", .48
  sing "Lute",  9, "z2 [DG]2 [DG]2 | z2 [D^F]2 z2 | z2 [^CE]2 [^CE]2 | z2 [^CE]2 z2", .48
  sing "Lute", 13, "z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2 | z2 [^CE]2 [^CE]2 | z2 [D^F]2 z2", .5
  sing "Lute", 17, "z2 [D^F]2 [D^F]2 | z2 [CE]2 z2 | z2 [^CE]2 [^CE]2 | z2 [D^F]2 z2", .5
  sing "Lute", 21, "[D^F]4 z2 | [DG]4 z2 | [DG]4 z2 | [^CE]4 z2", .44
  sing "Lute", 25, "[EG]4 z2 | [^CE]4 z2 | [D^F]4 z2 | [^CE]4 z2", .44
  sing "Lute", 33, "z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2 | z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2", .48
  sing "Lute", 37, "z2 [DG]2 [DG]2 | z2 [D^F]2 z2 | z2 [^CE]2 [^CE]2 | z2 [^CE]2 z2", .48
  sing "Lute", 41, "z2 [D^F]2 [D^F]2 | z2 [D^F]2 z2 | z2 [^CE]2 [^CE]2 | z2 [D^F]2 z2", .46

  sing "Thumb",  4, "z4 a a", .7
  sing "Thumb",  5, "d'4 ^c' b | a4 ^f g | a2 b2 a2 | ^f4 a a | b4 a g | ^f4 e ^f | g2 ^f2 e2 | a4 a a", .8
  sing "Thumb", 13, "d'4 ^c' b | a4 ^f g | a2 b2 ^c'2 | d'4 b2 | a4 g ^f | e4 ^f g | ^f2 e2 ^c2 | d6", .82
  sing "Thumb", 23, "z2 b2 d'2 | z6 | z6 | z2 a2 e2 | z6 | z6", .46
  sing "Thumb", 29, "d'2 z4 | z4 a2 | b2 z4 | z4 a a", .56
  sing "Thumb", 33, "d'4 ^c' b | a4 ^f g | a2 b2 a2 | ^f4 a a | b4 a g | ^f4 e ^f | g2 ^f2 e2 | a4 a a", .78
  sing "Thumb", 41, "d'4 ^c' b | a4 ^f g | ^f2 e2 ^c2 | d6 | z6 | d2 z4 | z6 | A4 z2", .76

  sing "Marimba",  1, "A, D ^F D ?^F D | A, D ^F ?D ^F2 | B, D G D ?G D | A, ^C E ?^C E2", .5
  sing "Marimba", 21, "z2 [B,D]2 [D^F]2 | z2 [B,D]2 [B,D] ?[DG] | z2 [B,D]2 z2 | z2 [^CE]2 [A,^C]2", .44
  sing "Marimba", 25, "z2 [B,E]2 [EG]2 | z2 [A,^C]2 [A,^C] ?[^CE] | z2 [B,D]2 z2 | z2 [^CE]2 [A,^C]2", .44
  sing "Marimba", 29, "z2 [A,D]4 | z6 | z2 [DG]4", .4
  sing "Marimba", 33, "A, D ^F D ?^F D | A, D ^F ?D ^F2 | A, D ^F D ?^F D | B, D ^F ?D ^F2", .4
  sing "Marimba", 37, "B, D G D ?G D | A, D ^F ?D ^F2 | A, ^C E ^C ?E ^C | A, ^C E ?^C E2", .4
  sing "Marimba", 41, "A, D ^F D ?^F D | A, D ^F ?D ^F2 | A, ^C E ^C ?E ^C | A, D ^F ?D ^F2", .4

  sing "Jug",  3, "G4 z2 | A3 z E2", .56, -24
  sing "Jug",  5, "d4 z2 | d3 z A2 | d4 z2 | B3 z ^F2", .7, -24
  sing "Jug",  9, "G4 z2 | d3 z A2 | A4 z2 | A3 z E2", .7, -24
  sing "Jug", 13, "d4 z2 | d3 z A2 | A4 z2 | B3 z ^F2", .72, -24
  sing "Jug", 17, "d4 z2 | c3 z G2 | A4 z2 | d3 z A2", .72, -24
  sing "Jug", 21, "B4 z2 | G3 z d2 | G4 z2 | A3 z E2", .64, -24
  sing "Jug", 25, "E4 z2 | A3 z E2 | B4 z2 | A3 z E2", .64, -24
  sing "Jug", 29, "D6", .5, -24
  sing "Jug", 33, "d4 z2 | d3 z A2 | d4 z2 | B3 z ^F2", .72, -24
  sing "Jug", 37, "G4 z2 | d3 z A2 | A4 z2 | A3 z E2", .72, -24
  sing "Jug", 41, "d4 z2 | d3 z A2 | A4 z2 | d3 z A2", .7, -24
  sing "Jug", 45, "D6", .52, -24

  sing "Pots",  5, "D3 A z2 | D2 A2 z2 | D3 A ?A2 | D2 z A A2", .42, -12
  sing "Pots",  9, "D3 A2 z | D2 A A z A | D3 D A2 | !D2 A2 A ?A", .42, -12
  sing "Pots", 13, "D3 A z A | D2 z A A2 | D2 A A2 z | D2 A2 D A", .44, -12
  sing "Pots", 17, "D3 A A2 | D D A2 z2 | D3 ?A z A | !D2 z2 A A", .44, -12
  sing "Pots", 21, "D4 ?A2 | z4 A2 | D6 | z2 A2 ?A2", .4, -12
  sing "Pots", 25, "D4 z A | z2 ?A2 A2 | D4 A2 | z3 D A A", .4, -12
  sing "Pots", 33, "!D3 A z A | D2 A2 A z | D3 A A A | D2 z A2 A", .46, -12
  sing "Pots", 37, "D3 D A2 | D2 A ?A A2 | D2 A2 z A | !D2 A A2 A", .46, -12
  sing "Pots", 41, "D3 A z2 | D2 A2 ?A2 | D4 A2 | D2 z4", .44, -12
  sing "Pots", 48, "z4 ?A2", .38, -12

  sing "Gravel", 13, "z2 A2 A2 | z2 A2 A ?A | z2 A A A2 | z4 A ?A", .32
  sing "Gravel", 17, "z2 A A2 A | z2 A2 z2 | A ?A A A2 z | z2 A2 z2", .32
  sing "Gravel", 41, "z2 A2 A ?A | z2 A2 A2 | z2 A A2 z | z4 A2", .32

  aLeft, aRight band .8
  outs aLeft, aRight
endin
