;! file=music/world1/area5/Amb_Loop length=24 loop stereo tail=4 family=ambience quality=4
; Snow over the shaft: a thin wind with one note in it, ice that talks to itself, a crust that settles.
instr Sound
  kWind   = .55 + .3 * poscil:k(1, 2 / 24) + .15 * poscil:k(1, 5 / 24)
  aLeft   = butterbp(noise:a(1, 0), 800 + 500 * kWind, 240) * kWind
  aRight  = butterbp(noise:a(1, 0), 1150 + 300 * poscil:k(1, 3 / 24), 240) * (1.1 - kWind)
  aNote   = answer(noise:a(.03, 0) * kWind, 880, 90) + .7 * answer(noise:a(.03, 0) * (1.1 - kWind), 587.3, 90)
  aHum    = poscil:a(.35, 146.83) + poscil:a(.3, 220.2) + poscil:a(.2, 293.9)
  aHum   *= .6 + .4 * poscil:k(1, 3 / 24)
  aIce    = delay(strike(587, .5, giIce, 5000), 4.1) + .6 * delay(strike(880, .4, giIce, 5000), 4.5) + .7 * delay(strike(440, .5, giIce, 5000), 13.3)
  aIce   += .5 * delay(strike(1174, .3, giIce, 5000), 19.8)
  aCrust  = delay(crumbs(22, 1.4, 1300, 4000) + .5 * burst(1800, 500, .8), 9) + .7 * delay(crumbs(14, 1, 1500, 4000), 17.1)
  seat aIce * .02, .7, 1.6
  seat aCrust * .02, .25, 1.2
  aBandL, aBandR band 1
  aHold   = hold(24, 3)
  outs (aLeft * .07 + aNote * .02 + aHum * .012) * aHold + aBandL, (aRight * .07 + aNote * .016 + aHum * .012) * aHold + aBandR
endin
