import { blurPlane } from '../../sight/plane/blurPlane'
import { resizePlane } from '../../sight/plane/resizePlane'
import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'
import { clamp } from '../kit/Raster'
import type { Body } from './takeBody'

// All in lengths from the eyes to the chin, seen from the chin.

/** Where a neck begins behind the jaw. */
const TOP = -0.4
/** So far down skin shows through an open collar. */
const OPEN = 1.7
/** Above that a neck is smooth: there was another chin. */
const OWN = { from: 0.1, to: 0.45 }
/** The same for whoever has none of the hair that grows there. */
const SMOOTH = { from: 1.2, to: 1.6 }
/** Half the width of a neck at least and at most, and how far inside the jaw it begins. */
const [SLIM, WIDE, INSET] = [0.38, 0.46, 0.1]
/** How far above the chin one sees how wide that is. */
const JAW = 0.2
/** Corners between jaw, neck and collar are that round. */
const CORNER = 0.26
/** How dark a neck is at its sides, and where nothing else is known. */
const [ROUND, SHADE] = [0.2, [0.92, 0.83, 0.79]]
/** How much the face itself says about the colour of its neck. */
const OWN_TONE = 0.03
/** How softly both kinds of skin meet. */
const SOFT = 0.12
/** Thinner scraps of an old head go. */
const SCRAP = 0.035

type Head = {
  /** The colour of its face. */
  tone: number[]
  /** Whether hair may grow on their chest. */
  isHairy: boolean
  /** Where it will be, 0 to 1. */
  shape: Float32Array
}

/** Gives a body the skin of somebody else, and a neck up to their jaw. */
export function growNeck(body: Body, head: Head, length: number): Photo {
  const { photo, skin, whole, neck, chin, tone } = body
  const { raster, seen } = photo
  const { width } = seen
  const data = Uint8Array.from(raster.data)
  const shift = (value: number, channel: number) => {
    const [from, to] = [tone[channel], head.tone[channel]]
    return clamp(to * (value / from) ** (to > from ? 0.85 : 1))
  }
  for (let pixel = 0; pixel < skin.length; pixel++)
    for (let channel = 0; skin[pixel] && channel < 3; channel++) {
      const at = pixel * 3 + channel
      data[at] += (shift(data[at], channel) - data[at]) * skin[pixel]
    }
  const smooth = spreadSkin(data, body, head.tone, length)
  const half = Math.min(WIDE, Math.max(SLIM, neck.half / length)) * length
  const firm = blurPlane(seen.figure, width, Math.round(length * SCRAP))
  const figure = seen.figure.map((value, pixel) => {
    const down = (Math.floor(pixel / width) - chin) / length
    if (down < TOP * 2 || down > SMOOTH.to) return value
    const aside = Math.abs((pixel % width) - neck.x) / half
    // Of another jaw nothing is left.
    const jaw = rise(OWN.to, OWN.from, down) * rise(1.8, 1.5, aside)
    const chest = head.isHairy ? 0 : rise(SMOOTH.to, SMOOTH.from, down) * rise(1.15, 0.85, aside)
    const old = skin[pixel] * Math.max(jaw, chest)
    return value * (1 - old) * rise(0.3, 0.6, firm[pixel])
  })
  const sides = findJaw(head.shape, width, Math.round(chin - JAW * length))
  const column = drawColumn({ neck: { ...neck, half }, chin, jaw: sides, width, length }, figure.length)
  const taken = figure.map((value, pixel) => Math.max(value, column[pixel], head.shape[pixel]))
  const round = roundCorners(taken, { ...seen, radius: CORNER * length })
  // Where skin goes on as skin, nobody sees from where on it is their own.
  const [near, bare] = [figure, skin].map(plane => blurPlane(plane, width, Math.round(length * SOFT)))
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const down = (Math.floor(pixel / width) - chin) / length
    if (down < TOP || down > OPEN) continue
    const x = pixel % width
    const aside = Math.abs(x - neck.x) / half
    const below = Math.min(x - sides[0], sides[1] - x) / length + Math.max(0, down + JAW) * 1.5
    const corner = round[pixel] * Math.max(whole[pixel], rise(1.5, 1.2, aside)) * rise(0, 0.06, below)
    const fill = Math.max(column[pixel], corner)
    if (!fill) continue
    const own = figure[pixel] * (1 - skin[pixel] * rise(0.1, 0.3, bare[pixel]) * rise(1, 0.5, near[pixel]))
    const light = 1 - ROUND * Math.min(1, aside) ** 3
    for (let channel = 0; channel < 3; channel++) {
      const at = pixel * 3 + channel
      const usual = smooth[channel][pixel] * light
      data[at] = clamp(usual + (data[at] - usual) * own)
    }
    figure[pixel] = Math.max(figure[pixel], fill)
  }
  return { raster: { ...raster, data }, seen: { ...seen, figure } }
}

