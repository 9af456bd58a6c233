;! file=sfx/fe/levelSelect/ScrollOpen takes=3 length=.34 family=interface
;! file=sfx/fe/levelSelect/ScrollClose takes=3 length=.34 family=interface
; The map runs over its rod: paper up, or paper down.
instr Sound
  kRuffle = .3 + .7 * abs(jspline:k(1, 22 + 4 * giTake, 60))
  iFrom   = giFile == 1 ? 650 : 1150
  iTo     = giFile == 1 ? 1150 : 650
  aOut    = 1.6 * butterbp(noise:a(1, 0), expseg:k(iFrom, .3, iTo), 800) * kRuffle * linseg:a(0, .008, 1, .16, .7, .15, 0)
  out room(paint(aOut + .5 * strike(vary(620, 10), .05, giWood, 3000), 1.4), .08)
endin
