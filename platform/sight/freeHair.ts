import { channelsOf } from '../pictures/kit/colours'
import type { Raster } from '../pictures/kit/Raster'
import { measureSpot } from './judgeFineness'
import { flood } from './pieces'
import { rise } from './plane/rise'
import type { Face } from './Seen'
import { CELL, measureSquare, surveyHair } from './surveyHair'

// Heights are told from the middle of a face: its chin is at 1.

/** How far down locks may hang; and how far a pale wall leaves them, which shirts may be like. */
const [LOWEST, PALE] = [4.5, 1.3]
/** From here on curls hang free, and from here on there may be clothes. */
const [CURLS, CLOTHES] = [0.5, 0.9]
/** A forehead ends at twice the height of the brows. */
const FOREHEAD = 2
/** So much of what is nearby must be hair where the wall is pale as skin may be, and so much before a vivid one. */
const LEAST_LOCKS = { pale: 0.45, vivid: 0.05 }
/** And so much where curls close around the wall. */
const AMID = 0.2
/** How far a colour may be from all mixtures of hair and wall, squared. */
const NOISE = 500

/**
 * Between loose locks one sees the wall behind somebody. Where that is plain and unlike the hair, it leaves the figure:
 * otherwise it would go along into every other picture as a coloured rim.
 */
export function freeHair(raster: Raster, figure: Float32Array, faces: Face[]) {
  for (const face of faces) {
    const { x, y, across, down } = measureSpot(face.points.slice(0, 27))
    const box = {
      left: Math.max(0, Math.round(x - across * 3.4)),
      top: Math.max(0, Math.round(y - down * 3.2)),
      right: Math.min(raster.width, Math.round(x + across * 3.4)),
      bottom: Math.min(raster.height, Math.round(y + down * LOWEST)),
    }
    const [wide, tall] = [box.right - box.left, box.bottom - box.top]
    const read = readCover(raster, figure, { face, tall: down * 2 })
    const covers = new Float32Array(Math.max(0, wide * tall)).fill(1)
    const starts: number[] = []
    for (let at = 0; at < covers.length; at++) {
      const [column, row] = [box.left + (at % wide), box.top + Math.floor(at / wide)]
      if (figure[row * raster.width + column] < 0.02) {
        covers[at] = 0
        if (column % CELL === 0 && row % CELL === 0) starts.push(at)
        continue
      }
      const level = (row - y) / down
      // A forehead may be like the wall.
      if (Math.hypot((column - x) / across, level < 0 ? level / FOREHEAD : level) < 1) continue
      const { cover, isClear } = read(column, row, level)
      covers[at] = cover
      // Curls close around it. Higher up that is an ear.
      if (isClear && level > CURLS) starts.push(at)
    }
    // What is like the wall without touching it is a label, an earring or an ear.
    const open = flood(starts, wide, covers.length, at => covers[at] < 0.8)
    for (let at = 0; at < covers.length; at++)
      if (open[at])
        figure[(box.top + Math.floor(at / wide)) * raster.width + box.left + (at % wide)] *= covers[at]
  }
}

/** How much of a pixel is hair and not the wall behind it, and whether it is that wall beyond doubt. */
function readCover(raster: Raster, figure: Float32Array, head: { face: Face; tall: number }) {
  const { data, width } = raster
  const { columns, wall, hair, locks } = surveyHair(raster, figure, head)
  const [usual, ...others] = [head.face.hair, head.face.skin, head.face.clothes].map(channelsOf)
  const whole = { cover: 1, isClear: false }
  return (column: number, row: number, level: number) => {
    const [pixel, cell] = [row * width + column, Math.floor(row / CELL) * columns + Math.floor(column / CELL)]
    if (!wall.isKnown(cell) || !hair.isKnown(cell)) return whole
    const [ground, lock] = [wall.colourAt(cell), hair.colourAt(cell)]
    let [apart, along, away, mean, unlike] = [0, 0, 0, 0, 0]
    for (let channel = 0; channel < 3; channel++) {
      const [here, other] = [data[pixel * 3 + channel], lock[channel]].map(value => value - ground[channel])
      apart += other * other
      along += here * other
      away += here * here
      mean += ground[channel] ** 2
      unlike += (usual[channel] - ground[channel]) ** 2
    }
    const aside = Math.max(0, away - along ** 2 / apart)
    // A pale wall is like shirts, and like skin in the sun.
    const vivid = rise(50, 90, Math.max(...ground) - Math.min(...ground))
    // Arms and shoulders are no hair, whatever they have in common with the wall. Curls over them mix with it.
    const isMixed = level > CLOTHES && vivid > 0.5
    const most = isMixed ? Math.min(away, aside + NOISE) : away
    const worn = level > CLOTHES ? others : others.slice(0, 1)
    if (worn.some(other => measureSquare(data, pixel, other) < most)) return whole
    const unrest = Math.sqrt(Math.max(0, wall.square[cell] - mean))
    const least = LEAST_LOCKS.pale + (LEAST_LOCKS.vivid - LEAST_LOCKS.pale) * vivid
    const trust =
      rise(1.6, 3.2, Math.sqrt(apart) / (unrest + 14)) *
      rise(60, 100, Math.sqrt(unlike)) *
      rise(least, least * 2, locks[cell]) *
      Math.max(vivid, rise(PALE, PALE - 0.3, level))
    const own = Math.max(
      rise(0.12, 0.72, along / apart),
      rise(0.7, 1.1, Math.sqrt(away / apart)),
      // Neither hair nor wall nor a mixture of them.
      rise(40, 70, Math.sqrt(aside)),
    )
    return { cover: 1 - trust * (1 - own), isClear: vivid * trust > 0.9 && own < 0.2 && locks[cell] > AMID }
  }
}
