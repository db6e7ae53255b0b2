/*
 * Paints a picture as layers of strokes, from the broadest brush to the finest. For each layer,
 * places are chosen by comparing the canvas so far with the source, then shuffled, and `drag`
 * paints them one after another straight into the shared canvas, so later strokes cover earlier
 * ones. `lightBody` afterwards takes such a canvas and shades its colours by the thickness of the
 * paint, without changing the canvas.
 */
import { createRandom, type Random } from '../../pictures/kit/chance'
import { blurPlane } from './blurPlane'
import type { ColourPlanes } from './colourPlanes'
import { softenPlane } from './drawContours'
import type { Flow } from './findFlow'

type Canvas = { colours: ColourPlanes /** How thick the paint lies. */; body: Float32Array; width: number }
type Stroke = {
  x: number
  y: number
  radius: number
  colour: number[]
  length: number
  bristles: Float32Array
}

/** The radii of the brushes in a picture whose long side is 1024. */
const BRUSHES = [26, 13, 7, 4, 2.2]
const GROUND = [0.55, 0.45, 0.36]
const BRISTLES = 24
const REACH = 5
/** How much strokes differ in lightness and warmth. */
const VARIETY = 0.05

/** Paints a picture from broad brushes to fine ones; these come only where `fine` asks for them. */
export function layStrokes(source: ColourPlanes, width: number, flow: Flow, fine: Float32Array): Canvas {
  const height = source[0].length / width
  const unit = Math.max(width, height) / 1024
  // Places, order, colours and strokes all draw from this one generator, so an added or dropped
  // call shifts everything after it.
  const random = createRandom(3)
  const canvas: Canvas = {
    colours: GROUND.map(value => new Float32Array(source[0].length).fill(value)) as ColourPlanes,
    body: new Float32Array(source[0].length),
    width,
  }
  for (const [layer, brush] of BRUSHES.entries()) {
    const radius = brush * unit
    const soft = Math.max(1, Math.round(radius * 0.35))
    // Broad brushes aim at a blurred source, so that a single pixel does not decide the colour of
    // a large stroke.
    const model = radius > 1.5 ? (source.map(plane => blurPlane(plane, width, soft)) as ColourPlanes) : source
    const gap = radius * 1.1
    const places: [x: number, y: number, order: number][] = []
    for (let row = 0; row < height; row += gap) {
      for (let column = 0; column < width; column += gap) {
        const x = Math.min(width - 1, Math.max(0, column + (random() - 0.5) * gap))
        const y = Math.min(height - 1, Math.max(0, row + (random() - 0.5) * gap))
        const pixel = (y | 0) * width + (x | 0)
        // The smallest radius allowed here: 9 where `fine` is 0, about 3.5 where it is 0.5, so
        // that brush 4 still paints and 2.2 does not.
        const finest = 9 - 8.5 * Math.min(1, fine[pixel] * 1.3)
        // The first layer skips both tests and so covers the ground. Later ones leave out places
        // whose colour is already close, judged before any stroke of their own layer.
        if (layer && (brush < finest || isPainted(canvas, model, pixel, 0.07 * (1.6 - fine[pixel])))) continue
        places.push([x, y, random()])
      }
    }
    // In the order of the grid, strokes would overlap like roof tiles; random order hides the
    // rows.
    places.sort((a, b) => a[2] - b[2])
    for (const [x, y] of places) {
      const pixel = (y | 0) * width + (x | 0)
      const colour = mixColour(model, pixel, VARIETY * (1 - 0.7 * fine[pixel]), random)
      const bristles = Float32Array.from({ length: BRISTLES }, random)
      // Between 3 and 7 radii long.
      const length = REACH * radius * (0.6 + random() * 0.8)
      const tolerance = 0.16 + 0.1 * (1 - fine[pixel])
      drag(canvas, { x, y, radius, colour, length, bristles }, { model, flow, tolerance }, random)
    }
  }
  return canvas
}

function isPainted({ colours }: Canvas, model: ColourPlanes, pixel: number, tolerance: number): boolean {
  // The tolerance is for the three channel differences added up, not for each one.
  return differ(model, pixel, [colours[0][pixel], colours[1][pixel], colours[2][pixel]]) < tolerance
}

function differ([red, green, blue]: ColourPlanes, pixel: number, [r, g, b]: number[]): number {
  return Math.abs(red[pixel] - r) + Math.abs(green[pixel] - g) + Math.abs(blue[pixel] - b)
}

