import { fillShape } from '../fillShape'
import { middleOf } from '../middleOf'
import { keepMain } from '../pieces'
import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Point } from '../Seen'
import type { Marked } from './findEverybody'
import { findParts, type Parts } from './findParts'
import { type Head, measureHead } from './measureHead'
import { tintGroup } from './tintGroup'
import { type Canvas, GREY, type Shades, type Tint } from './tints'

const SKIN: Tint = [0.155, -0.032, -0.145]
const CHEEKS: Tint = [0.185, -0.052, -0.135]
const LIPS: Tint = [0.225, -0.085, -0.145]
/** Hair by how light it is beside white paper: nearly black, chestnut, honey, and white. */
const HAIR: [light: number, tint: Tint][] = [
  [0.12, [0.075, -0.008, -0.075]],
  [0.26, [0.115, -0.012, -0.115]],
  [0.42, [0.14, -0.01, -0.165]],
  [0.6, [0.13, -0.004, -0.16]],
  [0.74, [0.008, 0.002, -0.012]],
]
/** Walls and the sky behind somebody: slate in the shade, a pale blue in the light. */
const PLAIN: Shades = [
  [-0.045, 0.01, 0.014],
  [-0.055, 0.012, 0.02],
]
/** Rooms and houses: wood in the shade, cream in the light. */
const ROOM: Shades = [
  [0.03, 0.004, -0.04],
  [0.07, 0.014, -0.1],
]
const LEAVES: Shades = [
  [-0.03, 0.028, -0.05],
  [0, 0.04, -0.11],
]
const NAVY: Shades = [
  [-0.05, -0.006, 0.075],
  [-0.06, 0.002, 0.06],
]
/** White shirts and blouses; clothes that are lighter than this are some. */
const LINEN: Shades = [
  [0.03, 0.002, -0.03],
  [0.015, 0.004, -0.025],
]
const PALE = 0.72
/** Where clothes are as light as skin, nobody can say where one ends: no colour may lie on a neck that it can't have. */
const EARTH: Shades = [
  [0.08, -0.008, -0.08],
  [0.1, -0.015, -0.1],
]
const ALIKE = 0.065
/** The same of hair and skin, whose lights and shadows overlap. */
const MINGLED = 0.32
/** How much the light may differ from place to place on a plain wall. */
const UNREST = [0.075, 0.035]

/** Skin, hair and clothes of everybody, and what lies behind them. */
export function tintPeople(canvas: Canvas & { height: number }, faces: Marked[]) {
  const { light, figure, width, lay, shade } = canvas
  const heads = faces.map(face => measureHead(face, width, figure))
  const behind = figure.map(value => 1 - value)
  const leaves = findLeaves(light, behind, width)
  if (faces.length > 1) return tintGroup(canvas, heads, leaves)
  // In a garden walls stand in the sun.
  const plain = leaves.some(value => value > 0.5)
    ? 0
    : rise(UNREST[0], UNREST[1], measureUnrest(light, behind, width))
  shade(
    behind.map(value => value * (1 - plain)),
    ROOM,
  )
  shade(
    behind.map(value => value * plain),
    PLAIN,
  )
  shade(leaves, LEAVES)
  const parts = keepHeadsBare(findParts(light, figure, canvas, heads), heads)
  lay(parts.skin, SKIN, 0.95)
  const { skin, hair, clothes } = parts.looks[0]
  if (clothes) {
    const isWhite = clothes.light > PALE
    const isLikeSkin = skin && Math.abs(skin.light - clothes.light) < ALIKE
    shade(parts.clothes, isLikeSkin ? EARTH : isWhite ? LINEN : NAVY)
    // White collars stay white.
    const pale = parts.clothes.map((value, pixel) => value * rise(0.52, 0.75, light[pixel]))
    if (!isWhite && !isLikeSkin) lay(pale, LINEN[1], 0.9)
    // Beside white cloth, what is as light as a face is an arm.
    if (isWhite && skin) lay(findArms(parts.clothes, light, skin.light, clothes.light), SKIN, 0.85)
  }
  if (hair) {
    lay(parts.hair, chooseHair(hair.light), 0.95)
    lay(
      findMingled(parts, heads[0]),
      chooseHair(hair.light).map((value, at) => (value + SKIN[at]) / 2) as Tint,
      0.9,
    )
  }
  tintFace(canvas, faces[0], heads[0], parts.skin)
}

/** How much hair hangs below a chin where it is long, in squares as wide as the face. */
const LONG = 0.35

