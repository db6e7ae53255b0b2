import { type Raster, readRaster, toSharp } from '../../pictures/kit/Raster'
import { type Colour, collectGroups, distance, listColours } from '../colourGroups'
import { fillHoles, flood, keepMain } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { followEdges } from '../plane/followEdges'
import { recallHead, rememberHead } from '../recallHead'
import { cutAlongEdges } from './cutAlongEdges'
import { findBarriers } from './findBarriers'
import { CYCLES, type Frame, guessThing } from './guessThing'
import { isClose, reachEdge } from './isClose'
import { leaveGaps } from './leaveGaps'
import { lookCloser } from './lookCloser'
import { modelColours } from './modelColours'
import { regainEars } from './regainEars'
import { regainTips } from './regainTips'
import { seePortrait } from './seePortrait'
import { shrinkPhoto } from './shrinkPhoto'
import { tellFromGround } from './tellFromGround'

const LONG_SIDE = 200
const ROUNDS = 4
const LIKELY = 0.6
const EDGES = { tolerance: 1e-3 }

/** `isOpen` where it is all that lies under the open sky, `isSure` where a portrait has confirmed it. */
type FoundShape = { figure: Float32Array; isOpen: boolean; isSure?: boolean }

/** Whether a photo shows something on a ground of one colour. */
export async function isOnPaper(photo: Raster): Promise<boolean> {
  const small = await readRaster(toSharp(photo).resize({ width: PAPER, height: PAPER, fit: 'fill' }))
  return Boolean(leavePlainGround(listColours(small), PAPER))
}

const PAPER = 96

/** The outline of an animal or a thing, which lies in `frame` if that is known; nothing where nothing stands out. */
export async function findThing(
  photo: Raster,
  found?: Frame,
  seen?: Float32Array,
): Promise<FoundShape | undefined> {
  const small = await shrinkPhoto(photo, LONG_SIDE)
  const { width } = small
  const own = listColours(small)
  const isGrey = own.every(([, red, yellow]) => Math.hypot(red, yellow) < MOST_HUE)
  const isFelt = found?.isAnimal || CYCLES.includes(found?.kind ?? -1)
  const felt = isGrey && found && isFelt ? await tellFromGround(photo, found, small) : undefined
  const colours = isGrey ? tellApart(own, width, felt) : own
  const frame = found && ((isGrey && found.isAnimal) || found.kind === CUP) ? widen(found, photo) : found
  const alone = found?.isAnimal || found?.isPerson ? undefined : leavePlainGround(own, width)
  const open = frame || alone ? undefined : findLand(colours, width)
  const guess = alone
    ? alone.map(value => 0.06 + 0.88 * value)
    : open
      ? open.map(value => 0.2 + 0.6 * value)
      : join(await guessThing(photo, frame ?? { x: 0, y: 0, ...photo }, colours, width, seen), felt)
  const cut = cutAlongEdges(colours, width)
  const weight = CYCLES.includes(frame?.kind ?? -1) ? 0.18 : 0.045
  let mask = guess
  for (let round = 0; round < ROUNDS; round++) {
    // What was taken along by mistake must not speak for the thing, nor what was left out for the rest.
    const isThing = (pixel: number) => mask[pixel] > 0.5 && guess[pixel] > LIKELY
    const isRest = (pixel: number) => mask[pixel] < 0.5 && guess[pixel] < 1 - LIKELY
    const thing = modelColours(
      colours.filter((_, pixel) => isThing(pixel)),
      6,
    )
    const rest = modelColours(
      colours.filter((_, pixel) => isRest(pixel)),
      10,
    )
    if (!thing || !rest) return undefined
    const leanings = guess.map((value, pixel) => {
      if (!value) return -1
      const colour = Math.min(3, Math.max(-3, thing(colours[pixel]) - rest(colours[pixel])))
      return weight * colour + (felt ? 0.2 : 0.1) * Math.log(value / (1 - value))
    })
    mask = cut(leanings)
  }
  const main = keepMain(mask, width)
  if (!main || !(frame || alone || open || standsAlone(main, width))) return undefined
  if (open) return { figure: followEdges(photo, small, fillHoles(main, width), EDGES), isOpen: true }
  const hasGaps = !alone && !frame?.isPerson && frame?.kind === PERSON
  const coarse = hasGaps ? leaveGaps(fillHoles(main, width), own, width) : main
  const manner = frame?.isAnimal ? 'animal' : (MANNERS[frame?.kind ?? -1] ?? 'solid')
  const likely = hasGaps ? coarse.map(value => 0.1 + 0.8 * value) : guess
  const closer = await lookCloser(photo, small, coarse, likely, manner)
  const figure = followEdges(photo, closer.small, closer.figure, EDGES)
  if (!frame?.isAnimal) return { figure, isOpen: false }
  const seeTips = () => regainTips(regainEars(closer.figure, closer.small), closer.small)
  const seeMore = () => (isGrey ? figure : followEdges(photo, closer.small, seeTips(), EDGES))
  return { ...(await sitForPortrait(photo, figure, seeMore)), isOpen: false }
}

/** An animal whose head is found is seen best there. The head stays known for its new outline. */
async function sitForPortrait(photo: Raster, figure: Float32Array, seeMore: () => Float32Array) {
  const { width, height } = photo
  const isNear = isClose({ width, figure })
  const head = isNear ? undefined : await recallHead(photo, { width, height, figure })
  const portrait = (head || isNear) && (await seePortrait(photo, { width, height, figure }, head))
  const found = portrait || seeMore()
  const whole = isNear ? reachEdge(found, width) : found
  if (head) rememberHead({ width, figure: whole }, head)
  return { figure: whole, isSure: Boolean(portrait) }
}

