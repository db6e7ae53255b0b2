import { workerData } from 'node:worker_threads'
import type { Raster } from '../pictures/kit/Raster'
import { dropDoubles, findFaces } from './findFaces'
import { findPeople } from './findPeople'
import { judgeFineness } from './judgeFineness'
import { markFace } from './markFace'
import { readNet } from './nets/readNet'
import { runNet } from './nets/runNet'
import { readColours } from './readColours'
import type { Face, Seen } from './Seen'

/** Together these two find the most faces: large ones and those of a group. */
const LOOKS = [416, 608]

const { weightsFolder }: { weightsFolder: string } = workerData
const people = readNet(weightsFolder, 'people')
const faces = readNet(weightsFolder, 'faces')
const points = readNet(weightsFolder, 'points')

/** Finds the people in a photo and their faces. */
export async function lookAt(photo: Raster): Promise<Seen> {
  const { width, height } = photo
  const figure = await findPeople(photo, square => runNet(square, people.steps, people.weights))
  const found = []
  for (const side of LOOKS) found.push(...(await findFaces(photo, faces.weights, side)))
  const seen: Face[] = []
  for (const { score: _, ...box } of dropDoubles(found)) {
    const marks = await markFace(photo, box, points.weights)
    seen.push({ box, points: marks, ...readColours(photo, figure, marks) })
  }
  dropScraps(figure, width, seen)
  const plain = { width, height, figure, faces: seen.toSorted((a, b) => b.box.height - a.box.height) }
  return { ...plain, fine: judgeFineness(plain) }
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
