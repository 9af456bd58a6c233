;! file=music/world1/polaroidLoop length=92.307692 loop from=9.211 stereo family=foreground quality=2
; The map, where players are at home: morning at the camp above the mine. 40 bars at 104, D major, the flat
; seventh looks in. The call opens the tune and closes it.
;   1 kettle and lute   5 ocarina   13 marimba and thumb piano chat   21 the lute thinks of far-off areas
;  29 ocarina, everybody   37 the kettle again
instr Sound
  tempo 104, 8, .12

  sing "Ocarina",  5, "A A d3 e ^f2 | g2 ^f e d4 | B2 d3 e ^f2 | e5 z3", .74
  sing "Ocarina",  9, "A A d3 e ^f2 | a3 g ^f2 d2 | g2 ^f e d2 ^c2 | d6 z2", .78
  sing "Ocarina", 16, "z4 z ^f a2 | z8 | z8 | z8 | z4 ^f2 e2", .5
  sing "Ocarina", 24, "z4 c4 | z8 | z8 | z2 c2 d2 e2 | ^f2 e2 A A z2", .5
  sing "Ocarina", 29, "d4 z e ^f2 | g2 ^f e d4 | B2 d3 e ^f2 | e5 z A A", .8
  sing "Ocarina", 33, "d4 z e ^f2 | a3 b a2 ^f2 | g2 ^f e A A ^c2 | d6 z2", .86

  sing "Lute",  1, "D2 A2 d2 A2 | D2 A2 ^c2 A2 | C2 G2 c2 G2 | G,2 D2 B2 G2", .7
  sing "Lute",  5, "[D^F]2 z [D^F] [DA]2 z2 | [DG]2 z [DG] [DB]2 z2 | [DG]2 z [DG] [D^F]2 z2 | [^CE]2 z [^CE] [EA]2 z2", .52
  sing "Lute",  9, "[D^F]2 z [D^F] [DA]2 z2 | [D^F]2 z [D^F] [DA]2 z2 | [DG]2 z [DG] [DE]2 [^CG]2 | [D^F]2 z [DA] [D^F]4", .54
  sing "Lute", 13, "z2 [D^F]2 z2 [D^F]2 | z2 [DG]2 z2 [DG]2 | z2 [D^F]2 z2 [D^F]2 | z2 [EA]2 z4", .44
  sing "Lute", 21, "c3 B A2 G2 | E2 G4 z2 | d3 c B2 G2 | A6 z2 | c3 d e2 c2 | B2 G4 z2 | A2 G2 ^F2 E2 | D4 z4", .86
  sing "Lute", 29, "[D^F]2 z [D^F] [DA]2 z2 | [DG]2 z [DG] [DB]2 z2 | [DG]2 z [DG] [D^F]2 z2 | [^CE]2 z [^CE] [EA]2 z2", .56
  sing "Lute", 33, "[D^F]2 z [D^F] [DA]2 z2 | [D^F]2 z [D^F] [DA]2 z2 | [DG]2 z [DG] [^CE]2 [EG]2 | [D^F]2 z [DA] [D^F]4", .58
  sing "Lute", 37, "D2 A2 d2 A2 | D2 A2 ^c2 A2 | C2 G2 c2 G2 | G,2 D2 A4", .62

  sing "Marimba", 13, "^F A d A ^f2 d2 | G B d B g2 d2 | ^F A d A ^f2 e2 | ^c2 A2 E4", .7
  sing "Marimba", 17, "^F A d A ^f2 d2 | G B d B g2 b2 | a ^f e d ^c2 e2 | d2 A2 ^F4", .72
  sing "Marimba", 21, "z2 [G,E]2 z4 | z2 [G,E]2 z4 | z2 [G,D]2 z4 | z2 [A,E]2 z4 | z2 [G,E]2 z4 | z2 [G,D]2 z4 | z2 [A,E]2 z4 | z8", .46
  sing "Marimba", 29, "A,2 D ^F z D ^F2 | B,2 D G z D G2 | B,2 D G z D ^F2 | ^C2 E A z E A2", .5
  sing "Marimba", 33, "A,2 D ^F z D ^F2 | A,2 D ^F z D A2 | B,2 D G ^C2 E2 | A,2 D ^F A4", .52

  sing "Thumb",  3, "z4 z2 e g | z4 z2 d b", .46
  sing "Thumb",  8, "z4 z a e ^c | z8 | z8 | z8 | z4 z a ^f d", .5
  sing "Thumb", 14, "z6 b d' | z8 | z4 a2 e2 | z8 | z6 b d' | z8 | z4 a ^f d A", .6
  sing "Thumb", 21, "z4 g e c2 | z8 | z4 b g d2 | z4 z2 a e | z4 g e c2 | z4 d g b2 | z8 | z4 ^f d A2", .5
  sing "Thumb", 32, "z2 a2 e2 z2 | z8 | z8 | z8 | z2 ^f a d' a ^f2", .55
  sing "Thumb", 37, "z8 | z4 z2 e a | z8 | z4 d2 z2", .44

  sing "Jug",  1, "d4 A4 | d4 A4 | c4 G4 | G4 B4", .6, -24
  sing "Jug",  5, "d3 d A2 d2 | G3 G d2 B2 | G3 G A2 B2 | A3 A E2 A2", .74, -24
  sing "Jug",  9, "d3 d A2 d2 | d3 d A2 ^F2 | G3 G A2 A2 | d3 d A2 z2", .76, -24
  sing "Jug", 13, "d4 A4 | G4 d4 | d4 A4 | A4 E2 G2 | d4 A4 | G4 d4 | A4 E2 A2 | d4 z2 d2", .7, -24
  sing "Jug", 21, "c4 G4 | c4 G4 | G4 d4 | A4 E4 | c4 G4 | G4 d4 | A4 E4 | d4 z4", .64, -24
  sing "Jug", 29, "d3 d A2 d2 | G3 G d2 B2 | G3 G A2 B2 | A3 A E2 A2", .78, -24
  sing "Jug", 33, "d3 d A2 d2 | d3 d A2 ^F2 | G3 G A2 A2 | d3 d A2 d2", .8, -24
  sing "Jug", 37, "d4 A4 | d4 A4 | c4 G4 | G4 A4", .58, -24

  sing "Pots",  3, "z4 z2 ?A2 | z4 ?A D A2", .4, -12
  sing "Pots",  5, "D2 z D A2 D ?A | D2 z D A2 z2 | D2 z D A2 D ?A | D2 z D A ?A D2", .5, -12
  sing "Pots",  9, "D2 z D A2 D ?A | D2 z D A2 z ?A | D2 z D A2 D A | D2 z2 D F A2", .53, -12
  sing "Pots", 13, "D2 z2 A2 z2 | D2 z D A2 z2 | D2 z2 A z A2 | D2 z ?D A2 ?A D | D3 z A2 z A | D2 z D A2 z2 | D2 z2 A2 ?A2 | D2 D F A2 z2", .5, -12
  sing "Pots", 24, "z4 A4 | z8 | z8 | z4 A2 ?A2 | D2 D2 D F A2", .42, -12
  sing "Pots", 29, "D2 z D A2 A ?A | D2 D z A2 z D | D2 z D A2 D ?A | D2 z D A ?A D2", .56, -12
  sing "Pots", 33, "D2 z D A2 D D | D2 A D A2 z A | D2 z D A D A2 | D2 z2 D F A2", .6, -12

  sing "Gravel",  9, "?A A !A ?A ?A A !A A | ?A A !A ?A ?A A !A2 | ?A A !A ?A ?A A !A A | ?A A !A ?A z4", .38
  sing "Gravel", 13, "z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z4 | z2 A2 z2 A2 | z2 A2 z2 A ?A | z2 A2 z2 A2 | z2 A2 z4", .42
  sing "Gravel", 29, "?A A !A ?A ?A A !A A | ?A A !A ?A ?A A !A2 | ?A A !A ?A ?A A !A A | ?A A !A ?A A A !A2", .42
  sing "Gravel", 33, "?A A !A ?A ?A A !A A | ?A A !A ?A ?A A !A2 | ?A A !A ?A ?A A !A A | !A2 z2 A4", .44

  aLeft, aRight band .75
  outs aLeft, aRight
endin
