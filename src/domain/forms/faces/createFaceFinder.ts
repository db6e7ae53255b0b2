import { FACE_OF_GREY, MOST_GREYS } from './faceOfGrey'

/** A box is exact to these pixels. */
const FINE = 5
const COARSE = 20
/** Of the hundred pixels of a cell: what is less is a speck. */
const LEAST_PIXELS = 2
const LEAST_AREA = 100
const MOST_FACES = 4

export interface FoundFace {
  /** [x, y, width, height] in pixels. */
  box: number[]
  /** The part of the picture in its box as RGBA values: the face white, everything else black. */
  cutOut: () => Uint8ClampedArray<ArrayBuffer>
}

/** Finds the faces of an annotation, which may come in strips so that nobody has to wait for a large one. */
export function createFaceFinder(width: number, height: number) {
  const faces = new Uint8Array(width * height)
  // Narrow cells tell exactly where a face begins and ends, and their length keeps specks out.
  const upright = createCells(width, height, FINE, COARSE)
  const flat = createCells(width, height, COARSE, FINE)

  /** Takes the RGBA values of whole rows. */
  function read(top: number, pixels: Uint8ClampedArray): void {
    const start = top * width
    for (let place = start, at = 0; at < pixels.length; place++, at += 4) {
      const face = FACE_OF_GREY[pixels[at]]
      if (!face) continue
      faces[place] = face
      const y = Math.floor(place / width)
      const x = place - y * width
      upright.count(face, x, y)
      flat.count(face, x, y)
    }
  }

  function cutOut(face: number, [left, top, across, down]: number[]) {
    const values = new Uint32Array(across * down)
    for (let y = 0, at = 0; y < down; y++) {
      const row = (top + y) * width + left
      for (let x = 0; x < across; x++) values[at++] = faces[row + x] === face ? WHITE : BLACK
    }
    return new Uint8ClampedArray(values.buffer)
  }

  /** At most four of those that are wanted: from left to right, or the largest first if there are more. */
  function find(isWanted: (box: number[]) => boolean = () => true): FoundFace[] {
    const found: FoundFace[] = []
    for (let face = 1; face <= MOST_GREYS; face++) {
      const [columns, rows] = [upright.findColumns(face), flat.findRows(face)]
      if (!columns || !rows) continue
      const [x, y] = [columns.first * FINE, rows.first * FINE]
      const across = Math.min((columns.last + 1) * FINE, width) - x
      const down = Math.min((rows.last + 1) * FINE, height) - y
      const box = [x, y, across, down]
      if (across * down >= LEAST_AREA && isWanted(box)) found.push({ box, cutOut: () => cutOut(face, box) })
    }
    const byPlace = ({ box: [x, y] }: FoundFace, { box: [otherX, otherY] }: FoundFace) =>
      x - otherX || y - otherY
    if (found.length <= MOST_FACES) return found.sort(byPlace)
    return found.sort((a, b) => areaOf(b) - areaOf(a) || byPlace(a, b)).slice(0, MOST_FACES)
  }

  return { read, find }
}

const BLACK = 0xff000000
const WHITE = 0xffffffff

const areaOf = ({ box: [, , width, height] }: FoundFace) => width * height

/** Counts the pixels of each face in the cells of a grid. */
function createCells(width: number, height: number, cellWidth: number, cellHeight: number) {
  const columns = Math.ceil(width / cellWidth)
  const rows = Math.ceil(height / cellHeight)
  const counts = new Uint8Array((MOST_GREYS + 1) * rows * columns)

  function findEnds(face: number, placeOf: (cell: number) => number) {
    const start = face * rows * columns
    let [first, last] = [Number.POSITIVE_INFINITY, -1]
    for (let cell = 0; cell < rows * columns; cell++) {
      if (counts[start + cell] < LEAST_PIXELS) continue
      first = Math.min(first, placeOf(cell))
      last = Math.max(last, placeOf(cell))
    }
    return last < 0 ? undefined : { first, last }
  }

  return {
    count(face: number, x: number, y: number): void {
      const row = face * rows + Math.floor(y / cellHeight)
      counts[row * columns + Math.floor(x / cellWidth)]++
    },
    findColumns: (face: number) => findEnds(face, cell => cell % columns),
    findRows: (face: number) => findEnds(face, cell => Math.floor(cell / columns)),
  }
}
