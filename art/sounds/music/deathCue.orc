;! file=music/deathCue length=6 stereo tail=2 family=jingle quality=4
; The call turns downward, loses heart, and a pot has the last word.
instr Sound
  tempo 100, 8, .1
  sing "Ocarina", 1, "d' d' a3 g e2 | c2 d6 | z8", 1
  sing "Marimba", 1, "d d A3 G E2 | C2 [A,F]6 | z8", .7
  sing "Lute", 1, "z2 [DF]4 [CE]2 | z2 ![A,D]6 | z8", .7
  sing "Jug", 1, "d2 A4 G2 | E2 !D6 | z8", .55, -24
  sing "Thumb", 2, "z2 a f d4 | z8", .7
  sing "Pots", 1, "D2 D2 z2 A2 | A2 D4 z2 | z A z2 !D4", .5, -12
  sing "Gravel", 1, "A2 A2 z2 A2 | z8 | z8", .5
  aLeft, aRight band .9
  outs aLeft, aRight
endin
