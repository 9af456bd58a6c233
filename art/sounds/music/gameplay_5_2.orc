;! file=music/world1/area5/gameplay_5_2 length=96.000000 loop from=7.98 stereo family=music quality=2
; Northern snow, second tune: a fire under the ice. 48 bars of three at 90, D major.
; The lute warms its fingers on slow chords; the ocarina sings as one sings with hands in the pockets.
;   1 lute   5 ocarina   21 marimba and thumb piano sparkle   33 ocarina   45 embers
instr Sound
  tempo 90, 6, 0

  sing "Ocarina",  5, "A A d4 | ^f4 e2 | d2 B2 ^c2 | A6 | G G B4 | d4 B2 | ^c2 B2 ^c2 | e6", .68
  sing "Ocarina", 13, "A A d4 | a4 ^f2 | ^f2 e2 d2 | B6 | g4 e2 | e4 ^c2 | d6 | z6", .74
  sing "Ocarina", 33, "A A d4 | ^f4 e2 | d2 B2 ^c2 | A6 | G G B4 | d4 B2 | ^c2 B2 ^c2 | e6", .72
  sing "Ocarina", 41, "A A d4 | a4 ^f2 | e4 ^c2 | d6", .72

  sing "Lute",  1, "A,2 D2 ^F2 | B,2 ^F4 | B,2 D2 G2 | A,2 E4", .66
  sing "Lute",  5, "A,2 D2 ^F2 | A,2 ^F4 | B,2 D2 G2 | A,2 ^F4", .56
  sing "Lute",  9, "B,2 D2 G2 | B,2 G4 | A,2 ^C2 E2 | A,2 E4", .56
  sing "Lute", 13, "A,2 D2 ^F2 | A,2 ^F4 | A,2 D2 ^F2 | B,2 G4", .58
  sing "Lute", 17, "B,2 E2 G2 | A,2 E4 | A,2 D2 ^F2 | A,2 ^F4", .58
  sing "Lute", 21, "[DG]4 z2 | [DG]4 z2 | [^CE]4 z2 | [^CE]4 z2", .46
  sing "Lute", 25, "[D^F]4 z2 | [D^F]4 z2 | [^CE]4 z2 | [^CE]4 z2", .46
  sing "Lute", 29, "[DG]4 z2 | [DG]4 z2 | [EA]4 z2 | [EA]4 z2", .36
  sing "Lute", 33, "A,2 D2 ^F2 | A,2 ^F4 | B,2 D2 G2 | A,2 ^F4", .56
  sing "Lute", 37, "B,2 D2 G2 | B,2 G4 | A,2 ^C2 E2 | A,2 E4", .56
  sing "Lute", 41, "A,2 D2 ^F2 | A,2 ^F4 | A,2 ^C2 E2 | A,2 ^F4", .56
  sing "Lute", 45, "A,2 D2 ^F2 | B,2 ^F4 | B,2 D2 G2 | A,2 E4", .5

  sing "Thumb", 21, "d'2 b2 g2 | b4 z2 | ^c'2 a2 e2 | a4 z2 | b2 ^f2 d2 | ^f4 z2 | a2 g2 e2 | a6", .72
  sing "Thumb", 29, "b4 z2 | z6 | a4 z2 | z6", .5
  sing "Thumb", 36, "z2 a2 ^f2 | z6 | z6 | z6 | z2 a2 e2 | z6 | z6 | z6 | z2 a2 ^f2 | d4 z2 | z6 | a4 z2", .48

  sing "Marimba", 22, "z2 d2 g2 | z6 | z2 ^c2 e2 | z6 | z2 B2 d2 | z6 | z2 ^c2 e2", .56
  sing "Marimba", 33, "z2 [A,D]2 [D^F]2 | z2 [A,D]2 [A,D] ?[D^F] | z2 [B,D]2 z2 | z2 [D^F]2 [A,D]2", .4
  sing "Marimba", 37, "z2 [B,D]2 [DG]2 | z2 [B,D]2 [B,D] ?[DG] | z2 [A,^C]2 z2 | z2 [^CE]2 [A,^C]2", .4
  sing "Marimba", 41, "z2 [A,D]2 [D^F]2 | z2 [A,D]2 [A,D] ?[D^F] | z2 [A,^C]2 z2 | z2 [D^F]2 [A,D]2", .4

  sing "Jug",  5, "d4 z2 | d3 z A2 | G4 z2 | d3 z A2", .64, -24
  sing "Jug",  9, "G4 z2 | G3 z d2 | A4 z2 | A3 z E2", .64, -24
  sing "Jug", 13, "d4 z2 | d3 z A2 | d4 z2 | G3 z d2", .68, -24
  sing "Jug", 17, "E4 z2 | A3 z E2 | d4 z2 | d3 z A2", .68, -24
  sing "Jug", 21, "G4 z2 | G3 z d2 | A4 z2 | A3 z E2", .66, -24
  sing "Jug", 25, "B4 z2 | B3 z ^F2 | A4 z2 | A3 z E2", .66, -24
  sing "Jug", 29, "D6", .5, -24
  sing "Jug", 33, "d4 z2 | d3 z A2 | G4 z2 | d3 z A2", .7, -24
  sing "Jug", 37, "G4 z2 | G3 z d2 | A4 z2 | A3 z E2", .7, -24
  sing "Jug", 41, "d4 z2 | d3 z A2 | A4 z2 | d3 z A2", .7, -24

  sing "Pots", 13, "D4 ?A2 | z3 A/A/ z2 | D4 A2 | z2 ?A z A2", .38, -12
  sing "Pots", 17, "D4 z2 | z2 A2 A/?A/ z | D3 A z2 | z4 D A", .38, -12
  sing "Pots", 21, "D2 A2 A/A/ z | D2 z A2 A | D2 A2 z2 | D A A2 ?A2", .42, -12
  sing "Pots", 25, "D2 A A/A/ A2 | D4 A2 | D2 A2 A ?A | !D2 z A/A/ A2", .42, -12
  sing "Pots", 33, "D4 A2 | D2 A/A/ z A2 | D4 A/?A/ z | D2 A2 z2", .42, -12
  sing "Pots", 37, "D2 z2 A2 | D3 A/A/ A2 | D2 A2 z A | D2 D A/A/ A2", .42, -12
  sing "Pots", 41, "D2 A z A2 | D4 A/A/ z | D2 ?A2 A2 | D4 z2", .42, -12

  sing "Gravel", 21, "z2 A2 A2 | z2 A2 A ?A | z2 A A A2 | z4 A ?A", .32
  sing "Gravel", 25, "A ?A A2 z2 | z2 A2 A2 | z2 A A z A | z4 A2", .32

  aLeft, aRight band .8
  outs aLeft, aRight
endin
