;! file=sfx/gameplay/Death_Burn length=1 family=voice
; Hot! Hot, hot: three hops, each higher, over a hiss of steam.
instr Sound
  aOut  = say(.17, 210, 270, 520, 1300, 600, 1150) + delay(say(.17, 235, 300, 540, 1300, 620, 1200), .21) + delay(say(.38, 260, 350, 560, 1250, 420, 900), .42)
  aHiss = butterbp(noise:a(1, 0), 3600, 2200) * transeg:a(0, .01, 0, 1, .9, -4, 0)
  out room(paint(aOut, 1.4), .14) + .12 * aHiss + .1 * crumbs(16, .8, 1400, 3800)
endin
