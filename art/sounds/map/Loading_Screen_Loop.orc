;! file=sfx/fe/loading/Loading_Screen_Loop length=4 loop tail=.5 family=voice
; The digger has nodded off: in through the nose, out through the moustache.
instr Sound
  kRasp  = .5 + .5 * poscil:k(1, linseg:k(24, 1.2, 31))
  aIn    = butterbp(noise:a(1, .2), linseg:k(700, 1.3, 1150), 700) * kRasp * linseg:a(0, .25, .5, .9, 1, .2, 0, 9, 0)
  aBody  = throat(linseg:k(62, 1.3, 76), 520, 1150, .5) * linseg:a(0, .3, .35, .85, .6, .2, 0, 9, 0)
  kLips  = .45 + .55 * abs(poscil:k(1, 11))
  aOut   = butterbp(noise:a(1, .1), linseg:k(1000, 1.7, 1000, 1.2, 700), 600) * kLips * linseg:a(0, 1.75, 0, .12, .8, .9, .4, .5, 0, 9, 0)
  out room(aIn + aBody + aOut, .12)
endin
