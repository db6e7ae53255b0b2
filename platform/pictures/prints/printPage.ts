import { drawInside } from '../formats'
import type { Guest } from '../guests/Guest'
import { coverWith } from '../guests/placeGuest'
import { writeText } from '../letters/writeText'
import type { PrintScene } from './PrintScene'
import { showMain } from './showMain'
import { writeBlock } from './writeBlock'

const PLATES = 96
const WASH = '#d3d0aa'
/** How high specimens are, in parts of their picture, how wide, and how low they stand at the most. */
const [TALL, WIDE, LOWEST] = [0.8, 0.86, 0.95]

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
  drawInside(scene, left + 14, top + 14, wide - 28, picture, inner => {
    const [creature] = scene.guests
    if (isFelted(scene.wish) && creature) return void coverWith({ ...scene, ...inner }, creature)
    const ground = findGround(inner, scene.guests[0])
    const middle = inner.width / 2
    showMain(
      { ...scene, ...inner, guests: scene.guests.map(showWhole) },
      () => {
        pen.rect(0, 0, inner.width, inner.height, '#fbf4e2')
        // On a wash of thin paint pale things don't fade into the paper.
        pen.blur(16, () => {
          pen.ellipse(middle, inner.height * (ground - 0.34), inner.width * 0.36, inner.height * 0.25, WASH)
          pen.ellipse(
            middle * 1.16,
            inner.height * (ground - 0.2),
            inner.width * 0.34,
            inner.height * 0.16,
            WASH,
          )
        })
        pen.ellipse(middle, inner.height * (ground - 0.01), inner.width * 0.34, 12, '#a8946a', {
          opacity: 0.7,
        })
      },
      { ground, tall: TALL },
    )
  })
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

/** Wool would be lost under a brush: a page shows it as it was photographed. */
export const isFelted = (wish: string) => /felted/.test(wish)

/** What is wide and low lies nearer to the middle. */
function findGround({ width, height }: { width: number; height: number }, guest?: Guest): number {
  const box = guest?.figure?.box
  if (!box) return LOWEST
  const tall = Math.min(TALL, (((WIDE * width) / height) * box.height) / box.width)
  return Math.min(LOWEST, 0.56 + tall / 2)
}

/** A specimen is there from head to tail, however well one sees its face. */
const showWhole = (guest: Guest): Guest => ({
  ...guest,
  petHead: undefined,
  heads: guest.figure?.ends.bottom ? guest.heads : [],
  photo: { ...guest.photo, seen: { ...guest.photo.seen, head: undefined } },
})
