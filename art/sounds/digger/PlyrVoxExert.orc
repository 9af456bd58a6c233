;! file=sfx/gameplay/digger/PlyrVoxExert takes=3 length=.5 family=voice
;! file=sfx/gameplay/digger/PlyrVoxExertRadio takes=3 length=.5 family=voice
; Effort: hup, hngh, oof. It begins in the belly and falls.
instr Sound
  if giTake == 1 then
    aOut = say(.2, 190, 150, 520, 950, 420, 820)
  elseif giTake == 2 then
    aOut = .8 * say(.1, 150, 160, 420, 1000, 440, 1050) + delay(say(.24, 175, 122, 480, 1050, 400, 900), .09)
  else
    aOut = say(.26, 205, 120, 620, 1050, 400, 760)
  endif
  if giFile == 2 then
    aOut = paint(butterhp(butterlp(aOut, 2200), 650) * 3, 4) * .5  ; the astronaut, through his radio
  endif
  out room(paint(aOut + .35 * burst(1800, 500, .12), 1.6), .14)
endin
