/*
 * Paints a person from a few ovals, with no image file, so that tests know where everything lies.
 * Pixels, figure and face points are all reckoned from the same middle and must change together.
 * The group copies that one photo three times and moves only what depends on the place of a face.
 */
import { judgeFineness } from '../../sight/judgeFineness'
import type { Photo, Point } from '../../sight/Seen'
import { channelsOf } from '../kit/colours'

type Look = {
  skin?: string
  clothes?: string
  ground?: string
  light?: number
  /** Down to the chest. */
  hair?: string
}

const WIDTH = 300
const HEIGHT = 400
const MIDDLE = { x: 150, y: 140 }

/** Somebody in front of a wall, as plain as possible: an oval face with eyes over broad shoulders. */
export function createTestPhoto({
  skin = '#c68458',
  clothes = '#2f6fc4',
  ground = '#8a8f94',
  light = 0.95,
  hair,
}: Look = {}): Photo {
  const data = new Uint8Array(WIDTH * HEIGHT * 3)
  const figure = new Float32Array(WIDTH * HEIGHT)
  const isOval = (x: number, y: number, across: number, down: number) => Math.hypot(x / across, y / down) < 1
  for (let pixel = 0; pixel < figure.length; pixel++) {
    const [x, y] = [(pixel % WIDTH) - MIDDLE.x, Math.floor(pixel / WIDTH) - MIDDLE.y]
    const isFace = isOval(x, y, 48, 66)
    const isEye = isOval(Math.abs(x) - 20, y + 8, 9, 5)
    const isBody = isOval(x, y - 220, 120, 150)
    const isHair = hair && !isFace && Math.abs(x) < 72 && y > -80 && y < 130
    figure[pixel] = isFace || isBody || isHair ? 1 : 0
    // The first match wins: eyes lie over the face, and hair over the clothes, as it hangs down to
    // row 269 while the body begins at about row 210.
    const colour = isEye ? '#f4f4f4' : isFace ? skin : isHair ? hair : isBody ? clothes : ground
    data.set(channelsOf(colour), pixel * 3)
  }
  // Both ends are included, so `count` must be at least 2, and the last point of a closed oval
  // falls on its first.
  const arc = (count: number, at: (share: number) => Point): Point[] =>
    Array.from({ length: count }, (_, index) => at(index / (count - 1)))
  const { x, y } = MIDDLE
  const oval = (left: number, top: number, across: number, down: number, count: number) =>
    arc(count, share => [
      left + Math.cos(share * Math.PI * 2) * across,
      top + Math.sin(share * Math.PI * 2) * down,
    ])
  // The order matters, as others read these 68 points by index: jaw, brows, nose, its base, both
  // eyes, mouth. The chin is point 8 at (150, 206), the tip of the nose point 30 at (150, 156).
  const points = [
    ...arc(17, share => [x - Math.cos(share * Math.PI) * 48, y + Math.sin(share * Math.PI) * 66]),
    ...arc(10, share => [x - 34 + share * 68, y - 24]),
    ...arc(4, share => [x, y - 8 + share * 24]),
    ...arc(5, share => [x - 8 + share * 16, y + 20]),
    ...oval(x - 20, y - 8, 9, 5, 6),
    ...oval(x + 20, y - 8, 9, 5, 6),
    ...oval(x, y + 38, 18, 7, 20),
  ]
  const box = { x: x - 48, y: y - 50, width: 96, height: 116 }
  const faces = [{ box, points, skin, light, hair: hair ?? skin, clothes, hasGlasses: false }]
  const seen = { width: WIDTH, height: HEIGHT, figure, faces }
  return { raster: { data, width: WIDTH, height: HEIGHT }, seen: { ...seen, fine: judgeFineness(seen) } }
}

/** The same person three times, side by side. */
export function createTestGroup(): Photo {
  const { raster, seen } = createTestPhoto()
  const [face] = seen.faces
  const wide = { width: WIDTH * 3, height: HEIGHT }
  const data = new Uint8Array(wide.width * wide.height * 3)
  const figure = new Float32Array(wide.width * wide.height)
  for (let pixel = 0; pixel < figure.length; pixel++) {
    // The row is taken from the wide photo, the column from within one copy: pixel 1250 is column
    // 350 of row 1, and reads column 50 of row 1, which is 350.
    const from = Math.floor(pixel / wide.width) * WIDTH + (pixel % WIDTH)
    figure[pixel] = seen.figure[from]
    data.set(raster.data.subarray(from * 3, from * 3 + 3), pixel * 3)
  }
  const faces = [0, WIDTH, WIDTH * 2].map(away => ({
    ...face,
    box: { ...face.box, x: face.box.x + away },
    points: face.points.map(([x, y]): Point => [x + away, y]),
  }))
  // Here `fine` is the same array as `figure`, so writing to one changes both.
  return { raster: { ...wide, data }, seen: { ...wide, figure, fine: figure, faces } }
}
