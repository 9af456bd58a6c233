;! file=sfx/gameplay/tiles/lava/TileLavaLoop length=4 loop tail=1 family=fire
; Lava thinks: slow bubbles over a low bed.
instr Sound
  aBed = butterlp(butterhp(noise:a(1, .2), 220), 700 + 120 * poscil:k(1, .5)) * (.7 + .3 * poscil:k(1, .75))
  out room((.5 * aBed) * hold(4, .8) + .8 * bubbles(16, 3.9, 260, 640) + .6 * bubbles(14, 3.9, 600, 1100), .16)
endin
