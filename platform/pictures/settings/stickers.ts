/*
 * Turns one photo into a square grid of stickers and prints them on a dotted ground. `stickMoods`
 * makes the sheets and stores them on the photo, and `layStickers` later reads them from the first
 * guest. Both work out the size from the picture's shorter side and the number of columns, so they
 * need the same number to agree.
 */
import type { Photo } from '../../sight/Seen'
import { HOODS } from '../emoji/hoods'
import { makeStickers } from '../emoji/makeStickers'
import { findMoods } from '../emoji/moods'
import { wearHoods } from '../emoji/wearHood'
import { drawStickerSheet } from '../formats'
import type { Colour } from '../kit/colours'
import { keepHead } from '../pets/keepHead'
import type { GuestScene } from './showGuest'

const GROUNDS: Colour[] = ['#b9a6f2', '#8fd0e6', '#ffc27a', '#f5a3b7', '#9fdcc0']
const COLUMNS = 3
/** How much of a picture its stickers take, and each of its place. */
const [SHEET, FILLED] = [0.98, 1]

/** Nine stickers of the same face, each in another mood; those that were asked for come first. */
export function readyForStickers(photo: Photo, wish: string, shown: { width: number; height: number }) {
  return stickMoods(photo, wish, shown, COLUMNS)
}

export async function stickMoods(
  given: Photo,
  wish: string,
  { width, height }: { width: number; height: number },
  columns: number,
): Promise<Photo> {
  const photo = await keepHead(given)
  // In a picture of 1000 by 1400 with three columns this is 1000 * 0.98 / 3, rounded to 327
  // pixels, which is the size at which `layStickers` shows a sheet.
  const side = Math.round(((Math.min(width, height) * SHEET) / columns) * FILLED)
  const moods = findMoods(wish, columns ** 2)
  // The first hood whose words match is worn in all the moods; without one the stickers are made
  // from the head alone.
  const hood = HOODS.find(({ words }) => words.test(wish))
  const stickers = hood
    ? await wearHoods(photo, hood, moods, { side, isWritten: isWritten(wish) })
    : await makeStickers(photo, moods, side, isWritten(wish))
  return { ...photo, stickers }
}

export const isWritten = (wish: string) => !/no text/.test(wish)

/**
 * A blank guest gets the drawn sheet and returns before any ground is laid.
 */
export function printStickers(scene: GuestScene) {
  const { pen } = scene
  if (scene.guests[0].isBlank) return drawStickerSheet(scene)
  pen.cover(pen.pick(GROUNDS))
  drawDots(scene)
  pen.startFigure()
  layStickers(scene, COLUMNS)
}

function drawDots({ pen, width, height }: Pick<GuestScene, 'pen' | 'width' | 'height'>) {
  for (let x = 8; x < width; x += 16)
    for (let y = 8; y < height; y += 16) pen.circle(x, y, 1.2, '#ffffff', { opacity: 0.5 })
}

/** A square of stickers, none quite straight. */
export function layStickers({ pen, width, height, guests }: GuestScene, columns: number) {
  const cell = (Math.min(width, height) * SHEET) / columns
  // With three columns the middle is 1, so sticker 5 lands in column 2 and row 1: one cell right
  // of the centre, at its height.
  const middle = (columns - 1) / 2
  const stickers = guests[0].photo.stickers ?? []
  for (const [index, sheet] of stickers.entries()) {
    const x = width / 2 + ((index % columns) - middle) * cell
    const y = height / 2 + (Math.floor(index / columns) - middle) * cell
    // A single sticker stays straight; in a grid each gets its own turn.
    const turn = columns > 1 ? pen.between(-7, 7) : 0
    const side = cell * FILLED
    const box = { x: -side / 2, y: -side / 2, width: side, height: side }
    pen.place({ x, y, turn }, () => pen.picture(sheet, box))
  }
}
