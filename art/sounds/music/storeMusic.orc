;! file=music/storeMusic length=68.571429 loop from=8.551 stereo family=foreground quality=2
; The outfit shop: the tailor hums with pins between his lips. 32 bars at 112, D major, on tiptoe.
; The call is the shop's bell (A A d) and he answers it every time.
;   1 tiptoe   5 marimba   13 the customer turns before the mirror   21 tailor and customer   29 the bell
instr Sound
  tempo 112, 8, .16

  sing "Marimba",  1, "D2 z2 A,2 z2 | D2 z2 A,2 z2 | G,2 z2 D2 z2 | A,2 z2 D2 E2", .6
  sing "Marimba",  5, "d z ^f z a ^f d z | e z ^c z A4 | B z d z g d B z | a z ^f z d4", .85
  sing "Marimba",  9, "d z ^f z a ^f d z | e z ^c z A2 ^c2 | d z B z G B ^c e | d2 z2 D4", .88
  sing "Marimba", 13, "z2 [G,E]2 z2 [G,E]2 | z2 [G,D]2 z2 [G,D]2 | z2 [A,D]2 z2 [A,D]2 | z2 [A,E]2 z4", .5
  sing "Marimba", 17, "z2 [G,E]2 z2 [G,E]2 | z2 [G,D]2 z2 [G,D]2 | z2 [A,E]2 z2 [A,E]2 | z2 [A,E]2 z2 ^C E", .5
  sing "Marimba", 21, "d z ^f z a ^f d z | e z ^c z A4 | B z d z g d B z | a z ^f z d4", .82
  sing "Marimba", 25, "d z ^f z a ^f d z | e z ^c z A2 ^c2 | d z B z G B ^c e | d2 z2 D4", .84
  sing "Marimba", 29, "D2 z2 A,2 z2 | D2 z2 A,2 z2 | G,2 z2 D2 z2 | A,2 z2 z4", .5

  sing "Thumb",  3, "z8 | z2 a a d'2 z2", .5
  sing "Thumb",  6, "z4 z2 a e | z8 | z4 z2 a ^f | z8 | z8 | z8 | z4 a ^f d2", .56
  sing "Thumb", 13, "g3 e c2 e2 | b3 g d4 | a3 ^f d2 ^f2 | e4 z a a2", .74
  sing "Thumb", 17, "g3 e c2 e2 | b3 g d2 g2 | a2 e2 ^c2 e2 | a4 z4", .78
  sing "Thumb", 28, "z4 z a a2 | d'4 z4 | z8 | z4 b2 g2 | a4 z4", .5

  sing "Ocarina", 12, "z4 z2 A A | d4 z4", .5
  sing "Ocarina", 14, "z4 z2 d2 | z8 | z4 z2 ^c2 | z8 | z4 z2 d2 | e2 ^c2 A4 | z6 A A", .5
  sing "Ocarina", 21, "d4 ^f4 | e4 ^c2 A2 | B4 d4 | ^f4 z2 A A | d4 ^f4 | e4 a2 g2 | g2 d2 B2 ^c2 | d6 z2", .6

  sing "Lute",  5, "z2 [D^F]2 z2 [D^F]2 | z2 [^CE]2 z2 [^CE]2 | z2 [B,G]2 z2 [B,G]2 | z2 [D^F]2 z2 [D^F]2", .5
  sing "Lute",  9, "z2 [D^F]2 z2 [D^F]2 | z2 [^CE]2 z2 [^CE]2 | z2 [B,G]2 z2 [^CG]2 | [D^F]4 z4", .5
  sing "Lute", 21, "z2 [D^F]2 z2 [D^F]2 | z2 [^CE]2 z2 [^CE]2 | z2 [B,G]2 z2 [B,G]2 | z2 [D^F]2 z2 [D^F]2", .52
  sing "Lute", 25, "z2 [D^F]2 z2 [D^F]2 | z2 [^CE]2 z2 [^CE]2 | z2 [B,G]2 z2 [^CG]2 | [D^F]4 z4", .54

  sing "Jug",  1, "d2 z6 | d2 z6 | G2 z6 | A2 z6", .6, -24
  sing "Jug",  5, "d2 z2 A2 z2 | A2 z2 E2 z2 | G2 z2 d2 z2 | d2 z2 A2 z2", .74, -24
  sing "Jug",  9, "d2 z2 A2 z2 | A2 z2 E2 z2 | G2 z2 A2 z2 | d2 A2 d2 z2", .76, -24
  sing "Jug", 13, "c4 G4 | G4 d4 | d4 A4 | A4 E4 | c4 G4 | G4 d4 | A4 E4 | A2 z2 z4", .68, -24
  sing "Jug", 21, "d2 z2 A2 z2 | A2 z2 E2 z2 | G2 z2 d2 z2 | d2 z2 A2 z2", .76, -24
  sing "Jug", 25, "d2 z2 A2 z2 | A2 z2 E2 z2 | G2 z2 A2 z2 | d2 A2 d2 z2", .78, -24
  sing "Jug", 29, "d2 z6 | d2 z6 | G2 z6 | A2 z6", .56, -24

  sing "Pots",  2, "z2 ?A2 z2 A2 | z8 | z2 ?A2 z2 A ?A", .4, -12
  sing "Pots",  5, "D2 A2 D2 A ?A | D2 A2 D A A2 | D2 A2 D2 A ?A | D2 A2 D ?D A2", .46, -12
  sing "Pots",  9, "D2 A2 D A A2 | D2 A D z A2 A | D2 A2 D2 A A | D2 A2 D F A2", .48, -12
  sing "Pots", 13, "z4 z2 A2 | z4 z A A2 | z4 z2 A2 | z4 ?A D A2 | z2 ?A2 z2 A2 | z4 z2 A2 | z4 A2 A2 | D2 D F A2 z2", .42, -12
  sing "Pots", 21, "D2 A2 D D A ?A | D2 A2 z D A2 | D2 A A D2 A2 | D2 A2 D ?D A2", .5, -12
  sing "Pots", 25, "D2 A2 D F A ?A | D D A2 D A A2 | D2 A2 D2 F A | D2 A2 D F A2", .52, -12

  sing "Gravel",  9, "z A z A z A z A | z A z A z A A2 | z A z A z A z A | z A z A z4", .4
  sing "Gravel", 13, "A2 z2 A2 z2 | A2 z2 A2 z2 | A2 z2 A2 z2 | A2 z6 | A2 z2 A2 z2 | A2 z2 A2 z2 | A2 z2 A2 z2 | z8", .34
  sing "Gravel", 21, "z A z A z A z A | z A z A z A A2 | z A A2 z A z A | z A z A A A A2", .42
  sing "Gravel", 25, "z A z A z A z A | z A z A z A A2 | z A z A z A z A | z A z A z4", .44

  aLeft, aRight band .7
  outs aLeft, aRight
endin
