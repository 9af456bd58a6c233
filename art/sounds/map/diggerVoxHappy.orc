;! file=sfx/fe/outfitRoom/diggerVoxHappy takes=4 length=.8 family=voice
; Before the mirror: ooh, a-ha, mm-hm, ho ho ho. Here nothing speeds him up.
instr Sound
  if giTake == 1 then
    aOut = say(.45, 190, 285, 400, 900, 360, 750)
  elseif giTake == 2 then
    aOut = .8 * say(.13, 150, 165, 640, 1150, 660, 1200) + delay(say(.34, 225, 300, 620, 1250, 720, 1180), .17)
  elseif giTake == 3 then
    aOut = say(.18, 165, 172, 430, 950, 420, 900) + delay(say(.28, 215, 235, 430, 950, 420, 900), .2)
  else
    aOut = say(.14, 190, 200, 470, 850, 450, 800) + .9 * delay(say(.14, 180, 188, 470, 850, 450, 800), .18) + .85 * delay(say(.24, 170, 172, 480, 850, 440, 780), .36)
  endif
  out room(paint(aOut, 1.4), .14)
endin
