;! file=sfx/gameplay/digger/PlyrPushHeavy takes=3 length=.62 tail=.6 family=rumble
; A shoulder against something that would rather stay: it groans over the grit, then gives with a knock.
instr Sound
  kLean = linseg:k(.3, .1, 1, .3, .75, .18, 0, 1, 0) * (.75 + .25 * jspline:k(1, 12, 30))
  aDrag = butterlp(butterhp(noise:a(1, .5), 200), 500 + 700 * kLean) * 2 + .35 * butterbp(noise:a(1, 0), 1600, 900)
  aOut  = aDrag * kLean + .5 * rub(vary(34, 12), vary(62, 12), .55, vary(330, 8)) + .3 * crumbs(12, .55, 500, 2000)
  aOut += .5 * strike(vary(300, 8), .07, giClay, 1800) + .4 * delay(strike(vary(340, 8), .08, giStone, 1800), vary(.45, 8))
  out room(paint(aOut, 1.7), .18)
endin
