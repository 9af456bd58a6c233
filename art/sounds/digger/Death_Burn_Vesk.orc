;! file=sfx/gameplay/Death_Burn_Vesk length=1.05 family=voice
; One long yelp that runs away upstairs, and the sizzle it leaves behind.
instr Sound
  aOut  = say(.14, 180, 240, 480, 1200, 560, 1250) + delay(say(.62, 250, 390, 640, 1350, 380, 800), .15)
  aHiss = butterbp(noise:a(1, 0), 3000, 2000) * transeg:a(0, .2, 2, 1, .75, -4, 0)
  out room(paint(aOut, 1.4), .14) + .14 * aHiss + .1 * delay(crumbs(14, .6, 1400, 3800), .3)
endin
