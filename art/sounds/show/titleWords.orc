;! file=sfx/fe/victoryScreen/Lvl_Clear_Stage_clear_text length=.8 family=show
;! file=sfx/fe/victoryScreen/Lvl_Clear_clear_in length=.8 family=show
; A painted board flies in and hits the wall; the second word lands a fourth higher.
instr Sound
  iHz   = giFile == 1 ? 392 : 523
  aOut  = 1.4 * butterbp(noise:a(1, 0), expseg:k(800, .17, 2400, .1, 900), 900) * linseg:a(0, .15, 1, .04, 0, 1, 0)
  aOut += delay(.8 * strike(iHz, .14, giWood, 4000) + .6 * strike(iHz * 1.5, .11, giWood, 4000) + .4 * thump(380, 190, .09) + 1.2 * burst(3600, 800, .05), .17)
  aOut += .1 * delay(strike(iHz * 4, .4, giGold, 9000), .19)
  out room(paint(aOut * .7, 1.6), .18)
endin
