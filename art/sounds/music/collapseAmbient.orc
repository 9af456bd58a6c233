;! file=music/world1/ambient length=20 loop stereo tail=4 family=ambience quality=3
; A mine that will not stand much longer: the rock hums lower, sand runs, something far away gives up.
instr Sound
  kLean   = .6 + .4 * poscil:k(1, 3 / 20) * poscil:k(1, 2 / 20)
  aLeft   = butterlp(butterhp(noise:a(1, .4), 190), 700) * kLean
  aRight  = butterlp(butterhp(noise:a(1, .4), 190), 700) * (1.2 - kLean)
  aHum    = poscil:a(.35, 146.83) + poscil:a(.3, 220.4) + poscil:a(.2, 294.1) + poscil:a(.14, 440.5)
  aHum   *= .6 + .4 * poscil:k(1, 2 / 20)
  aRun    = butterbp(noise:a(1, 0), 1900, 1300) * linseg:a(0, 3, 0, 1.2, 1, 2.2, .5, 1.4, 0, 4, 0, 1, .8, 2.6, 0, 9, 0)
  aFall   = delay(thump(260, 110, .8) + 1.5 * burst(1100, 200, 1.1) + .4 * crumbs(16, 1.3, 500, 1800), 5.6)
  aFall  += .7 * delay(thump(240, 100, .7) + 1.4 * burst(900, 180, 1) + .4 * crumbs(12, 1.1, 500, 1700), 13.4)
  aTimber = delay(rub(20, 44, 1, 270), 9.1) + .8 * delay(rub(26, 38, .7, 320), 17.2)
  seat aFall * .05, .28, 1.2
  seat aTimber * .06, .75, 1.2
  seat aRun * .02, .6, .6
  aBandL, aBandR band .9
  aHold   = hold(20, 3)
  outs (aLeft * .07 + aHum * .014) * aHold + aBandL, (aRight * .07 + aHum * .014) * aHold + aBandR
endin
