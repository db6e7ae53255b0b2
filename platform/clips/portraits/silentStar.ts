import sharp from 'sharp'
import { lightFromBehind } from '../../pictures/guests/lightFromBehind'
import { Pen } from '../../pictures/kit/Pen'
import { type Raster, readRaster } from '../../pictures/kit/Raster'
import type { Scene } from '../../pictures/kit/Scene'
import { printSilver } from '../../pictures/media/photographs'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { drawGround } from '../drawMoment'
import type { Stage } from '../shoot'
import { closeIris, drawCard, drawDoorway, projectFilm } from '../silentFilm'
import { filmPortrait, type Portrait, SIZE } from './filmPortrait'
import { hangVeil } from './veil'

const UNITS = { width: 300, height: 400 }
/** When each part of the film ends: somebody at the door, what they say, their face, and the last card. */
const [AT_DOOR, SAID, NEAR] = [0.38, 0.53, 0.87]

/** Somebody waits at a door, sighs, and lifts their veil. */
export async function starInSilentFilm(photo: Photo): Promise<Stage> {
  const isAlone = photo.seen.faces.length === 1
  const film = (frame: Portrait['frame'], lifted: (time: number) => number) =>
    filmPortrait(photo, {
      frame,
      light: async framed =>
        print(lightFromBehind(framed, { tint: [1, 1, 1], rim: '#fff6e4', strength: 0.45 }).raster),
      shade: [26, 22, 17],
      place: async () => print(await readRaster(sharp((await drawGround('film', drawDoorway, 7)).file))),
      // In a group it would hide whoever stands beside them.
      wear: isAlone ? framed => hangVeil(framed, lifted) : undefined,
    })
  const wide = await film({ face: 0.165, eyes: 0.4 }, () => 0)
  const near = await film({ face: 0.27, eyes: 0.47 }, time => rise(0.3, 0.62, time))
  const cards = new Map<string, Buffer>()
  const draw: Stage['draw'] = async time => {
    const overlay = drawOver(time)
    if (time < AT_DOOR) return (await wide.draw(time / AT_DOOR)).composite([{ input: overlay }])
    if (time >= SAID && time < NEAR)
      return (await near.draw((time - SAID) / (NEAR - SAID))).composite([{ input: overlay }])
    const text = time < SAID ? '“You are late.”' : 'Fin'
    const card = cards.get(text) ?? (await drawText(text))
    cards.set(text, card)
    return sharp(card).composite([{ input: overlay }])
  }
  return { ...SIZE, draw }
}

/** Film of that time: little between black and white. */
const print = async (raster: Raster): Promise<Raster> => {
  const silver = await printSilver(raster, { random: Math.random, palette: [] })
  return { ...silver, data: silver.data.map(value => value + (rise(0, 255, value) * 255 - value) * 0.45) }
}

/** What a worn film and an old lamp add, and the iris that closes before the last card. */
function drawOver(time: number): Buffer {
  const pen = new Pen(1, UNITS.width, UNITS.height)
  const scene = { pen, ...UNITS } as Scene
  closeIris(scene, rise(NEAR - 0.06, NEAR - 0.005, time) * (time < NEAR ? 1 : 0))
  projectFilm(scene, time)
  return pen.svg('all', SIZE.width, SIZE.height)
}

function drawText(text: string): Promise<Buffer> {
  const pen = new Pen(1, UNITS.width, UNITS.height)
  drawCard({ pen, ...UNITS } as Scene, text)
  return sharp(pen.svg('all', SIZE.width, SIZE.height))
    .flatten()
    .png()
    .toBuffer()
}
