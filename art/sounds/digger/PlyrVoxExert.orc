;! file=sfx/gameplay/digger/PlyrVoxExert takes=3 length=.5 family=voice
;! file=sfx/gameplay/digger/PlyrVoxExertRadio takes=3 length=.5 family=voice
; Effort: hup, mm-puh, oof. It begins in the belly, falls, and the rest of the breath goes through the moustache.
instr Sound
  iPuff = giTake == 1 ? .13 : (giTake == 2 ? .27 : .2)
  if giTake == 1 then
    aOut = say(.17, 205, 160, 600, 1100, 420, 850, 0)
  elseif giTake == 2 then
    aOut = .8 * say(.14, 148, 172, 320, 950, 340, 1000, 1) + delay(say(.22, 196, 124, 620, 1150, 440, 900, 0), .125)
  else
    aOut = say(.26, 226, 118, 660, 1100, 330, 720, 0)
  endif
  aPuff = delay(butterbp(noise:a(1, .1), 1050, 700) * linseg:a(0, .02, 1, .1, 0, 1, 0), iPuff)
  if giFile == 2 then
    aOut = paint(butterhp(butterlp(aOut, 1600), 600) * 3, 4) * .5  ; the astronaut, through his radio
  endif
  out room(paint(aOut + .3 * aPuff, 1.3), .12)
endin