function mixColour(
  [red, green, blue]: ColourPlanes,
  pixel: number,
  variety: number,
  random: Random,
): number[] {
  // Lightness moves all channels alike, by up to `variety` either way; warmth moves red and blue
  // in opposite directions by up to half of that.
  const light = (random() - 0.5) * variety * 2
  const warmth = (random() - 0.5) * variety
  return [red[pixel] + light + warmth, green[pixel] + light, blue[pixel] + light - warmth]
}

type Guide = { model: ColourPlanes; flow: Flow; tolerance: number }

/** One stroke: it follows the flow, gets drier, and ends where the colour would be wrong. */
function drag(
  { colours, body, width }: Canvas,
  stroke: Stroke,
  { model, flow, tolerance }: Guide,
  random: Random,
) {
  const height = body.length / width
  const { radius, colour, length, bristles } = stroke
  const [first, second, third] = colours
  let { x, y } = stroke
  const start = (y | 0) * width + (x | 0)
  // The flow has no front, so chance decides which way the stroke sets out.
  const side = random() < 0.5 ? -1 : 1
  let [right, down] = [flow.across[start] * side, flow.down[start] * side]
  const step = Math.max(0.5, Math.min(1, radius * 0.4))
  // The largest turn per step, in radians: over a path as long as the radius, it adds up to 0.55
  // at most.
  const most = (0.55 * step) / radius
  const thickness = (0.5 + random() * 0.5) * Math.min(1, radius / 6)
  for (let along = 0; along < length; along += step) {
    const pixel = (y | 0) * width + (x | 0)
    // The first radius of the path is painted whatever the colour below, so a stroke does not end
    // as a mere dot.
    if (along > radius && differ(model, pixel, colour) > tolerance) break
    // A brush turns only as tightly as it is wide, or little stars appear.
    const sign = flow.across[pixel] * right + flow.down[pixel] * down < 0 ? -1 : 1
    const [toRight, toDown] = [flow.across[pixel] * sign, flow.down[pixel] * sign]
    // The signed angle from the present direction to that of the flow.
    const wanted = Math.atan2(right * toDown - down * toRight, right * toRight + down * toDown)
    const turn = Math.min(most, Math.max(-most, wanted))
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    ;[right, down] = [right * cos - down * sin, right * sin + down * cos]
    // Both ends taper, and the root makes them round. At radius 10 the stroke starts about 2
    // pixels to either side and has full width after some 9 pixels.
    const ends = Math.min(1, (along + 0.4) / (radius * 0.9), (length - along + 0.4) / (radius * 1.2))
    const half = radius * Math.sqrt(ends)
    const dryness = (along / length) * 0.88
    // Less than a pixel apart, so that slanting strokes leave no holes.
    for (let offset = -half; offset <= half; offset += 0.7) {
      const px = (x - down * offset + 0.5) | 0
      const py = (y + right * offset + 0.5) | 0
      if (px < 0 || py < 0 || px >= width || py >= height) continue
      // Offsets from -radius to radius map to 0 to 23, which fits the 24 bristles; `half` must
      // therefore not exceed `radius`.
      const bristle = bristles[((offset / radius + 1) * 11.5) | 0]
      const edge = 1 - (offset / radius) ** 4
      // A full bristle still covers wholly at the start, where 0.9 * 2.1 is cut to 1; an empty one
      // near the end covers only about a fifth.
      const cover = Math.min(1, Math.max(0, edge * 0.9 * (bristle + 1.1 - dryness)))
      const shade = 1 + (bristle - 0.5) * 0.07
      const at = py * width + px
      first[at] += (colour[0] * shade - first[at]) * cover
      second[at] += (colour[1] * shade - second[at]) * cover
      third[at] += (colour[2] * shade - third[at]) * cover
      body[at] += ((bristle * 0.7 + 0.3) * thickness - body[at]) * cover
    }
    x += right * step
    y += down * step
    // Checked after moving, because the next round reads the flow and the model at this place.
    if (x < 0 || y < 0 || x >= width || y >= height) break
  }
}

/** Light from the upper left on thick paint. */
export function lightBody({ colours, body, width }: Canvas, strength: number): ColourPlanes {
  const soft = softenPlane(body, width, 0.7)
  return colours.map(plane =>
    plane.map((value, pixel) => {
      const across = (soft[pixel + 1] ?? 0) - (soft[pixel - 1] ?? 0)
      const down = (soft[pixel + width] ?? soft[pixel]) - (soft[pixel - width] ?? soft[pixel])
      // Paint that gets thicker to the right and downwards faces the light and turns brighter; the
      // limits keep ridges from glaring.
      const light = Math.min(0.22, Math.max(-0.22, (across * 0.6 + down) * strength))
      // The added part lets highlights show on black too, where multiplying alone would change
      // nothing.
      return value * (1 + light) + Math.max(0, light) * 0.25
    }),
  ) as ColourPlanes
}