/** One looks through between the spokes of bicycles and motorbikes, and the legs of benches and chairs. */
const MANNERS: Record<number, 'wheels' | 'airy'> = { 1: 'wheels', 3: 'wheels', 13: 'airy', 56: 'airy' }

/** Around its edges a photo of a thing on paper has one colour. */
const ONE_COLOUR = { near: 16, share: 0.82 }
const GROUND = 30

/** What lies on a plain ground is everything else, whether any net knows it or not. */
function leavePlainGround(colours: Colour[], width: number): Float32Array | undefined {
  const isEdge = (pixel: number) =>
    pixel < width || pixel >= colours.length - width || pixel % width === 0 || pixel % width === width - 1
  const edge = Array.from(colours.keys()).filter(isEdge)
  const around = edge.map(pixel => colours[pixel])
  const countNear = (middle: Colour) =>
    around.filter(colour => distance(colour, middle) < ONE_COLOUR.near).length
  const [ground] = collectGroups(around, 4).toSorted((a, b) => countNear(b) - countNear(a))
  if (countNear(ground) < edge.length * ONE_COLOUR.share) return undefined
  const reached = flood(edge, width, colours.length, pixel => distance(colours[pixel], ground) < GROUND)
  const thing = Float32Array.from(reached, value => 1 - value)
  const share = thing.reduce((sum, value) => sum + value, 0) / thing.length
  return share > 0.03 && share < 0.9 ? thing : undefined
}

/** What the net for things feels counts for a little more than where it saw something. */
function join(guess: Float32Array, felt?: Float32Array): Float32Array {
  if (!felt) return guess
  return guess.map((value, pixel) => value && value * 0.45 + (0.05 + 0.9 * felt[pixel]) * 0.55)
}

/** Without colours, fur is told from grass by how it feels, or how rough it looks: that takes the place of the hue. */
function tellApart(colours: Colour[], width: number, felt?: Float32Array): Colour[] {
  const light = Float32Array.from(colours, colour => colour[0])
  const around = blurPlane(light, width, 2)
  const roughness = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel])),
    width,
    3,
  )
  const hue = felt ? felt.map(value => value * FELT) : roughness.map(value => value * ROUGH)
  return colours.map(([own], pixel) => [own, hue[pixel], around[pixel] * 0.35])
}

/** In a photo without colours the net for things misses heads and tails, and of cups the handle. */
function widen({ x, y, width, height, ...kind }: Frame, photo: Raster): Frame {
  const [left, top] = [Math.max(0, x - width * MISSED), Math.max(0, y - height * MISSED)]
  const right = Math.min(photo.width, x + width * (1 + MISSED))
  return { x: left, y: top, width: right - left, height: Math.min(photo.height, y + height) - top, ...kind }
}

const MISSED = 0.2
const CUP = 41
/** Headphones and the like are taken for somebody, but not for sure, and without their gaps. */
const PERSON = 0
const MOST_HUE = 8
const ROUGH = 3
const FELT = 60

/** Houses and hills stand on the lower edge, from side to side: then everything but the sky belongs to them. */
function findLand(colours: Colour[], width: number): Float32Array | undefined {
  const height = colours.length / width
  const top = colours.slice(0, width * 2)
  const sky = collectGroups(top, 3).toSorted(
    (a, b) =>
      top.filter(colour => distance(colour, b) < 30).length -
      top.filter(colour => distance(colour, a) < 30).length,
  )[0]
  // Dark and not blue: a wall, or trees.
  if (sky[0] < LEAST_SKY_LIGHT && sky[2] > BLUE) return undefined
  const barrier = findBarriers(colours, width, ({ x, y }) => !y && distance(colours[x], sky) < 45)
  const land = fillHoles(
    barrier.map(value => (value > SKY ? 1 : 0)),
    width,
  )
  const count = (from: number, to: number) =>
    land.subarray(from, to).reduce((sum, value) => sum + value, 0) / (to - from)
  const isOpen = count(0, width * 2) < 0.6 && count(0, land.length) > 0.2 && count(0, land.length) < 0.85
  if (!isOpen || count((height - 3) * width, land.length) < STANDING) return undefined
  return measureGrain(colours, land, width) < MOST_GRAIN ? keepMain(land, width) : undefined
}

/** How much the light changes from pixel to pixel where there is no land. */
function measureGrain(colours: Colour[], land: Float32Array, width: number): number {
  let [sum, count] = [0, 0]
  for (let pixel = width; pixel < land.length; pixel++) {
    if (land[pixel] || land[pixel - width]) continue
    sum += Math.abs(colours[pixel][0] - colours[pixel - width][0])
    count++
  }
  return sum / Math.max(1, count)
}

const SKY = 0.34
/** How much of the lower edge belongs to houses and hills. */
const STANDING = 0.6
const LEAST_SKY_LIGHT = 75
/** Wallpaper and peel have a grain, a sky has none. */
const MOST_GRAIN = 3.4
const BLUE = -22

/** Things are neither dust nor the whole view, and few of them leave the photo on several sides. */
function standsAlone(mask: Float32Array, width: number): boolean {
  let [area, edge, around] = [0, 0, 0]
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (mask[pixel] > 0.5) area++
    const [x, y] = [pixel % width, Math.floor(pixel / width)]
    if (x > 1 && x < width - 2 && y > 1) continue
    around++
    if (mask[pixel] > 0.5) edge++
  }
  const share = area / mask.length
  return share > 0.03 && share < 0.8 && edge / around < 0.22
}
