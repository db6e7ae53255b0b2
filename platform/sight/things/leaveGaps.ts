import { type Colour, distance } from '../colourGroups'
import { flood, keepMain } from '../pieces'
import { blurPlane } from '../plane/blurPlane'

/** How far from a place the ground beside the thing still tells what lies behind it, as a share of the width. */
const REACH = 0.4
/** Colours this close to that ground may be the same. Of coloured ground some lies in shade. */
const NEAR = 20
const HUE = 0.94
const DEEPER = 3
const SHADE = { least: 0.2, most: 1.45 }
const COLOURFUL = 0.3
const PALE = 14
/** Of the thing's size: smaller places are reflections, larger ones the thing itself. */
const SIZE = { least: 0.006, most: 0.6 }
/** How much the colours must change all around a gap. */
const LEAST_EDGE = 20
const FIRM = 0.7
const ROUNDS = 8

/** What is behind a thing shows through a handle, between the legs of a chair and under a headband. */
export function leaveGaps(whole: Float32Array, colours: Colour[], width: number): Float32Array {
  const area = whole.reduce((sum, value) => sum + value, 0)
  let figure = whole
  // What lies further in looks like the gap beside it.
  for (let round = 0; round < ROUNDS; round++) figure = openGaps(figure, area, colours, width)
  return (figure !== whole && keepMain(figure, width)) || whole
}

function openGaps(figure: Float32Array, area: number, colours: Colour[], width: number) {
  const ground = spreadGround(figure, colours, width)
  const alike = colours.map((colour, pixel) =>
    figure[pixel] > 0.5 && isAlike(colour, ground[pixel]) ? 1 : 0,
  )
  const firm = blurPlane(Float32Array.from(alike), width, 1)
  const result = figure.slice()
  const done = new Uint8Array(figure.length)
  for (let start = 0; start < figure.length; start++) {
    if (done[start] || firm[start] < FIRM) continue
    const gap = flood([start], width, figure.length, pixel => firm[pixel] >= FIRM)
    const pixels = Array.from(gap.keys()).filter(pixel => gap[pixel])
    for (const pixel of pixels) done[pixel] = 1
    const share = pixels.length / area
    if (share < SIZE.least || share > SIZE.most || measureEdge(gap, figure, colours, width) < LEAST_EDGE)
      continue
    for (const pixel of pixels)
      for (const near of [0, -1, 1, -width, width]) if (alike[pixel + near]) result[pixel + near] = 0
  }
  return result
}

function isAlike(colour: Colour, ground?: Colour): boolean {
  if (!ground) return false
  if (distance(colour, ground) < NEAR) return true
  const [own, other] = [colour, ground].map(([, red, yellow]) => Math.hypot(red, yellow))
  const [light, full] = [colour[0] + 8, ground[0] + 8]
  if (light < full * SHADE.least || light > full * SHADE.most) return false
  if (other < full * COLOURFUL) return Math.hypot(colour[1] - ground[1], colour[2] - ground[2]) < PALE
  const isSameHue = (colour[1] * ground[1] + colour[2] * ground[2]) / (own * other) > HUE
  const depth = (own / light) * (full / other)
  return isSameHue && depth > 1 / DEEPER && depth < DEEPER
}

/** The mean colour of the ground near each place. */
function spreadGround(figure: Float32Array, colours: Colour[], width: number): (Colour | undefined)[] {
  const reach = Math.round(width * REACH)
  const share = blurPlane(
    figure.map(value => 1 - value),
    width,
    reach,
  )
  const [light, red, yellow] = [0, 1, 2].map(channel =>
    blurPlane(
      figure.map((value, pixel) => (1 - value) * colours[pixel][channel]),
      width,
      reach,
    ),
  )
  return colours.map((_, pixel) => {
    const part = share[pixel]
    return part > 0.004 ? [light[pixel] / part, red[pixel] / part, yellow[pixel] / part] : undefined
  })
}

/** How much colours change on the way out of a gap into the thing. */
export function measureEdge(gap: Uint8Array, figure: Float32Array, colours: Colour[], width: number): number {
  const changes: number[] = []
  for (let pixel = 0; pixel < gap.length; pixel++) {
    if (!gap[pixel]) continue
    for (const step of [-1, 1, -width, width]) {
      const out = pixel + step * 4
      if (gap[pixel + step] || !colours[out] || figure[out] < 0.5 || gap[out]) continue
      changes.push(distance(colours[pixel], colours[out]))
    }
  }
  return changes.toSorted((a, b) => a - b)[Math.floor(changes.length * 0.7)] ?? 0
}