type Place = Pick<Body, 'neck' | 'chin'> & { jaw: number[]; width: number; length: number }

/** Where a head ends at both sides in one row. */
function findJaw(head: Float32Array, width: number, level: number): [number, number] {
  const row = head.subarray(level * width, (level + 1) * width)
  return [row.findIndex(value => value > 0.5), row.findLastIndex(value => value > 0.5)]
}

/** From under the jaw straight down. */
function drawColumn({ neck, chin, jaw: [left, right], width, length }: Place, pixels: number): Float32Array {
  const column = new Float32Array(pixels)
  for (let pixel = 0; pixel < column.length; pixel++) {
    const down = (Math.floor(pixel / width) - chin) / length
    if (down < TOP || down > OPEN) continue
    const x = pixel % width
    const room = Math.min(x - left, right - x) / length + Math.max(0, down) * 1.2
    const aside = Math.abs(x - neck.x) / neck.half
    column[pixel] = rise(1.04, 0.96, aside) * rise(OPEN, OPEN - 0.1, down) * rise(INSET, INSET + 0.05, room)
  }
  return column
}

const CELL = 4

/** Fills what is narrower than two radii, and no more than that. */
function roundCorners(
  mask: Float32Array,
  { width, height, radius }: { width: number; height: number; radius: number },
): Float32Array {
  const size = { width: Math.ceil(width / CELL), height: Math.ceil(height / CELL) }
  const reach = Math.round(radius / CELL)
  const disc: number[][] = []
  for (let y = -reach; y <= reach; y++)
    for (let x = -reach; x <= reach; x++) if (Math.hypot(x, y) <= reach + 0.3) disc.push([x, y])
  const spread = (plane: Float32Array) => {
    const result = new Float32Array(plane.length)
    for (let cell = 0; cell < plane.length; cell++) {
      if (plane[cell] < 0.5) continue
      const [x, y] = [cell % size.width, Math.floor(cell / size.width)]
      // Inside nothing new comes.
      const isEdge = [1, -1, size.width, -size.width].some(step => plane[cell + step] < 0.5)
      result[cell] = 1
      if (isEdge)
        for (const [dx, dy] of disc)
          if (x + dx >= 0 && x + dx < size.width && y + dy >= 0 && y + dy < size.height)
            result[cell + dy * size.width + dx] = 1
    }
    return result
  }
  const wide = spread(resizePlane(mask, { width, height }, size))
  const closed = spread(wide.map(value => 1 - value)).map(value => 1 - value)
  return resizePlane(blurPlane(closed, size.width, 1), size, { width, height }).map(value =>
    rise(0.3, 0.7, value),
  )
}

/** The colours of the neck, also where it was hidden. */
function spreadSkin(data: Uint8Array, { photo, skin, neck, chin }: Body, tone: number[], length: number) {
  const { width } = photo.seen
  const known = skin.map((value, pixel) => {
    const [aside, down] = [(pixel % width) - neck.x, Math.floor(pixel / width) - chin]
    return Math.abs(aside) < neck.half * 1.1 && down > 0 && down < length ? value : 0
  })
  const radius = Math.round(length * 0.16)
  const spread = (plane: Float32Array) => {
    const near = blurPlane(plane, width, radius)
    const far = blurPlane(plane, width, radius * 3)
    return near.map((value, pixel) => value + far[pixel] * 0.05)
  }
  const weights = spread(known)
  return [0, 1, 2].map(channel => {
    const sums = spread(known.map((value, pixel) => value * data[pixel * 3 + channel]))
    const usual = tone[channel] * SHADE[channel]
    return sums.map((sum, pixel) => (sum + usual * OWN_TONE) / (weights[pixel] + OWN_TONE))
  })
}
