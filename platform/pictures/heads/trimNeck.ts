import { rise } from '../../sight/plane/rise'
import type { Photo } from '../../sight/Seen'

/** How far a neck is rounded where a photo cuts it off, in parts of its width. */
const ROUNDED = 0.2
/** How much of a photo goes where long hair or a shoulder is cut off all the way down, so that no edge is straight. */
const WAVY = 0.035

/** Necks of animals fade out, or end with their photo: scissors go round it in a curve. */
export function trimNeck(photo: Photo): Photo {
  const { seen } = photo
  const { width, height, figure, faces } = seen
  if (faces.length) return photo
  const round = [
    roundEnd(height, width, (along, beyond) => (height - 1 - beyond) * width + along),
    roundEnd(width, height, (along, beyond) => along * width + width - 1 - beyond),
    roundEnd(width, height, (along, beyond) => along * width + beyond),
  ]
  const trimmed = figure.map(value => rise(0.35, 0.7, value))
  for (const cut of round) cut(figure, trimmed)
  return { ...photo, seen: { ...seen, figure: trimmed } }
}

/** Whom a photo cuts off at a side ends there in a curve. */
export function roundSides({ raster, seen }: Photo): Photo {
  const { width, height, figure } = seen
  const trimmed = Float32Array.from(figure)
  roundEnd(width, height, (along, beyond) => along * width + width - 1 - beyond, true)(figure, trimmed)
  roundEnd(width, height, (along, beyond) => along * width + beyond, true)(figure, trimmed)
  return { raster, seen: { ...seen, figure: trimmed } }
}

/** Rounds what reaches one side of a photo; `at` finds pixels by how far along it and how far from it they are. */
function roundEnd(
  deep: number,
  long: number,
  at: (along: number, beyond: number) => number,
  /** What goes on to the end of that side only loses its straight edge. */
  isOpen = false,
) {
  return (figure: Float32Array, trimmed: Float32Array) => {
    const cut = Array.from({ length: long }, (_, along) => along).filter(along => figure[at(along, 1)] > 0.5)
    const last = cut.at(-1) ?? 0
    const goesOn = isOpen && last > long - 4
    const half = cut.length / 2
    if (half < long * 0.05) return
    const middle = (cut[0] + last) / 2
    for (let along = 0; along < long; along++) {
      const out = Math.min(1.3, Math.abs(along - middle) / half)
      const curve = half * 2 * ROUNDED * (1 - Math.sqrt(Math.max(0, 1 - out ** 2.4)) + 0.03)
      const wave = 0.8 + 0.2 * Math.sin((along / long) * 21) + 0.07 * Math.sin((along / long) * 53)
      const begun = rise(cut[0] - long * 0.06, cut[0] + long * 0.16, along)
      const gone = goesOn ? deep * WAVY * wave * begun : Math.min(deep * 0.4, curve)
      for (let beyond = 0; beyond < gone; beyond++) trimmed[at(along, beyond)] = 0
    }
  }
}
