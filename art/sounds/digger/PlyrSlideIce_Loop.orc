;! file=sfx/gameplay/digger/PlyrSlideIce_Loop length=1.6 loop tail=.4 family=ice
; Hobnails on ice: a bright scrape that catches and lets go, and a thin song under it.
instr Sound
  kCatch  = .6 + .25 * poscil:k(1, 5 / 1.6) + .15 * poscil:k(1, 13 / 1.6)
  aScrape = butterbp(noise:a(1, 0), 2700 + 500 * kCatch, 1700) * kCatch + .4 * butterbp(noise:a(1, 0), 5200, 1800) * kCatch ^ 3
  aSong   = answer(noise:a(.05, 0) * kCatch, 1760, 40) + .6 * answer(noise:a(.05, 0) * kCatch, 2349, 40)
  out (aScrape + .1 * aSong) * hold(1.6, .3) + .35 * crumbs(9, 1.5, 2200, 5000)
endin
