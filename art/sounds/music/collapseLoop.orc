;! file=music/world1/collapseLoop length=51.2 loop from=6.38 stereo family=foreground quality=2
; Run! The wall comes, in every area alike: D, G, A and C only. 32 bars at 150.
; Pots gallop, the jug will not let go of D, the call is an alarm and each time it comes sooner.
;   1 gallop   5 alarm   13 the lute runs   21 a breath, the wall is near   25 everyone
instr Sound
  tempo 150, 8, 0

  sing "Jug",  1, "d2 d d z d c2 | d2 d d z d A2 | d2 d d z d c2 | d d G G A A c2", .82, -24
  sing "Jug",  5, "d2 d d z d c2 | d2 d d z d A2 | G2 G G z G A2 | A A c c d4", .84, -24
  sing "Jug",  9, "d2 d d z d c2 | d2 d d z d A2 | G2 G G z G A2 | A2 z2 A A c2", .84, -24
  sing "Jug", 13, "G2 G G z G d2 | G2 G G z G A2 | d2 d d z d c2 | d2 d d z d A2", .82, -24
  sing "Jug", 17, "G2 G G z G d2 | A2 A A z A c2 | d2 d d z d A2 | d2 z2 z4", .84, -24
  sing "Jug", 21, "D8 | z8 | D4 z2 D2 | D2 D2 D D D D", .72, -24
  sing "Jug", 25, "d2 d d z d c2 | d2 d d z d A2 | G2 G G z G A2 | A A c c d4", .88, -24
  sing "Jug", 29, "d2 d d z d c2 | d2 d d z d A2 | G G G G A A A A | c c c c d2 A2", .9, -24

  sing "Ocarina",  5, "z8 | z4 A A d2 | z8 | z8 | z4 A A d2 | g2 d6 | z8 | z2 A A d2 z2", .72
  sing "Ocarina", 13, "z4 d4 | c2 A6 | z8 | z2 A A d2 A2 | z4 g4 | a2 c'2 a4 | g2 d6 | z8", .7
  sing "Ocarina", 25, "A A d4 z2 | A A d2 g4 | A A d2 a4 | g2 a2 d'4", .84
  sing "Ocarina", 29, "d' c' a2 g a c'2 | a g d2 c d g2 | d2 g2 a2 c'2 | d'4 z4", .86

  sing "Lute",  3, "z8 | z4 [DA]2 [DA]2", .6
  sing "Lute",  5, "[DA]2 z2 z2 [CG]2 | [DA]2 z6 | [DG]2 z2 z2 [DA]2 | [CA]2 z2 [DA]4", .62
  sing "Lute",  9, "[DA]2 z2 z2 [CG]2 | [DA]2 z6 | [DG]2 z2 z2 [DA]2 | [CA]2 z6", .62
  sing "Lute", 13, "d c A G A c d A | G A c d c A G2 | D G A c d c A G | A2 G2 D4", .82
  sing "Lute", 17, "d c A G A c d g | a g d c A c d2 | d c A G D G A c | d2 z6", .86
  sing "Lute", 25, "[DA]2 [DA] z [DA] z [CG]2 | [DA]2 z [DA] z2 [DA]2 | [DG]2 [DG] z [DG] z [DA]2 | [CA]2 [CA]2 [DA]4", .68
  sing "Lute", 29, "[DA]2 [DA] z [DA] z [CG]2 | [DA]2 z [DA] z2 [DA]2 | [DG]2 [DG]2 [DA]2 [DA]2 | [CG]2 [CG]2 [DA]4", .7

  sing "Marimba",  5, "A, D A, D G, D G, C | A, D A, D A, D A, D | G, D G, D G, D A, D | A, C A, C A, D A, D", .5
  sing "Marimba",  9, "A, D A, D G, D G, C | A, D A, D A, D A, D | G, D G, D G, D A, D | A, C A, C A,4", .5
  sing "Marimba", 13, "z2 [G,D]2 z2 [G,D]2 | z2 [G,D]2 z2 [A,D]2 | z2 [A,D]2 z2 [G,C]2 | z2 [A,D]2 z2 [A,D]2", .5
  sing "Marimba", 17, "z2 [G,D]2 z2 [G,D]2 | z2 [A,C]2 z2 [A,C]2 | z2 [A,D]2 z2 [A,D]2 | [A,D]2 z6", .52
  sing "Marimba", 21, "A,4 z4 | z4 ?A,4 | A,2 z2 A,2 z2 | A, A, A, A, C C D D", .46
  sing "Marimba", 25, "A, D A D G, D G C | A, D A D A, D A D | G, D G D G, D A D | A, C A C A, D A D", .56
  sing "Marimba", 29, "A, D A D G, D G C | A, D A D A, D A D | G, D G D A, D A D | C G c G D A d2", .58

  sing "Pots",  1, "!D2 D A D2 A D | D2 D A D2 A2 | !D2 D A D2 A D | D A D A F A !A2", .66, -12
  sing "Pots",  5, "!D2 D A D2 A D | D2 D A D2 A ?A | !D2 D A D2 A D | D2 D A F F !A2", .7, -12
  sing "Pots",  9, "!D2 D A D2 A D | D2 D A D2 A ?A | !D2 D A D2 A D | D2 z2 F A !A2", .7, -12
  sing "Pots", 13, "!D2 A2 D D A2 | D2 A2 D D A ?A | !D2 A2 D D A2 | D2 A D D A F A", .68, -12
  sing "Pots", 17, "!D2 A2 D D A2 | D2 A2 D D A ?A | !D2 A2 D D A2 | !D2 z6", .7, -12
  sing "Pots", 21, "z8 | !D4 z4 | D4 D4 | D2 D2 D D F A", .6, -12
  sing "Pots", 25, "!D2 D A D2 A D | D2 D A D A A2 | !D2 D A D2 A D | D2 D A F F !A2", .76, -12
  sing "Pots", 29, "!D2 D A D2 A D | D2 D A D A A2 | !D D A A D D A A | !D2 !D2 !D A F A", .78, -12

  sing "Gravel",  5, "?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A A !A2 !A2", .44
  sing "Gravel",  9, "?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A2 z4", .44
  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z A A2 | z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | A2 z6", .5
  sing "Gravel", 25, "?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A A ?A A !A A | ?A A !A A !A2 !A2", .5
  sing "Gravel", 29, "?A A !A A ?A A !A A | ?A A !A A ?A A !A A | A A !A A A A !A A | !A2 !A2 !A A A A", .52

  aLeft, aRight band .7
  outs aLeft, aRight
endin
