;! file=sfx/gameplay/tiles/lava/TileLavaLoop length=9 loop tail=1 family=murmur
; Lava thinks: it breathes low, holds a bubble back, and lets it go. Up to three pools play this at once, begun at
; different times, so no second may sound like another.
opcode glugs, a, iii                  ; how many are left, how many in all, seconds: a big bubble that wobbles up, and sometimes a small one behind it
  iLeft, iCount, iSec xin
  iWhen = iSec * (iLeft - random:i(.1, .9)) / iCount
  iHz   = vary(300, 28)
  aOut  = vary(.75, 30) * delay(bubbles(1, .01, iHz, iHz * 1.1) + .25 * burst(1500, 400, .06), iWhen)
  aOut += random:i(0, 1) ^ 2 * delay(bubbles(2, .12, iHz * 1.8, iHz * 2.9), iWhen + random:i(.07, .2))
  if iLeft > 1 then
    aOut += glugs(iLeft - 1, iCount, iSec)
  endif
  xout aOut
endop

instr Sound
  kBreath = .7 + .2 * poscil:k(1, 2 / giLong) + .1 * poscil:k(1, 5 / giLong)
  aBed    = butterlp(butterhp(noise:a(1, .2), 220), 620 + 160 * kBreath) * kBreath
  aCrust  = .12 * crumbs(13, giLong - .2, 900, 2600)
  out room(.3 * aBed * hold(giLong, .8) + .8 * glugs(14, 14, giLong - .1) + aCrust, .16)
endin
