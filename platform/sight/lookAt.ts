import type { Raster } from '../pictures/kit/Raster'
import { dropGlow } from './dropGlow'
import { dropHaze } from './dropHaze'
import { dropScraps } from './dropScraps'
import { dropWall } from './dropWall'
import { traceFace } from './fillShape'
import { dropDoubles, findFaces } from './findFaces'
import { findPeople } from './findPeople'
import { freeHair } from './freeHair'
import { hasGlasses } from './hasGlasses'
import { judgeFineness, measureSpot } from './judgeFineness'
import { judgeHalf } from './judgeHalf'
import { keepFrames } from './keepFrames'
import { markFace } from './markFace'
import { runNet } from './nets/runNet'
import type { Tensor } from './nets/Tensor'
import { openNet } from './openNet'
import type { Size } from './plane/resizePlane'
import { readColours } from './readColours'
import { regainTop } from './regainTop'
import type { Box, Face, Point, Seen } from './Seen'

/** In how many pixels faces are looked for: few show those that fill the photo, many those of a group. */
const SIZES = [128, 192, 320, 608]
const SIZES_OF_PARTS = [192, 416]
/** Where nobody is closer than this, in parts of the photo, many people may stand far away. */
const [FAR, SIZE_OF_CROWDS] = [0.16, 896]
/** Heads that lean on a shoulder, and photos that lie on their side. */
const TURNS = [30, -30, 90, -90].map(degrees => (degrees * Math.PI) / 180)

/** Finds the people in a photo and their faces. */
export async function lookAt(photo: Raster): Promise<Seen> {
  const { width, height } = photo
  const people = openNet('people')
  const parts = splitPhoto(photo)
  const isWhole = parts.length === 1
  let marks = searchFaces(photo, parts, isWhole ? SIZES : SIZES_OF_PARTS, 0)
  if (isWhole && marks.every(own => boxOf(own).height < Math.max(width, height) * FAR))
    marks = searchFaces(photo, parts, [...SIZES, SIZE_OF_CROWDS], 0)
  const look = (square: Tensor) => runNet(square, people.steps, people.weights)
  const figure = await findPeople(photo, look, parts, marks.map(boxOf))
  if (isWhole && figure.some(value => value > 0.5)) {
    for (const angle of TURNS) if (!marks.length) marks = searchFaces(photo, parts, SIZES.slice(1, 3), angle)
  }
  // In groups the net sees whole dresses by half.
  if (marks.length === 1) judgeHalf(photo, figure)
  const seen = marks.map((own): Face => {
    const glasses = { hasGlasses: hasGlasses(photo, own) }
    return { box: boxOf(own), points: own, ...readColours(photo, figure, own), ...glasses }
  })
  dropHaze(figure, width, seen)
  freeHair(photo, figure, seen)
  if (seen.length) dropWall(photo, figure)
  if (seen.length === 1) {
    dropGlow(photo, figure, seen)
    regainTop(photo, figure, seen)
  }
  keepFrames(photo, figure, seen)
  dropScraps(figure, width, seen)
  const faces = seen.toSorted((a, b) => b.box.height - a.box.height)
  const least = (faces[0]?.box.height ?? 0) * LEAST_FACE
  const plain = { width, height, figure, faces: faces.filter(({ box }) => box.height > least) }
  return { ...plain, fine: judgeFineness(plain) }
}

/** Beside the largest face, smaller ones are strangers far behind, or no faces. */
const LEAST_FACE = 0.2

const LONG = 1.9
const OVERLAP = 0.35

/** The nets look at squares: panoramas are looked at piece by piece. */
function splitPhoto({ width, height }: Size): Box[] {
  const [long, short] = [Math.max(width, height), Math.min(width, height)]
  if (long < short * LONG) return [{ x: 0, y: 0, width, height }]
  const side = Math.min(long, Math.max(Math.round(short * 1.2), Math.round(long / 4)))
  const count = Math.ceil((long - side) / (side * (1 - OVERLAP))) + 1
  return Array.from({ length: count }, (_, index) => {
    const start = Math.round(((long - side) * index) / Math.max(1, count - 1))
    return width > height ? { x: start, y: 0, width: side, height } : { x: 0, y: start, width, height: side }
  })
}

function searchFaces(photo: Raster, parts: Box[], sizes: number[], angle: number): Point[][] {
  const [faces, points] = [openNet('faces'), openNet('points')]
  const found = parts.flatMap(({ x, y, width, height }) => {
    const square = { x: x + width / 2, y: y + height / 2, side: Math.max(width, height), angle }
    return sizes.flatMap(size => findFaces(photo, faces.weights, square, size))
  })
  return dropDoubles(found).flatMap(place => {
    const marks = markFace(photo, place, points.weights)
    return marks ? [marks] : []
  })
}

/** A face from the hair to the chin, by its marks. */
export function boxOf(marks: Point[]): Box {
  const { x, y, across, down } = measureSpot(traceFace(marks))
  return { x: x - across, y: y - down, width: across * 2, height: down * 2 }
}
