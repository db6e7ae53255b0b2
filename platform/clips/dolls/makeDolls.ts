import sharp from 'sharp'
import { cutRim, findBounds } from '../../pictures/guests/cutSheet'
import { findClothes } from '../../pictures/guests/findClothes'
import { boundFigure } from '../../pictures/guests/inviteGuest'
import { cutShirt, readCloth, trousersFor } from '../../pictures/guests/ownClothes'
import { sewCloth } from '../../pictures/guests/sewCloth'
import { leaveOthers } from '../../pictures/heads/leaveOthers'
import { measureFace, neckOf } from '../../pictures/heads/measureFace'
import { readSkin } from '../../pictures/heads/readFace'
import { type Colour, lighten } from '../../pictures/kit/colours'
import { Pen, type Sheet } from '../../pictures/kit/Pen'
import type { Raster } from '../../pictures/kit/Raster'
import { dropScraps } from '../../pictures/pets/dropScraps'
import { findFur } from '../../pictures/pets/findFur'
import { findPetHead } from '../../pictures/pets/findPetHead'
import { framePet } from '../../pictures/pets/framePet'
import { keepHead } from '../../pictures/pets/keepHead'
import { lightenFur } from '../../pictures/pets/lightenFur'
import { cropPhoto } from '../../sight/cropPhoto'
import { findSubject, focusOnEyes, type Main } from '../../sight/findMain'
import { openNet } from '../../sight/openNet'
import type { Size } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Box, Face, Photo } from '../../sight/Seen'
import { chooseThing, isPetFace } from '../../sight/things/chooseThing'
import { findThings } from '../../sight/things/findThings'
import { gouache } from '../../sight/treatments/gouache'
import { closeEyes } from '../closeEyes'
import { findStar } from '../findStar'
import type { Doll } from './drawDoll'
import { followScissors } from './followScissors'
import { takePaperHead } from './takePaperHead'

const MOST = 4
/** The side of the square in which a head is painted: more pixels nobody sees. */
const SIDE = 440
/** From the eyes to the chin, in parts of that. */
const LENGTH = 0.2
/** What an animal's head measures across, in parts of which people have their faces from the eyes to the chin. */
const PET_FACE = 0.44
/** Smaller heads are a blur when they are large, in parts of the photo's width. */
const LEAST_HEAD = 0.09
/** How large animals are that dance as a whole, in units of dolls. */
const WHOLE = { width: 190, height: 215 }

/** Everybody in a photo as paper dolls, in their own shirts where the photo shows them; or the animal in it, if it shows its head. */
export async function makeDolls(photo: Photo): Promise<Doll[]> {
  const pet = await findPet(photo)
  if (pet) return makePet(pet)
  const faces = photo.seen.faces.slice(0, MOST)
  const clothes = findClothes(photo)
  const dolls = await Promise.all(faces.map(face => makeDoll(photo, face, clothes)))
  return dolls.toSorted((a, b) => a.from - b.from)
}

async function makeDoll(photo: Photo, face: Face, clothes: Float32Array): Promise<Doll & { from: number }> {
  const alone = leaveOthers(photo, face)
  const small = await takePaperHead(alone, face, SIDE * LENGTH)
  const [own] = small.seen.faces
  const { sheet, box } = await followScissors(small)
  const { chin, length } = measureFace(own)
  const skin = readSkin(photo, face)
  const sewn = await sewCloth(photo, face, clothes)
  const shirt = (await cutShirt(photo, face, clothes)) ?? sewn
  const cloth = readCloth(photo, face, clothes, skin)
  const throat = { x: neckOf(own) - box.x, y: chin[1] - box.y, length }
  const { head, air } = await layOnPaper(sheet, throat)
  const { head: blinking } = await layOnPaper(await closeEyes(sheet, [own], [box.x, box.y]), throat)
  return {
    head,
    blinking,
    box: {
      x: (box.x - air - neckOf(own)) / length,
      y: (box.y - air - chin[1]) / length,
      width: head.width / length,
      height: head.height / length,
    },
    face: frameFace(own),
    shirt,
    sleeves: sewn ?? shirt,
    skin,
    cloth,
    trousers: trousersFor(cloth),
    shoes: '#d9493f',
    from: face.box.x,
  }
}

/** An oval from the forehead to the chin, as `Doll` measures it. */
function frameFace(face: Face): Box {
  const { points } = face
  const { eyes, chin, length } = measureFace(face)
  const [left, right] = [points[0][0], points[16][0]]
  const half = Math.max(0.64, (right - left) / 2 / length)
  // The far cheek of whoever looks aside is narrow.
  const middle = (eyes[0] * 0.4 + ((left + right) / 2) * 0.6 - neckOf(face)) / length
  const top = (eyes[1] - chin[1]) / length - 0.66
  return { x: middle - half, y: top, width: half * 2, height: 0.06 - top }
}

/** Whatever a photo without people is about. In the face of a dog one may see somebody's. */
async function findPet(photo: Photo): Promise<Main | undefined> {
  const [face] = photo.seen.faces
  if (!face) return findStar(photo)
  const things = await findThings(photo.raster, openNet('things').weights)
  if (!isPetFace(face, things)) return undefined
  return { ...(await findSubject(photo)), thing: chooseThing(things, photo.raster) }
}

