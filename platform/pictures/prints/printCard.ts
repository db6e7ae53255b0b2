/*
 * Lays out a card from top to bottom: the first guest or else the drawn subject, then the title,
 * then the other texts. The height that writeBlock returns for the title decides where the rest
 * begins, so the title must be written first.
 */
import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import type { PrintScene } from './PrintScene'
import { writeBlock } from './writeBlock'

/** The picture, and the texts below it: the first one large. */
export function printCard(scene: PrintScene) {
  const { pen, width, height, texts, guests } = scene
  const [title = '', ...others] = texts
  const isLong = title.length > 60
  const rim = Math.min(width, height) * 0.05
  const share = others.length || isLong ? 0.6 : 0.74
  const [wide, picture] = [width - rim * 2, height * share]
  pen.startFigure()
  pen.cover('#fffaf0')
  drawInside(scene, rim, rim, wide, picture, inner => {
    const [guest] = guests
    if (guest) coverWith(inner, guest)
    else scene.drawSubject(inner)
  })
  // One rim lies above the picture, 0.6 below it and one at the foot: 400 by 600 with a share of
  // 0.6 leaves 188.
  const room = height - picture - rim * 2.6
  const taken = writeBlock(pen, title, '#23314f', {
    ...{ x: rim, y: picture + rim * 1.6, width: wide, height: others.length ? room * 0.5 : room },
    ...(isLong ? { size: 17 } : { size: 38, typeface: 'lobster' as const }),
  })
  if (others.length)
    writeBlock(pen, others.join('\n'), '#4a4658', {
      ...{ x: rim, y: picture + rim * 1.9 + taken, width: wide, height: room - taken - rim * 0.4 },
      size: 16,
    })
}
