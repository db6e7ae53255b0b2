import type { Pen } from '../../pictures/kit/Pen'
import { LIGHT, OPAQUE, THIN } from './leather'

/** As whom somebody appears on the screen. */
export type Role = 'prince' | 'monkey' | 'clown'

export const findRole = (words: string): Role =>
  /monkey/.test(words) ? 'monkey' : /clown/.test(words) ? 'clown' : 'prince'

/** What tells them apart, around the middle of the upper edge of a head that is so large. */
export const HEADS: Record<Role, (pen: Pen, width: number, height: number) => void> = {
  prince: (pen, width) => {
    // It sits around the crown of the head, not on top of it.
    pen.place({ y: 6, scale: Math.min(1.16, Math.max(0.9, width / 66)) }, () => drawCrown(pen))
  },
  monkey: (pen, width, height) => {
    for (const side of [-1, 1]) {
      const [x, y] = [side * (width / 2 - 1), height * 0.46]
      pen.circle(x, y, 18, THIN, { stroke: OPAQUE, 'stroke-width': 2.6 })
      for (let turn = 0; turn < 9; turn++)
        pen.circle(x + Math.cos(turn * 0.7) * 12, y + Math.sin(turn * 0.7) * 12, 1.5, LIGHT)
    }
  },
  clown: pen => {
    pen.path('M-9 8C-16 -8 -8 -24 8 -26C20 -27 22 -14 13 -14C6 -14 6 -4 9 8Z', OPAQUE)
    pen.line('M-3 2C-6 -8 0 -18 9 -20', LIGHT, 1.5)
  },
}

/** It rises behind a back, and ends in a curl. */
export function drawTail(pen: Pen) {
  const tail = 'M18 92C78 112 112 66 92 22C80 -6 48 2 56 20C60 30 72 26 70 18'
  pen.line(tail, OPAQUE, 12)
  pen.line(tail, THIN, 7.4)
  pen.line(tail, LIGHT, 2, { 'stroke-dasharray': '0.1 8' })
}

/** Whoever makes all others laugh has eaten well. */
export function drawBelly(pen: Pen) {
  pen.ellipse(0, 52, 41, 33, THIN, { stroke: OPAQUE, 'stroke-width': 2.4 })
  pen.circle(0, 58, 3, LIGHT)
  for (let angle = 20; angle <= 160; angle += 14) {
    const turn = (angle * Math.PI) / 180
    pen.circle(Math.cos(turn) * 33, 52 + Math.sin(turn) * 25, 1.6, LIGHT)
  }
  for (let x = -24; x <= 24; x += 8) pen.circle(x, 8 + (1 - (x / 24) ** 2) * 7, 2.2, LIGHT)
}

function drawCrown(pen: Pen) {
  const crown =
    'M-27 13C-34 -2 -33 -14 -24 -20C-25 -11 -20 -7 -15 -8C-15 -20 -8 -26 0 -42C8 -26 15 -20 15 -8C20 -7 25 -11 24 -20C33 -14 34 -2 27 13Q0 4 -27 13Z'
  pen.path(crown, THIN, { stroke: OPAQUE, 'stroke-width': 2.4 })
  pen.line('M-27 5Q0 -4 27 5', OPAQUE, 2)
  pen.path('M0 -30L4.6 -17L0 -9L-4.6 -17Z', LIGHT)
  for (const x of [-20, -12, 0, 12, 20]) pen.circle(x, 5.5 - (1 - (x / 27) ** 2) * 4, 1.7, LIGHT)
  for (const side of [-1, 1]) {
    pen.circle(side * 10, -12, 1.7, LIGHT)
    pen.circle(side * 25, -6, 1.6, LIGHT)
  }
}
