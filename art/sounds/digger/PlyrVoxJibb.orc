;! file=sfx/gameplay/digger/PlyrVoxJibb takes=4 length=.8 family=voice
;! file=sfx/gameplay/digger/PlyrVoxJibbRadio takes=4 length=.8 family=voice
; The digger talks to himself behind the moustache: mutter, question, grumble, a tune half remembered.
instr Sound
  if giTake == 1 then
    aOut = say(.13, 140, 150, 420, 900, 480, 1100) + .9 * delay(say(.12, 152, 138, 520, 1250, 430, 1000), .14) + .8 * delay(say(.2, 135, 118, 440, 880, 400, 800), .28)
  elseif giTake == 2 then
    aOut = say(.15, 130, 140, 480, 1000, 560, 1150) + delay(say(.3, 150, 215, 520, 1100, 430, 1350), .17)
  elseif giTake == 3 then
    aOut = say(.22, 150, 128, 520, 950, 420, 800) + .85 * delay(say(.28, 126, 108, 430, 780, 400, 760), .24)
  else
    aOut = say(.15, 147, 147, 440, 820, 440, 820) + delay(say(.15, 147, 147, 480, 900, 450, 850), .17) + delay(say(.32, 196, 194, 500, 950, 430, 820), .34)
  endif
  if giFile == 2 then
    aOut = paint(butterhp(butterlp(aOut, 2200), 650) * 3, 4) * .5  ; the astronaut, through his radio
  endif
  out room(paint(aOut, 1.4), .14)
endin
