;! file=music/world1/area2/Amb_Loop length=24 loop stereo tail=4 family=ambience quality=4
; The ruins are half under water: it laps at the steps, drips from the vaults, and a stone shifts its weight.
instr Sound
  iDrop = 0
  while iDrop < 14 do
    iKey = random:i(0, 1) < .5 ? 74 : (random:i(0, 1) < .5 ? 81 : 79)
    schedule "Drop", 24 * (iDrop + random:i(.1, .9)) / 14, 1, iKey, random:i(.3, .9), random:i(.1, .9)
    iDrop += 1
  od
  kLap    = .5 + .5 * poscil:k(1, 7 / 24) * poscil:k(1, 2 / 24)
  aLeft   = tone(butterbp(noise:a(1, .3), 700 + 350 * kLap, 420), 1500) * kLap
  aRight  = tone(butterbp(noise:a(1, .3), 1050 - 350 * kLap, 420), 1500) * (1.2 - kLap)
  aHum    = poscil:a(.35, 146.83) + poscil:a(.3, 220.2) + poscil:a(.2, 293.9) + poscil:a(.12, 587.1)
  aHum   *= .6 + .4 * poscil:k(1, 3 / 24)
  aGulp   = delay(bubbles(7, 1.1, 260, 620), 4.4) + .8 * delay(bubbles(5, .8, 300, 700), 15.2)
  aStone  = delay(.7 * strike(390, .2, giStone, 1500) + .5 * burst(900, 200, .5) + .5 * rub(17, 26, .7, 240), 10.3)
  seat aGulp * .022, .7, 1.4
  seat aStone * .04, .25, 1.4
  aBandL, aBandR band 1
  aHold   = hold(24, 3)
  outs (aLeft * .1 + aHum * .013) * aHold + aBandL, (aRight * .1 + aHum * .013) * aHold + aBandR
endin
