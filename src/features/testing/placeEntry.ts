import { parseJson } from '#/foundation/util/parseJson'

export interface Point {
  x: number
  y: number
}

const ENTRY_PX = 40
const MARGIN_PX = 4
const FROM_BOTTOM_PX = 80

const keepBetween = (value: number, size: number) =>
  Math.min(Math.max(value, MARGIN_PX), Math.max(MARGIN_PX, size - ENTRY_PX - MARGIN_PX))

const isPoint = (value: unknown): value is Point =>
  Number.isFinite((value as Point | null)?.x) && Number.isFinite((value as Point | null)?.y)

/** Whole on the screen, wherever it was left: the window may be smaller now. */
export const keepOnScreen = ({ x, y }: Point): Point => ({
  x: keepBetween(x, window.innerWidth),
  y: keepBetween(y, window.innerHeight),
})

/** Where the tester has left the button; at first in the lower right corner. */
export function readPlace(stored: string | null): Point {
  const place = parseJson<unknown>(stored)
  if (isPoint(place)) return keepOnScreen(place)
  return keepOnScreen({ x: window.innerWidth, y: window.innerHeight - ENTRY_PX - FROM_BOTTOM_PX })
}

/** At the nearer side, as high as it was. */
export const snapToSide = ({ x, y }: Point): Point =>
  keepOnScreen({ x: x + ENTRY_PX / 2 < window.innerWidth / 2 ? 0 : window.innerWidth, y })
