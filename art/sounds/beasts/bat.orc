;! file=sfx/gameplay/bat/BatAwake takes=3 length=.45 family=beast
;! file=sfx/gameplay/bat/BatDies takes=1 length=.6 family=beast
;! file=sfx/gameplay/bat/BatHit takes=1 length=.3 family=beast
; A tin toy bat whose joints want oil: dry wood slips so fast that it squeals, "kreek-eek". It wakes upward and ends downward;
; when it is knocked, its tin takes a dent.
opcode squeal, a, iiiii               ; seconds, slips a second from, over and to, Hz of the body: never two slips alike, so it creaks and doesn't beep
  iSec, iFrom, iOver, iTo, iBody xin
  kSlip  = expseg:k(iFrom, iSec * .35, iOver, iSec * .65, iTo) * (1 + .09 * jitter:k(1, 60, 190))
  aSlip  = mpulse:a(1, 1 / kSlip) * (.6 + .8 * abs(jitter:k(1, 90, 240))) + .05 * noise:a(1, 0)
  aBody  = answer(aSlip, iBody, 3) + .9 * answer(aSlip, iBody * 1.72, 4) + .7 * answer(aSlip, iBody * 2.63, 5) + .3 * answer(aSlip, iBody * 4.1, 5)
  kChat  = .62 + .38 * poscil:k(1, 47)                       ; the ratchet under it chatters
  xout aBody * kChat * linseg:a(0, .005, 1, iSec * .6, .8, iSec * .4 - .005, 0, 1, 0)
endop

instr Sound
  iSize = giTake == 1 ? 1 : (giTake == 2 ? 1.12 : .9)
  if giFile == 1 then
    aOut = .8 * squeal(.09, 330 * iSize, 520 * iSize, 430 * iSize, 980 * iSize) + delay(squeal(.19, 390 * iSize, 720 * iSize, 610 * iSize, 1080 * iSize), vary(.125, 10))
  elseif giFile == 2 then
    aOut = squeal(.13, 560, 690, 480, 1100) + .9 * delay(squeal(.32, 520, 430, 170, 940), .15)
  else
    aOut = squeal(.15, 590, 760, 430, 1150) + .5 * strike(1174, .07, giTin, 7000) + .8 * burst(3000, 900, .03)
  endif
  out room(paint(aOut * .5 + .3 * rub(120, 190, .1, 1100 * iSize) + .25 * burst(2600, 900, .03), 1.5), .16)
endin
