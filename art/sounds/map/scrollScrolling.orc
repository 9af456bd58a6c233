;! file=sfx/fe/levelSelect/scrollScrolling takes=4 length=.3 family=interface
; The map keeps running: paper at an even pace, and the rod ticks in its bearing.
instr Sound
  kRuffle = .4 + .6 * abs(jspline:k(1, 24 + 4 * giTake, 60))
  aPaper  = 1.4 * butterbp(noise:a(1, 0), vary(950, 10), 800) * kRuffle * linseg:a(0, .005, 1, .18, .7, .1, 0, 1, 0)
  aTicks  = .5 * strike(vary(660, 10), .04, giWood, 3000) + .25 * delay(strike(vary(700, 10), .04, giWood, 3000), vary(.13, 25))
  out room(paint(aPaper + aTicks, 1.4), .08)
endin
