;! file=sfx/gameplay/frog/FrogTongueOut takes=3 length=.3 family=beast
;! file=sfx/gameplay/frog/FrogTongueRetract takes=3 length=.32 family=beast
;! file=sfx/gameplay/frog/FrogTongueHit takes=3 length=.25 family=beast
; A rubber band with a wet end: it shoots out, snaps back, or sticks.
instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? .9 : 1.1)
  if giFile == 3 then
    aOut = .7 * strike(560 * iSize, .05, giClay, 2800) + 1.8 * burst(2600, 700, .05) + .8 * delay(bubbles(2, .03, 700 * iSize, 1100 * iSize), .012)
  else
    iFrom = (giFile == 1 ? 300 : 900) * iSize
    iTo   = (giFile == 1 ? 1000 : 320) * iSize
    kHz   = expseg:k(iFrom, .17, iTo, 1, iTo)
    aBand = poscil:a(1, kHz) + .6 * poscil:a(1, kHz * 2.01) + .4 * poscil:a(1, kHz * 3.03)
    aOut  = .6 * aBand * linseg:a(0, .004, 1, .12, .7, .06, 0, 1, 0) + .8 * butterbp(noise:a(1, 0), kHz * 2.2, kHz) * linseg:a(0, .01, 1, .13, .7, .05, 0, 1, 0)
    aOut += 1.2 * burst(2800, 800, .03) + (giFile - 1) * .5 * delay(strike(620 * iSize, .05, giWood, 3000) + burst(2400, 700, .03), .16)
  endif
  out room(paint(aOut * .8, 1.5), .13)
endin