/** An animal on a doll's body, with its own head. If that is small or not found, all of it dances. */
async function makePet(main: Main): Promise<Doll[]> {
  const kind = main.thing?.isAnimal ? main.thing.kind : undefined
  const near = kind === undefined ? main : await focusOnEyes(main, kind)
  const { raster, seen } = kind === undefined ? main : await takeHead(near)
  if (!seen.head || seen.head.width < seen.width * LEAST_HEAD)
    return main.thing?.isAnimal || seen.isCut ? makeWhole(main) : []
  const { x, y, width, height } = seen.head
  const length = width * PET_FACE
  const { head, part, scale, air } = await cutOut({ raster, seen })
  const at = (value: number) => value / scale / length
  const box = {
    x: (part.x - x - width / 2) / length - at(air),
    y: (part.y - y - height * 0.95) / length - at(air),
    width: at(head.width),
    height: at(head.height),
  }
  return [{ head, box, ...clothe(findFur({ raster, seen }, seen.head)) }]
}

const clothe = (fur: Colour) => ({
  skin: lighten(fur, 0.3),
  cloth: fur,
  trousers: fur,
  shoes: lighten(fur, 0.5),
  isPet: true,
})

const takeHead = async (photo: Photo): Promise<Photo> =>
  keepFace(await keepHead(lightenFur(dropScraps(await framePet(photo))), true))

/** Nothing that its photo cuts off can leave it. */
async function makeWhole(photo: Photo): Promise<Doll[]> {
  const ends = boundFigure(photo.seen)?.ends
  if (!ends || Object.values(ends).some(Boolean)) return []
  const { head } = await cutOut(photo)
  const tall = Math.min(WHOLE.height, (WHOLE.width * head.height) / head.width)
  const width = (tall * head.width) / head.height
  const plain = { skin: '#ffffff', cloth: '#ffffff', trousers: '#ffffff', shoes: '#ffffff' }
  return [{ head, box: { x: -width / 2, y: -tall, width, height: tall }, ...plain, isWhole: true }]
}

/** What a photo is about, painted on paper: where it lay, and how much larger it is now. */
async function cutOut({ raster, seen }: Photo) {
  const part = findBounds(seen.figure, seen.width, 4)
  const scale = (SIDE * 0.6) / Math.max(part.width, part.height)
  const [width, height] = [part.width, part.height].map(side => Math.round(side * scale))
  const small = await cropPhoto({ raster, seen }, part, width, height)
  const { sheet, box } = await followScissors({ raster: paint(small), seen: small.seen })
  const [x, y] = [part.x + box.x / scale, part.y + box.y / scale]
  return { ...(await layOnPaper(sheet)), part: { x, y }, scale }
}

/** Where a photo shows hardly more than the head, that is what stands highest in it; paper ends in a curve. */
function keepFace({ raster, seen }: Photo): Photo {
  const figure = boundFigure(seen)
  const head = !seen.head && findPetHead({ photo: { raster, seen }, figure })
  if (!figure || !head) return { raster, seen }
  const half = { x: head.width / 2, y: head.height / 2 }
  const [x, y] = [head.x + half.x, head.y + half.y]
  const round = seen.figure.map((value, pixel) => {
    const [across, down] = [(pixel % seen.width) - x, Math.floor(pixel / seen.width) - y]
    const isFree = down < 0 && !figure.ends.top
    return value * rise(1.04, 0.98, Math.hypot(across / half.x, isFree ? 0 : down / half.y))
  })
  return { raster, seen: { ...seen, figure: round, head } }
}

/** Half a photo, half gouache: faces stay who they are, and fit what is drawn. */
function paint({ raster, seen }: Photo): Raster {
  const { data } = gouache(raster, seen)
  return { ...raster, data: data.map((value, at) => (value + raster.data[at]) / 2) }
}

/** Where a neck of paper meets a chin, and how long the face above it is. */
type Throat = { x: number; y: number; length: number }

/** How wide and high the place is in which no white edge parts the two, in such lengths. */
const JOINT = { across: 0.23, down: 0.34 }

/** Lays white paper under a head, a little larger than that. */
async function layOnPaper(
  { file, width, height }: Sheet,
  throat?: Throat,
): Promise<{ head: Sheet; air: number }> {
  const air = Math.round(width * 0.04)
  const size = { width: width + air * 2, height: height + air * 2 }
  const data = await sharp(file)
    .extend({ left: air, right: air, top: air, bottom: air, background: '#0000' })
    .raw()
    .toBuffer()
  // Scissors leave no haze.
  const mask = new Float32Array(size.width * size.height).map((_, pixel) =>
    rise(0.25, 0.75, data[pixel * 4 + 3] / 255),
  )
  for (let pixel = 0; pixel < mask.length; pixel++) data[pixel * 4 + 3] = mask[pixel] * 255
  const rim = await cutRim(mask, size.width, { x: 0, y: 0, ...size })
  const input = await sharp(data, { raw: { ...size, channels: 4 } })
    .png()
    .toBuffer()
  const paper = sharp(rim.file)
    .resize({ ...size, fit: 'fill' })
    .composite([
      ...(throat ? [{ input: openEdge(size, throat, air), blend: 'dest-out' as const }] : []),
      { input },
    ])
  return { head: { file: await paper.png().toBuffer(), ...size }, air }
}

function openEdge({ width, height }: Size, { x, y, length }: Throat, air: number): Buffer {
  const pen = new Pen(1, width, height)
  pen.ellipse(x + air, y + air, JOINT.across * length, JOINT.down * length, '#000000')
  return pen.svg('all', width, height)
}
