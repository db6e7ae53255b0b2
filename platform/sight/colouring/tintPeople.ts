import { measureTurn } from '../../pictures/guests/measureFace'
import { fillShape, traceFace } from '../fillShape'
import { middleOf } from '../middleOf'
import { blurPlane } from '../plane/blurPlane'
import { rise } from '../plane/rise'
import type { Face, Point } from '../Seen'
import { type Canvas, GREY, type Shades, type Tint } from './tints'

const SKIN: Tint = [0.125, -0.028, -0.115]
const CHEEKS: Tint = [0.165, -0.062, -0.1]
const LIPS: Tint = [0.18, -0.062, -0.095]
const HAIR: Tint = [0.07, -0.008, -0.085]
/** Walls and the sky behind somebody: sage in the shade, a pale blue in the light. */
const PLAIN: Shades = [
  [-0.03, 0.018, -0.015],
  [-0.055, 0.012, 0.02],
]
/** Leaves, shelves, a street. */
const BUSY: Shades = [
  [-0.022, 0.018, -0.03],
  [0.008, 0.01, -0.04],
]
/** What is too dark for a hand: navy, bottle green, aubergine. */
const DARK_CLOTHES: Tint[] = [
  [-0.05, -0.006, 0.075],
  [-0.045, 0.018, 0.015],
  [0.03, -0.022, 0.035],
]
/** How much the light may differ from place to place on a plain wall. */
const UNREST = [0.1, 0.04]

/** Faces, and what can hardly be anything else: the rest keeps the tone of the print. */
export function tintPeople(canvas: Canvas & { height: number }, faces: Face[]) {
  const { light, figure, width, lay, shade } = canvas
  const heads = faces.map(face => measureHead(face, width, figure))
  // An outline may lack white hair, or take along what is between two people.
  const near = light.map((_, pixel) => Math.max(...heads.map(head => rise(1.3, 1, head.away(pixel)))))
  const behind = blurPlane(
    figure.map(value => 1 - value),
    width,
    Math.round(width / 300),
  ).map((value, pixel) => value * (1 - near[pixel] * (faces.length > 1 ? 1 : 0.3)))
  const plain = rise(UNREST[0], UNREST[1], measureUnrest(light, behind, width))
  shade(
    behind.map(value => value * (1 - plain)),
    BUSY,
  )
  shade(
    behind.map(value => value * plain),
    PLAIN,
  )
  for (const [index, face] of faces.entries()) {
    const own = figure.map((value, pixel) => {
      const away = heads[index].away(pixel)
      return value && heads.every(head => head.away(pixel) >= away) ? value * heads[index].below(pixel) : 0
    })
    lay(findDark(own, light, heads[index].skinLight(light)), DARK_CLOTHES[index % DARK_CLOTHES.length], 0.8)
    tintHead(canvas, face, heads[index])
  }
}

type Head = ReturnType<typeof measureHead>

function measureHead(face: Face, width: number, figure: Float32Array) {
  const { points, box } = face
  const side = Math.hypot(points[16][0] - points[0][0], points[16][1] - points[0][1])
  const turn = measureTurn(face)
  const [x0, y0] = [box.x + box.width / 2, box.y + box.height / 2]
  const place = (pixel: number): Point => {
    const x = pixel % width
    return [(x - x0) / side, ((pixel - x) / width - y0) / side]
  }
  // The far side of a profile is guessed, and may lie beside the nose.
  const outline = fillShape(traceFace(points), { width, height: figure.length / width }, side / 50).map(
    (value, pixel) => value * figure[pixel],
  )
  return {
    side,
    place,
    outline,
    /** From the middle of a head, 1 at its edge. Ears and neck of somebody who looks aside lie behind the face. */
    away: (pixel: number) => {
      const [x, y] = place(pixel)
      return Math.hypot((x + turn * 0.2) / 0.78, (y + 0.1) / 1.05)
    },
    below: (pixel: number) => rise(-0.25, 0.1, (Math.floor(pixel / width) - points[8][1]) / box.height),
    behind: (pixel: number) => place(pixel)[0] + turn * 0.4,
    skinLight: (light: Float32Array) => {
      const tones = light.filter((_, pixel) => pixel % 5 === 0 && outline[pixel] > 0.9).sort()
      return tones[tones.length >> 1] ?? 0.6
    },
  }
}

function tintHead(
  { light, figure, width, height, lay }: Canvas & { height: number },
  { points }: Face,
  head: Head,
) {
  const size = { width, height }
  const { side, place, outline } = head
  const skinLight = head.skinLight(light)
  // Forehead, ears, neck and hands have no points: they are about as light as the face.
  const bare = figure.map((value, pixel) => {
    if (!value) return 0
    const [x, y] = place(pixel)
    const difference = light[pixel] - skinLight
    const likely = rise(-0.3, -0.16, difference) * rise(0.32, 0.2, difference)
    const skull = rise(1.08, 0.9, head.away(pixel))
    const neck = rise(0.62, 0.45, Math.abs(head.behind(pixel))) * rise(1.2, 0.95, y) * rise(0, 0.3, y)
    const arms =
      rise(4, 2.6, Math.hypot(x, (y - 1) / 1.15)) *
      rise(-0.24, -0.12, difference) *
      rise(0.16, 0.07, difference)
    return value * Math.max(likely * Math.max(skull, neck), arms * 0.7)
  })
  lay(bare, SKIN, 0.95)
  const hair = figure.map((value, pixel) => {
    const near = value && rise(1.45, 1.15, head.away(pixel)) * (1 - outline[pixel])
    // Below the chin dark cloth is more likely.
    return (
      near && near * rise(0.8, 0.5, place(pixel)[1]) * rise(skinLight * 0.95, skinLight * 0.65, light[pixel])
    )
  })
  lay(hair, HAIR, 0.9)
  lay(outline, SKIN, 1)
  const trace = (shape: Point[], softness: number) =>
    fillShape(shape, size, softness).map((value, pixel) => value * outline[pixel])
  for (const corners of [
    [1, 31, 41],
    [15, 35, 46],
  ]) {
    const [x, y] = middleOf(corners.map(index => points[index]))
    const cheek = outline.map((value, pixel) => {
      const [column, row] = [pixel % width, Math.floor(pixel / width)]
      return value && value * rise(0.24, 0.02, Math.hypot(column - x, row - y) / side)
    })
    lay(cheek, CHEEKS, 0.6)
  }
  lay(trace(points.slice(48, 60), side / 50), LIPS, 0.8)
  lay(fillShape(points.slice(60, 68), size, 1), GREY, 0.8)
  for (const start of [36, 42]) lay(fillShape(points.slice(start, start + 6), size, 1), GREY, 0.75)
}

const MOSTLY = 0.6

/** Of clothes that are mostly much darker than the face, what can't be a hand. */
function findDark(own: Float32Array, light: Float32Array, skinLight: number): Float32Array {
  const most = skinLight * 0.6
  let [dark, all] = [0, 0]
  for (let pixel = 0; pixel < own.length; pixel += 7) {
    if (own[pixel] < 0.7) continue
    all++
    if (light[pixel] < most) dark++
  }
  if (dark < all * MOSTLY) return new Float32Array(own.length)
  return own.map((value, pixel) => value * rise(most * 1.2, most * 0.9, light[pixel]))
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
