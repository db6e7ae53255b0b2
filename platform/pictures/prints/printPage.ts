import { drawInside } from '../formats'
import type { Guest } from '../guests/Guest'
import { writeText } from '../letters/writeText'
import type { PrintScene } from './PrintScene'
import { showMain } from './showMain'
import { writeBlock } from './writeBlock'

const PLATES = 96

/** A page of an old book: the specimen in a thin frame, and what is known about it. */
export function printPage(scene: PrintScene) {
  const { pen, width, height, texts } = scene
  const [left, top, wide, tall] = [width * 0.07, height * 0.05, width * 0.86, height * 0.9]
  const picture = tall * 0.72
  pen.startFigure()
  pen.cover('#f7ecd2')
  for (const [inset, line] of [
    [0, 2],
    [5, 0.8],
  ])
    pen.rect(left + inset, top + inset, wide - inset * 2, tall - inset * 2, 'none', {
      stroke: '#5a4632',
      'stroke-width': line,
    })
  drawInside(scene, left + 14, top + 14, wide - 28, picture, inner =>
    showMain(
      { ...scene, ...inner, guests: scene.guests.map(showWhole) },
      () => {
        pen.rect(0, 0, inner.width, inner.height, '#fbf4e2')
        pen.ellipse(inner.width / 2, inner.height * 0.94, inner.width * 0.34, 12, '#c9b88f', { opacity: 0.6 })
      },
      { ground: 0.95, tall: 0.8 },
    ),
  )
  // Every species has its plate.
  const plate = ((texts.join('').length * 7) % PLATES) + 1
  const number = { typeface: 'yeseva-one', size: 13, spacing: 0.08 } as const
  writeText(pen, `Pl. ${plate}`, '#5a4632', { ...number, x: left + wide - 20, y: top + 32, align: 'end' })
  writeText(pen, 'Fig. 1', '#5a4632', { ...number, x: left + 20, y: top + 32, align: 'start' })
  pen.line(`M${width / 2 - 34} ${top + picture + 24}h68`, '#5a4632', 1)
  writeBlock(pen, texts.join('\n'), '#3f3021', {
    ...{ x: left + 20, y: top + picture + 31, width: wide - 40, height: tall - picture - 40 },
    ...{ size: 18, typeface: 'yeseva-one' },
  })
}

/** A specimen is there from head to tail, however well one sees its face. */
const showWhole = (guest: Guest): Guest => ({
  ...guest,
  petHead: undefined,
  heads: guest.figure?.ends.bottom ? guest.heads : [],
  photo: { ...guest.photo, seen: { ...guest.photo.seen, head: undefined } },
})
