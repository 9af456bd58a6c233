;! file=music/world1/area3/Amb_Loop length=24 loop stereo tail=4 family=ambience quality=4
; The green deep is awake: leaves breathe, something ticks, something answers, and far up it has rained.
instr Sound
  iTick = 0
  while iTick < 20 do
    schedule "Drop", 24 * (iTick + random:i(.1, .9)) / 20, 1, random:i(0, 1) < .6 ? 93 : 86, random:i(.1, .4), random:i(.05, .95)
    iTick += 1
  od
  kLeaf   = .6 + .4 * jspline:k(1, .3, .9)
  kOther  = .6 + .4 * jspline:k(1, .3, .9)
  aLeft   = butterbp(noise:a(1, .1), 900 + 250 * kLeaf, 520) * kLeaf
  aRight  = butterbp(noise:a(1, .1), 900 + 250 * kOther, 520) * kOther
  aHum    = poscil:a(.35, 146.83) + poscil:a(.3, 220.2) + poscil:a(.2, 293.9) + poscil:a(.12, 440.4)
  aHum   *= .6 + .4 * poscil:k(1, 2 / 24)
  aCall   = rub(26, 34, .4, 620) + delay(rub(28, 36, .4, 620), .6)
  aReply  = rub(31, 40, .35, 780)
  seat (delay(aCall, 3.2) + .7 * delay(aCall, 14.8)) * .03, .22, 1.3
  seat (delay(aReply, 4.9) + .8 * delay(aReply, 16.4) + .6 * delay(aReply, 17.1)) * .026, .8, 1.3
  seat delay(crumbs(12, 1.2, 1200, 3200), 9.6) * .016, .55, 1.3
  aBandL, aBandR band .9
  aHold   = hold(24, 3)
  outs (aLeft * .05 + aHum * .014) * aHold + aBandL, (aRight * .05 + aHum * .014) * aHold + aBandR
endin
