;! file=sfx/gameplay/digger/PlyrPushHeavy takes=3 length=.62 tail=.6 family=push
; A shoulder against something that would rather stay: a thud, it sticks, it grates over the grit in two heaves, then gives with a knock.
instr Sound
  iFirst = vary(.2, 12)
  kHeave = linseg:k(.15, .05, .3, iFirst - .09, 1, .07, .25, .06, .35, .5 - iFirst, 1, .06, 0, 1, 0)
  aDrag  = 3.2 * grind(200 + 1200 * kHeave, vary(340, 8), 2.5) * kHeave
  aDrag += .6 * butterlp(butterhp(noise:a(1, .5), 200), 380 + 400 * kHeave) * kHeave
  aOut   = aDrag + .45 * rub(vary(30, 12), vary(58, 12), .52, vary(330, 8)) + .3 * crumbs(10, .55, 600, 2200)
  aOut  += .25 * thump(vary(320, 8), 150, .08) + .6 * strike(vary(300, 8), .07, giClay, 1800)
  aOut  += delay(.45 * strike(vary(340, 8), .08, giStone, 2400) + .14 * thump(300, 150, .08), vary(.53, 4))
  out room(paint(aOut, 1.4), .18)
endin
