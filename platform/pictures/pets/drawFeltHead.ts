/*
 * Draws an animal's head as pieces of felt laid on each other around 0, 0. Birds take a path of
 * their own; cats and dogs share one, from the head shape and its clipped markings to the muzzle,
 * with the face sewn on last. Lightness decides between light and dark thread, so the muzzle
 * colour is settled once and handed on to sewFace.
 */
import { type Colour, darken, lighten, lightnessOf, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { sewBead } from '../toys/sewBead'
import type { Coat } from './readCoat'

/** Half as wide as a head, and how far its chin is below its middle. */
export const FELT_HEAD = { half: 58, chin: 50 }

type FeltKind = 'bird' | 'cat' | 'dog' | 'softDog'

const HEAD = 'M0 -46C32 -48 52 -28 57 2C60 34 34 50 0 50C-34 50 -60 34 -57 2C-52 -28 -32 -48 0 -46Z'
const NOSE = '#1c1524'
const WHISKER = '#fff6e6'

/**
 * Runs the drawing twice, the first time mirrored left to right, so callers give only the right
 * half. scaleY stays 1, or the mirrored half would be upside down too.
 */
const bothSides = (pen: Pen, draw: () => void) => {
  for (const side of [-1, 1]) pen.place({ scale: side, scaleY: 1 }, draw)
}

/** The head of a bird, a cat or a dog, cut from felt in the colours of its own coat; eyes, nose and mouth are sewn on. */
export function drawFeltHead(pen: Pen, kind: FeltKind, coat: Coat) {
  if (kind === 'bird') return drawBird(pen, coat)
  const isCat = kind === 'cat'
  // Upright ears go before the head, which hides their lower ends. Hanging ones are laid over it
  // further down.
  if (kind !== 'softDog') drawEars(pen, coat, isCat)
  pen.path(HEAD, coat.crown)
  pen.place({ clip: HEAD }, () => {
    bothSides(pen, () => pen.ellipse(46, 18, 25, 34, coat.cheeks))
    if (isCat) drawStripes(pen, coat.crown)
    else pen.path('M0 -50C8 -30 7 -10 20 14H-20C-7 -10 -8 -30 0 -50Z', coat.blaze)
  })
  if (kind === 'softDog') drawFlaps(pen, coat)
  // A dark muzzle keeps its colour, and sewFace then takes light thread; a lighter one is made
  // lighter still.
  const muzzle = lightnessOf(coat.muzzle) < DARK ? coat.muzzle : lighten(coat.muzzle, 0.45)
  if (isCat) bothSides(pen, () => pen.ellipse(9, 25, 14, 11, muzzle))
  else {
    // The tongue goes under the muzzle: it reaches down to about 47 and the muzzle to 41, so only
    // its tip shows.
    pen.path('M-6 34C-7 52 9 52 8 34Z', '#e8838c')
    pen.ellipse(0, 23, 25, 18, muzzle)
  }
  bothSides(pen, () =>
    pen.circle(
      37,
      18,
      9,
      pen.radial([
        ['#ff6a62', 0.34],
        ['#ff6a62', 0.16],
        ['#ff6a62', 0],
      ]),
    ),
  )
  pen.label(() => sewFace(pen, isCat, muzzle))
}

const BEAK = '#eaa93a'

/** Feathers lie in rows, and some stand up. */
function drawBird(pen: Pen, coat: Coat) {
  // Light feathers are those of the face.
  const [crown, cheeks] = [coat.crown, coat.cheeks].sort((a, b) => lightnessOf(a) - lightnessOf(b))
  // The sort above puts the darker colour first, so crown is the darker one here even if the coat
  // names them the other way round.
  const dark = darken(crown, 0.3)
  for (const [x, turn] of [
    [-9, -24],
    [9, 24],
    [0, 0],
  ])
    pen.ellipse(x, -52, 7, 15, turn ? dark : crown, { transform: `rotate(${turn} ${x} -44)` })
  // Covers the roots of the three feathers, which therefore have to be drawn before it.
  pen.path(HEAD, crown)
  pen.place({ clip: HEAD }, () => {
    bothSides(pen, () => pen.ellipse(26, 6, 27, 30, lighten(cheeks, 0.3)))
    for (const [y, wide] of [
      [-36, 18],
      [-27, 30],
    ])
      for (let x = -wide; x <= wide; x += 12) pen.line(`M${x - 4} ${y}q4 5 8 0`, dark, 2.2)
  })
  // The beads are moved to each side but not mirrored, unlike what bothSides does, so both eyes
  // catch the light alike.
  pen.label(() => {
    for (const side of [-1, 1]) pen.place({ x: side * 25, y: -3, scale: 8.4 }, () => sewBead(pen))
  })
  pen.path('M-17 13C-14 2 14 2 17 13C15 25 6 40 0 42C-6 40 -15 25 -17 13Z', BEAK)
  pen.line('M-16 15Q-6 22 0 21Q6 22 16 15', darken(BEAK, 0.35), 1.8)
  for (const x of [-5, 5]) pen.circle(x, 11, 1.5, darken(BEAK, 0.45))
}

/** On darker fur a black thread would not be seen. */
const DARK = 95

/**
 * A cat's outer ear has the colour of its crown and a dog's that of its ears; the inner part mixes
 * pink into the ear colour for both.
 */
function drawEars(pen: Pen, { ears, crown }: Coat, isCat: boolean) {
  bothSides(pen, () => {
    pen.path(
      isCat
        ? 'M6 -36C18 -56 34 -72 44 -74C54 -58 56 -28 52 -4Z'
        : 'M10 -34C15 -58 30 -76 42 -78C55 -66 59 -34 51 -8Z',
      isCat ? crown : ears,
    )
    pen.path(
      isCat
        ? 'M20 -38C28 -52 36 -60 42 -62C47 -50 48 -34 45 -20Z'
        : 'M22 -37C26 -54 34 -65 41 -66C48 -56 50 -36 45 -20Z',
      mix(ears, '#f0a49a', 0.55),
    )
  })
}

function drawFlaps(pen: Pen, { ears }: Coat) {
  bothSides(pen, () =>
    pen.path(
      'M24 -42C46 -50 64 -34 68 -6C71 18 64 34 54 33C44 30 46 6 40 -12C36 -24 28 -30 24 -42Z',
      darken(ears, 0.1),
    ),
  )
}

function drawStripes(pen: Pen, crown: Colour) {
  const dark = darken(crown, 0.42)
  pen.line('M0 -48V-24', dark, 5)
  bothSides(pen, () => {
    pen.line('M13 -46Q13 -34 10 -25', dark, 4.4)
    // These lines begin at x 60 and 58, outside the head, and count on the caller's clip to end
    // them at its edge.
    pen.line('M60 4Q50 4 43 8M58 18Q50 17 44 20', dark, 4)
  })
}

function sewFace(pen: Pen, isCat: boolean, muzzle: Colour) {
  for (const side of [-1, 1])
    pen.place({ x: side * (isCat ? 25 : 23), y: -5, scale: isCat ? 8.4 : 7.4 }, () => sewBead(pen))
  const thread = lightnessOf(muzzle) < DARK ? '#d9b9a4' : '#4a2a2c'
  pen.withoutLight(() => {
    pen.line('M0 18V25M-11 25Q-5 33 0 25Q5 33 11 25', thread, 1.7)
    if (isCat) {
      pen.path('M-6.5 11.5Q0 9 6.5 11.5Q4 18 0 18.5Q-4 18 -6.5 11.5Z', '#d9737a')
      bothSides(pen, () => pen.line('M20 22Q40 16 60 18M20 26Q40 26 60 30', WHISKER, 1.1, { opacity: 0.9 }))
      // The dark nose and its highlight below are for dogs only; a cat has its pink one by now.
      return
    }
    pen.path('M-10 9Q0 4 10 9Q10 18 0 20Q-10 18 -10 9Z', NOSE)
    pen.ellipse(-3.4, 9.6, 3.4, 1.7, '#ffffff', { opacity: 0.6 })
  })
}
