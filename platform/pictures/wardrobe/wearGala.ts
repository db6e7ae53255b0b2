import sharp from 'sharp'
import { toColour } from '../../sight/colourGroups'
import { blurPlane } from '../../sight/plane/blurPlane'
import { guidePlane } from '../../sight/plane/guidePlane'
import { rise } from '../../sight/plane/rise'
import type { Face, Photo } from '../../sight/Seen'
import { isAdded } from '../guests/addedCloth'
import { findShoulders } from '../guests/findShoulders'
import { partPeople } from '../guests/partPeople'
import { measureTurn } from '../heads/measureFace'
import { lightnessOf } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { clamp, readRaster } from '../kit/Raster'
import { drawGala, type Gala } from './gala'
import { roundShoulders } from './roundShoulders'

/** The units in which clothes are drawn, from the eyes to the chin. */
const FACE = 100
/** How far the front of a jacket turns with a face that looks aside, in those units. */
const TURN = 34

/** Where epaulettes lie beside the neck, in lengths from the eyes to the chin. */
const SHOULDER = 1.55
const USUAL_SHOULDER = 0.6
const MOST_PEOPLE = 6

/**
 * Puts robes of state on everybody's own shoulders, as a painter would. Neck, beard and hair that hangs down stay in
 * front of them.
 */
export async function wearGala(photo: Photo, gala: Gala): Promise<Photo> {
  const people = photo.seen.faces.slice(0, MOST_PEOPLE)
  const owners = people.length > 1 ? partPeople(photo.seen, people) : undefined
  const data = Uint8Array.from(photo.raster.data)
  let { figure } = photo.seen
  for (const [index, face] of people.entries()) figure = await dress(photo, face, gala, data, owners?.[index])
  return { raster: { ...photo.raster, data }, seen: owners ? photo.seen : { ...photo.seen, figure } }
}

/** Says what is seen of them then. `own` is the part of the photo that belongs to them, where others stand beside. */
async function dress(
  photo: Photo,
  face: Face,
  gala: Gala,
  data: Uint8Array,
  own?: Float32Array,
): Promise<Float32Array> {
  const { raster, seen } = photo
  const { width, height } = raster
  const shoulders = findShoulders(photo, face)
  const { cover, neck, chin, length, throat } = shoulders
  const { figure, clothed } = own
    ? { figure: seen.figure.map((value, pixel) => value * own[pixel]), clothed: undefined }
    : roundShoulders(seen, shoulders)
  const findShoulder = (side: number) => {
    const x = Math.round(neck.x + side * SHOULDER * length)
    let y = Math.max(0, Math.round(chin - 0.3 * length))
    while (y < height && (cover[y * width + x] < 0.5 || figure[y * width + x] < 0.5)) y++
    const found = x < 0 || x >= width || y === height ? USUAL_SHOULDER : (y - chin) / length
    return Math.min(1.2, found) * FACE
  }
  const pen = new Pen(5, width, height)
  pen.place({ x: neck.x, y: chin, scale: length / FACE }, () => {
    const collar = { half: (neck.half / length) * FACE, front: throat * FACE, turn: measureTurn(face) * TURN }
    drawGala(pen, gala, { ...collar, shoulders: [findShoulder(-1), findShoulder(1)] })
  })
  const robes = await readRaster(sharp(pen.svg('all', width, height)).flatten({ background: gala.cloth }))
  const [red, green, blue, rest] = guidePlane(raster, cover, Math.max(2, Math.round(length / 40)), 1e-3)
  // Bright cloth that got dark there would look like a blur.
  const rim = 0.66 + 0.16 * rise(140, 230, lightnessOf(gala.cloth))
  const around = blurPlane(figure, width, Math.round(length * 0.16))
  for (let pixel = 0, at = 0; pixel < cover.length; pixel++, at += 3) {
    if (!figure[pixel]) continue
    const light =
      red[pixel] * raster.data[at] + green[pixel] * raster.data[at + 1] + blue[pixel] * raster.data[at + 2]
    // Nothing that was added shows between the ends of locks.
    const isGap = pixel > chin * width && isAdded(toColour(raster.data, at))
    const worn = (isGap ? 1 : rise(0.2, 0.8, light / 255 + rest[pixel])) * figure[pixel]
    const share = Math.max(worn, clothed?.[pixel] ?? 0)
    if (share < 0.01) continue
    // Shoulders are round: they turn away from the light at their outline, and the chin throws a shadow.
    const below = (Math.floor(pixel / width) - chin) / length
    const aside = ((pixel % width) - neck.x) / length
    const shadow = 1 - 0.26 * rise(0.62, 0.1, Math.hypot(aside * 0.9, below - 0.25))
    const shade =
      (rim + (1 - rim) * rise(0.45, 1, around[pixel])) *
      shadow *
      weaveAt(pixel % width, Math.floor(pixel / width), length)
    for (let channel = at; channel < at + 3; channel++)
      data[channel] = clamp(data[channel] + (robes.data[channel] * shade - data[channel]) * share)
  }
  return figure
}

/** Threads lie slantwise over each other, never quite evenly: without them cloth looks like a blur. */
function weaveAt(x: number, y: number, length: number): number {
  const thread = length / 34
  const twill = Math.sin(((x + y) / thread) * Math.PI) * 0.022
  const chance = Math.sin(x * 12.9898 + y * 78.233) * 43758.5453
  return 1 + twill + (chance - Math.floor(chance) - 0.5) * 0.07
}
