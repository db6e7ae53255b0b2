import { workerData } from 'node:worker_threads'
import type { Raster } from '../pictures/kit/Raster'
import { traceFace } from './fillShape'
import { dropDoubles, findFaces } from './findFaces'
import { findPeople } from './findPeople'
import { hasGlasses } from './hasGlasses'
import { judgeFineness, measureSpot } from './judgeFineness'
import { markFace } from './markFace'
import { readNet } from './nets/readNet'
import { runNet } from './nets/runNet'
import { readColours } from './readColours'
import type { Face, Point, Seen } from './Seen'

/** In how many pixels faces are looked for: few show those that fill the photo, many those of a group. */
const SIZES = [128, 192, 320, 608]
/** Heads that lean on a shoulder, and photos that lie on their side. */
const TURNS = [30, -30, 90, -90].map(degrees => (degrees * Math.PI) / 180)

const { weightsFolder }: { weightsFolder: string } = workerData
const people = readNet(weightsFolder, 'people')
const faces = readNet(weightsFolder, 'faces')
const points = readNet(weightsFolder, 'points')

/** Finds the people in a photo and their faces. */
export async function lookAt(photo: Raster): Promise<Seen> {
  const { width, height } = photo
  const figure = await findPeople(photo, square => runNet(square, people.steps, people.weights))
  const seen = searchFaces(photo, figure).map((marks): Face => {
    const { x, y, across, down } = measureSpot(traceFace(marks))
    const box = { x: x - across, y: y - down, width: across * 2, height: down * 2 }
    return { box, points: marks, ...readColours(photo, figure, marks), hasGlasses: hasGlasses(photo, marks) }
  })
  dropScraps(figure, width, seen)
  const plain = { width, height, figure, faces: seen.toSorted((a, b) => b.box.height - a.box.height) }
  return { ...plain, fine: judgeFineness(plain) }
}

function searchFaces(photo: Raster, figure: Float32Array): Point[][] {
  const search = (sizes: number[], angle = 0) =>
    dropDoubles(sizes.flatMap(size => findFaces(photo, faces.weights, size, angle))).flatMap(place => {
      const marks = markFace(photo, place, points.weights)
      return marks ? [marks] : []
    })
  const upright = search(SIZES)
  if (upright.length || !figure.some(value => value > 0.5)) return upright
  for (const angle of TURNS) {
    const turned = search(SIZES.slice(1, 3), angle)
    if (turned.length) return turned
  }
  return []
}

const CELL = 4
const LEAST_SHARE = 0.12

/** Small pieces that hang together with nobody were taken for people by mistake. */
function dropScraps(figure: Float32Array, width: number, faces: Face[]) {
  const height = figure.length / width
  const [columns, rows] = [Math.ceil(width / CELL), Math.ceil(height / CELL)]
  const pieces = new Int32Array(columns * rows)
  const sizes = [0]
  const isFigure = (cell: number) => {
    const [x, y] = [(cell % columns) * CELL, Math.floor(cell / columns) * CELL]
    return figure[y * width + x] > 0.3
  }
  for (let start = 0; start < pieces.length; start++) {
    if (pieces[start] || !isFigure(start)) continue
    const piece = sizes.length
    const queue = [start]
    pieces[start] = piece
    sizes.push(0)
    for (let cell = queue.pop(); cell !== undefined; cell = queue.pop()) {
      sizes[piece]++
      const x = cell % columns
      const near = [cell - columns, cell + columns]
      if (x > 0) near.push(cell - 1)
      if (x < columns - 1) near.push(cell + 1)
      for (const other of near) {
        if (other < 0 || other >= pieces.length || pieces[other] || !isFigure(other)) continue
        pieces[other] = piece
        queue.push(other)
      }
    }
  }
  const least = Math.max(...sizes) * LEAST_SHARE
  const isKept = sizes.map(size => size > least)
  for (const { box } of faces) {
    const x = Math.min(columns - 1, Math.max(0, Math.floor((box.x + box.width / 2) / CELL)))
    const y = Math.min(rows - 1, Math.max(0, Math.floor((box.y + box.height / 2) / CELL)))
    isKept[pieces[y * columns + x]] = true
  }
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const x = pixel % width
    const piece = pieces[Math.floor((pixel - x) / width / CELL) * columns + Math.floor(x / CELL)]
    if (piece && !isKept[piece]) figure[pixel] = 0
  }
}
