import sharp from 'sharp'
import { rise } from '../../sight/plane/rise'
import type { Box, Photo } from '../../sight/Seen'
import { cutSheet, findBounds } from '../guests/cutSheet'
import { sewFelt } from '../guests/sewFelt'
import { trimNeck } from '../heads/trimNeck'
import { type Colour, darken, lighten } from '../kit/colours'
import { Pen, type Sheet } from '../kit/Pen'
import { renderSheet } from '../kit/renderSheet'
import { drawArms, drawBody as drawTorso, TOY } from '../people/dolls'
import { drawFigurine, FIGURINE } from '../people/drawFigurine'
import { finishToy, SEAT, TOY_PIXELS, trimTop } from '../toys/finishToy'
import { drawFeltHead, FELT_HEAD } from './drawFeltHead'
import { findFur } from './findFur'
import { findThroat } from './findThroat'
import { measurePetHead } from './measurePetHead'
import { portrayPet } from './portrayPet'
import { readCoat } from './readCoat'

const SIDE = TOY_PIXELS
/** What the net for things calls them. */
const [BIRD, CAT, DOG] = [14, 15, 16]
/** The most that a head takes of its toy, and how far its neck is in the scarf. */
const [WIDE, TALL, SUNK] = [0.58, 0.56, 0.035]

/**
 * An animal as a toy, of wool or of vinyl, with a small body in the colour of its fur: birds, cats and dogs get new heads in the
 * colours of their coats, all others keep their own.
 */
export async function sewPet(given: Photo, isVinyl: boolean, kind?: number): Promise<Sheet | undefined> {
  const near = await portrayPet(given)
  if (!near.seen.head) return undefined
  const fur = findFur(near, near.seen.head)
  const pen = new Pen(7, SIDE, SIDE, 'round')
  const drawBody = isVinyl ? drawVinylBody : drawWoolBody
  if (kind === BIRD || kind === CAT || kind === DOG) {
    const coat = readCoat(near, fur)
    const chin = drawBody(pen, kind === BIRD ? fur : coat.crown)
    const scale = (SIDE * WIDE) / 2 / FELT_HEAD.half
    const hangs = kind === DOG && measurePetHead({ photo: near })?.isRound
    pen.place({ x: SIDE / 2, y: chin - FELT_HEAD.chin * scale, scale }, () =>
      drawFeltHead(pen, kind === BIRD ? 'bird' : kind === CAT ? 'cat' : hangs ? 'softDog' : 'dog', coat),
    )
    return finishToy(pen)
  }
  const { raster, seen } = isVinyl ? trimNeck(near) : sewFelt(trimNeck(near))
  const box = findBounds(seen.figure, seen.width, 2)
  const { head: place } = near.seen
  const head = await cutSheet(raster, seen.figure, keepEyes(seen, place), box)
  const scale = Math.min((SIDE * WIDE) / box.width, (SIDE * TALL) / box.height)
  const size = { width: box.width * scale, height: box.height * scale }
  // Horses hold their heads before their necks, which end above the body.
  const throat = findThroat(near.seen, place, place.y + place.height)
  const chin = drawBody(pen, fur)
  pen.picture(head, { x: SIDE / 2 - (throat - box.x) * scale, y: chin - size.height, ...size })
  return finish(pen)
}

/** Gives the height at which a head ends on it. */
function drawVinylBody(pen: Pen, fur: Colour): number {
  const scale = SIDE / FIGURINE.side
  const clad = { cloth: fur, skin: lighten(fur, 0.28), trousers: fur, isPet: true }
  pen.place({ x: SIDE / 2, y: SIDE, scale }, () => drawFigurine(pen, clad))
  return SIDE - (FIGURINE.chin - 6) * scale
}

function drawWoolBody(pen: Pen, fur: Colour): number {
  const clad = { cloth: fur, skin: lighten(fur, 0.28) }
  pen.place(SEAT, () => {
    pen.line('M40 6C86 8 92 -28 76 -52', darken(fur, 0.12), 17)
    drawTorso(pen, clad)
    pen.ellipse(0, -36, 25, 34, lighten(fur, 0.42))
    drawArms(pen, clad)
    // The ends of a scarf hang down on a chest.
    pen.path('M12 -74L32 -74L40 -32L20 -28Z', darken(SCARF, 0.12))
    pen.ellipse(0, -76, 50, 16, SCARF)
  })
  return SIDE * (TOY.eyes + TOY.length + SUNK)
}

/** Eyes and nose stay clear in wool, ears and cheeks are soft. */
function keepEyes({ width, figure }: Photo['seen'], head: Box): Float32Array {
  const [x, y, reach] = [head.x + head.width / 2, head.y + head.width / 2, head.width / 2]
  return figure.map((value, pixel) => {
    const far = Math.hypot((pixel % width) - x, Math.floor(pixel / width) - y) / reach
    return value * rise(1.05, 0.7, far)
  })
}

async function finish(pen: Pen): Promise<Sheet> {
  const fine = await sharp(pen.svg('fine', SIDE, SIDE))
    .flatten({ background: '#000' })
    .png()
    .toBuffer()
  return trimTop({ ...(await renderSheet(pen)), fine })
}

const SCARF = '#c4574a'