/** Where long hair lies on bare shoulders, in greys as light as they are, nobody can say which is which: both get one colour. */
function findMingled({ skin, hair, looks }: Parts, head: Head): Float32Array {
  const lower = hair.map((value, pixel) => value && value * rise(0.45, 0.7, head.place(pixel)[1]))
  const isLong = lower.reduce((sum, value) => sum + value, 0) > LONG * head.side ** 2
  const isAlike = Math.abs((looks[0].skin?.light ?? 1) - (looks[0].hair?.light ?? 0)) < MINGLED
  if (!isLong || !isAlike) return new Float32Array(hair.length)
  return skin.map((value, pixel) => {
    const both = Math.min(1, value + hair[pixel])
    return both && both * (1 - head.outline[pixel]) * rise(0.2, 0.5, Math.hypot(...head.place(pixel)) - 0.3)
  })
}

/** Above a chin there are no clothes: what looks like some is hair. */
function keepHeadsBare(parts: Parts, heads: Head[]): Parts {
  const clothes = Float32Array.from(parts.clothes)
  const hair = Float32Array.from(parts.hair)
  for (let pixel = 0; pixel < clothes.length; pixel++) {
    if (!clothes[pixel] && !hair[pixel]) continue
    const [x, y] = heads[parts.owners[pixel]].place(pixel)
    const share = clothes[pixel] * rise(0.42, 0.3, y) * rise(1, 0.8, Math.abs(x))
    clothes[pixel] -= share
    hair[pixel] += share
  }
  return { ...parts, clothes, hair }
}

function findArms(cloth: Float32Array, light: Float32Array, skin: number, white: number): Float32Array {
  return cloth.map(
    (value, pixel) =>
      value &&
      value * rise(0.12, 0.28, white - light[pixel]) * rise(0.3, 0.18, Math.abs(light[pixel] - skin)),
  )
}

function chooseHair(light: number): Tint {
  const next = HAIR.findIndex(([limit]) => limit > light)
  if (next <= 0) return (next ? HAIR[HAIR.length - 1] : HAIR[0])[1]
  const [[from, first], [to, second]] = [HAIR[next - 1], HAIR[next]]
  const share = (light - from) / (to - from)
  return first.map((value, channel) => value + (second[channel] - value) * share) as Tint
}

function tintFace(
  { width, height, lay }: Canvas & { height: number },
  { points }: Marked,
  { side, outline }: Head,
  skin: Float32Array,
) {
  const size = { width, height }
  for (const corners of [
    [1, 31, 41],
    [15, 35, 46],
  ]) {
    const [x, y] = middleOf(corners.map(index => points[index]))
    const cheek = skin.map((value, pixel) => {
      const [column, row] = [pixel % width, Math.floor(pixel / width)]
      return value && value * outline[pixel] * rise(0.24, 0.02, Math.hypot(column - x, row - y) / side)
    })
    lay(cheek, CHEEKS, 0.45)
  }
  const trace = (shape: Point[], softness: number) =>
    fillShape(shape, size, softness).map((value, pixel) => value * outline[pixel])
  lay(trace(points.slice(48, 60), side / 50), LIPS, 0.85)
  lay(fillShape(points.slice(60, 68), size, 1), GREY, 0.8)
  for (const start of [36, 42]) lay(fillShape(points.slice(start, start + 6), size, 1), GREY, 0.75)
}

/** Where much is dark and rough, leaves are likely; curtains beside them are a piece of their own. */
function findLeaves(light: Float32Array, behind: Float32Array, width: number): Float32Array {
  const around = blurPlane(light, width, Math.round(width / 90))
  const rough = blurPlane(
    light.map((value, pixel) => Math.abs(value - around[pixel]) * behind[pixel]),
    width,
    Math.round(width / 50),
  )
  const usual = rough.filter((_, pixel) => pixel % 37 === 0 && behind[pixel] > 0.5).sort()
  const isGarden = rise(0.054, 0.064, usual[usual.length >> 1] ?? 0)
  if (!isGarden) return new Float32Array(light.length)
  const leaves = behind.map(
    (value, pixel) => value * isGarden * rise(0.04, 0.065, rough[pixel]) * rise(0.85, 0.6, around[pixel]),
  )
  return keepMain(leaves, width) ?? leaves
}

/** How much the light differs nearby, in what lies behind everybody. */
function measureUnrest(light: Float32Array, behind: Float32Array, width: number): number {
  const around = blurPlane(light, width, Math.round(width / 60))
  let [sum, count] = [0, 0.001]
  for (let pixel = 0; pixel < light.length; pixel += 5) {
    sum += Math.abs(light[pixel] - around[pixel]) * behind[pixel]
    count += behind[pixel]
  }
  return sum / count
}
