;! file=music/world1/area4/Amb_Loop length=24 loop stereo tail=5 family=ambience quality=4
; The storm is outside. Inside the temple it is a draught under the doors, rain on copper, thunder two valleys away.
instr Sound
  kGust   = .45 + .35 * poscil:k(1, 2 / 24) + .2 * poscil:k(1, 5 / 24)
  aLeft   = butterbp(noise:a(1, .2), 520 + 420 * kGust, 260) * kGust
  aRight  = butterbp(noise:a(1, .2), 900 - 420 * kGust, 260) * (1 - .7 * kGust)
  aRainL  = butterbp(noise:a(1, 0), 2300, 1600)
  aRainR  = butterbp(noise:a(1, 0), 2300, 1600)
  aHum    = poscil:a(.35, 146.83) + poscil:a(.3, 220.2) + poscil:a(.2, 293.9) + poscil:a(.14, 440.2)
  aHum   *= .6 + .4 * poscil:k(1, 3 / 24)
  kRoll   = .5 + .5 * jspline:k(1, 2, 6)
  aFar    = butterlp(butterhp(noise:a(1, .5), 110), 420) * kRoll * linseg:a(0, 5.5, 0, .3, 1, 1.6, .5, 2.4, 0, 6.5, 0, .4, .7, 2.8, 0, 9, 0)
  aCopper = delay(strike(587, .5, giTin, 2400), 11.7) + .6 * delay(strike(440, .5, giTin, 2400), 20.6)
  seat aCopper * .012, .7, 1.5
  seat aFar * .16, .35, .8
  aBandL, aBandR band .9
  aHold   = hold(24, 3)
  outs (aLeft * .12 + aRainL * .007 + aHum * .012) * aHold + aBandL, (aRight * .12 + aRainR * .007 + aHum * .012) * aHold + aBandR
endin
