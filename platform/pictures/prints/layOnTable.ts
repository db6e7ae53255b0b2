import { type Colour, darken, lighten } from '../kit/colours'
import type { Scene } from '../kit/Scene'

type Sheet = { x: number; y: number; width: number; height: number; colour: Colour; round?: number }

const BOARDS = 4

/** A sheet of paper on old boards, with a soft shadow. */
export function layOnTable(
  { pen, width, height }: Scene,
  wood: Colour,
  { colour, round = 4, ...sheet }: Sheet,
) {
  pen.recast([darken(wood, 0.55), wood, lighten(wood, 0.25)], '0.007 0.14', () =>
    pen.withoutLight(() => {
      for (let board = 0; board < BOARDS; board++) {
        const y = (board * height) / BOARDS
        const tone = ['#8a8a8a', '#7b7b7b', '#929292', '#808080'][board % 4]
        pen.rect(0, y, width, height / BOARDS + 1, tone)
        pen.rect(0, y, width, 1.1, '#2a2a2a')
      }
    }),
  )
  for (const [grow, opacity] of [
    [5, 0.07],
    [3.4, 0.1],
    [2, 0.13],
    [0.8, 0.16],
  ])
    pen.rect(
      sheet.x - grow + 1.5,
      sheet.y - grow + 4,
      sheet.width + grow * 2,
      sheet.height + grow * 2,
      '#1c120c',
      { opacity, rx: round + grow },
    )
  pen.withoutLight(() => pen.rect(sheet.x, sheet.y, sheet.width, sheet.height, colour, { rx: round }))
}

/** How wide and tall a frame around a photo is: as the photo itself, unless that is a strip. */
export function fitFrame(
  { width, height }: { width: number; height: number },
  room: { width: number; height: number },
  widest = 1.36,
): [across: number, down: number] {
  const shape = Math.min(widest, Math.max(0.74, width / height))
  const across = Math.min(room.width, room.height * shape)
  return [across, across / shape]
}
