;! file=music/world1/exitCue length=16 loop stereo tail=4 family=music quality=2
; Daylight behind the last door. It sounds over every area's tune, so it keeps no time and knows only D, G and A.
giLight ftgen 0, 0, -6, -2, 0, 5, 7, 12, 7, 0          ; semitones above D

instr Sound
  iAt = 0
  while iAt < 16 do
    iKey = 74 + tab_i(int(random:i(0, 5.99)), giLight)
    schedule "Thumb", iAt, 1.6, iKey, random:i(.3, .6)
    if random:i(0, 1) < .3 then
      schedule "Bell", iAt + .09, 2, iKey + 12, random:i(.2, .35)
    endif
    iAt += random:i(.32, .95)
  od
  kSwell  = .6 + .4 * poscil:k(1, 2 / 16)
  kOther  = .6 - .4 * poscil:k(1, 2 / 16)
  aOne    = poscil:a(.5, 293.66) + poscil:a(.4, 440.6) + poscil:a(.3, 587.9) + poscil:a(.14, 880.4) + poscil:a(.08, 1174.7)
  aTwo    = poscil:a(.4, 392.4) + poscil:a(.3, 587.3) + poscil:a(.2, 784.3) + poscil:a(.1, 1175.4)
  aAir    = butterbp(noise:a(1, 0), 1500, 900) * .1
  aHold   = hold(16, 2.5)
  seat (aOne * kSwell + aAir) * aHold * .05, .3, .8
  seat (aTwo * kOther + aAir) * aHold * .05, .7, .8
  aLeft, aRight band 1
  outs aLeft, aRight
endin
