;! file=music/world1/area1/gameplay_1_2 length=100 loop stereo family=music quality=2
; Old mine, second tune: somebody whistles on the way down. 40 bars, swung, D dorian.
; Each phrase climbs and ends with the call, on a new step each time (A A d, d d f, c c f, d d e).
;   1 the lute   9 thumb piano answers from above   17 ocarina over running marimba
;  25 only echoes   33 the lute again, ocarina far above it
instr Sound
  tempo 96, 8, .2

  sing "Lute",  1, "D2 F2 A A d2 | c3 A E2 G2 | F2 A2 d d f2 | e2 c A G4", .95
  sing "Lute",  5, "F2 A2 c c f2 | e2 d c A4 | G2 B2 d d e2 | A5 z3", 1
  sing "Lute",  9, "[CF]4 z4 | [CE]4 z4 | [DF]4 z2 ?[DF]2 | [CE]4 z4 | [CF]4 z4 | [CE]4 z4 | [B,D]4 z2 [B,D]2 | [DF]4 z4", .5
  sing "Lute", 33, "D2 F2 A A d2 | c3 A E2 G2 | F2 A2 d d f2 | e2 c A G4", .9
  sing "Lute", 37, "F2 A2 c c f2 | e2 d c A4 | G2 B2 d d e2 | A5 z3", .8

  sing "Thumb",  9, "a2 f c f2 a2 | g2 e c e4 | f2 d A d d f2 | e6 z2", .75
  sing "Thumb", 13, "a2 f c f2 g a | g2 e2 c4 | d2 B2 G G d2 | d5 z3", .78
  sing "Thumb", 25, "a2 z6 | z4 e2 z2 | f2 z6 | z4 d2 A2 | a2 z2 c'2 z2 | z4 g2 z2 | d2 z2 g2 z2 | e4 A4", .62
  sing "Thumb", 35, "z8 | z5 g e c | z8 | z5 a e c | z8 | z8", .45

  sing "Ocarina", 12, "z4 e2 c A | z8 | z8 | z8 | z4 f2 e d", .55
  sing "Ocarina", 17, "d4 B2 d2 | f2 e d A4 | d2 g2 f2 d2 | e6 z2", .74
  sing "Ocarina", 21, "f3 g a2 f2 | g3 e c4 | B2 d2 g2 f2 | e4 A4", .78
  sing "Ocarina", 33, "z4 a4 | g2 e5 z | z2 a2 f4 | g6 z2", .55
  sing "Ocarina", 37, "z4 c'4 | a2 e5 z | z2 b2 g4 | e4 A4", .55

  sing "Marimba",  1, "z2 [A,F]2 z [A,F] z2 | z2 [A,E]2 z3 ?[A,E] | z2 [A,F]2 z [A,F] z2 | z2 [G,E]2 z4", .5
  sing "Marimba",  5, "z2 [A,C]2 z [A,C] z2 | z2 [A,E]2 z3 ?[A,C] | z2 [G,D]2 z [B,D] z2 | z2 [A,E]2 z4", .52
  sing "Marimba",  9, "z3 [A,F] z2 [A,F]2 | z3 [G,E] z4 | z3 [A,F] z2 [A,F]2 | z3 [A,E] z2 ?[A,E]2", .46
  sing "Marimba", 13, "z3 [A,F] z2 [A,F]2 | z3 [G,E] z4 | z3 [G,D] z2 [B,D]2 | z3 [A,F] z4", .48
  sing "Marimba", 17, "G, D B, ?D G, D B, D | A, D F ?D A, D F D | G, D B, ?D G, D B, D | A, C E ?C A, C E C", .5
  sing "Marimba", 21, "A, C F ?C A, C F C | G, C E ?C G, C E C | G, B, D ?B, G, B, D B, | A, C E C A,4", .5
  sing "Marimba", 25, "z4 [A,F]4 | z8 | z4 [A,D]4 | z8 | z4 [A,F]4 | z8 | z4 [G,D]4 | z8", .4
  sing "Marimba", 33, "z2 [A,F]2 z [A,F] z2 | z2 [A,E]2 z3 ?[A,E] | z2 [A,F]2 z [A,F] z2 | z2 [G,E]2 z4", .5
  sing "Marimba", 37, "z2 [A,C]2 z4 | z2 [A,E]2 z4 | z2 [G,D]2 z4 | z8", .44

  sing "Jug",  1, "d3 z A2 F2 | A3 z E2 A2 | d3 z d2 A2 | c3 z G2 E2", .74, -24
  sing "Jug",  5, "F3 z c2 F2 | A3 z E2 G2 | G3 z d2 B2 | A4 E2 A2", .74, -24
  sing "Jug",  9, "F3 z c2 F2 | c3 z G2 E2 | d3 z A2 d2 | A3 z E2 A2", .74, -24
  sing "Jug", 13, "F3 z c2 A2 | c3 z G2 c2 | G3 z d2 B2 | d4 z2 A2", .74, -24
  sing "Jug", 17, "G6 z2 | d4 A4 | G6 B2 | A4 E4 | F6 z2 | c4 G4 | G4 d4 | A4 z4", .68, -24
  sing "Jug", 25, "D8 | z8 | D8 | z8 | F8 | z8 | G4 z4 | A4 z2 A2", .55, -24
  sing "Jug", 33, "d3 z A2 F2 | A3 z E2 A2 | d3 z d2 A2 | c3 z G2 E2", .72, -24
  sing "Jug", 37, "F3 z c2 F2 | A3 z E2 G2 | G4 d4 | A4 z2 A2", .64, -24

  sing "Pots",  1, "D4 z2 A2 | D4 z2 ?A2 | D4 z2 A2 | D2 z2 D A ?A2", .46, -12
  sing "Pots",  5, "D3 ?A z2 A2 | D2 z D z2 A2 | D3 ?A z2 A2 | D2 z2 A ?A F D", .5, -12
  sing "Pots",  9, "D3 ?A z2 A2 | D2 z ?A z D A2 | D3 ?A z ?A A2 | D2 z D z2 A2", .52, -12
  sing "Pots", 13, "D3 ?A z2 A2 | D2 z ?A z D A2 | D3 ?A z D A2 | D2 z2 D F A2", .54, -12
  sing "Pots", 17, "D4 A4 | D3 D A4 | D4 A3 ?A | D3 D A2 ?A2 | D4 A4 | D3 D A4 | D4 A3 ?A | D2 z6", .48, -12
  sing "Pots", 28, "z6 ?A ?A | z8 | z8 | z4 z2 ?A D | z4 D F A2", .42, -12
  sing "Pots", 33, "D3 ?A z2 A2 | D2 z ?A z D A2 | D3 ?A z ?A A2 | D2 z D z2 A2", .52, -12
  sing "Pots", 37, "D4 z2 A2 | D4 z2 ?A2 | D4 z4 | z4 ?D D F A", .44, -12

  sing "Gravel",  9, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z A A2 | z2 A2 z ?A A ?A", .48
  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z4", .5
  sing "Gravel", 17, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A | ?A A A ?A z4", .38
  sing "Gravel", 21, "?A A A ?A ?A A A ?A | ?A A A ?A ?A A A2 | ?A A A ?A ?A A A ?A | A2 z6", .38
  sing "Gravel", 33, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z4", .46

  aLeft, aRight band .8
  outs aLeft, aRight
endin
