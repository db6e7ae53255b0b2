/*
 * Draws a poster sheet with a red heading band, a picture in the middle and, where the texts give
 * one, a note below it. The wish picks the variant: words of loss or of a wall bring bricks around
 * the sheet and strips at its foot. Heights of band, foot and note are settled first, and the
 * picture gets what remains. Later shapes cover earlier ones, so bricks, shadow and paper have to
 * come before the writing.
 */
import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { writeText } from '../letters/writeText'
import type { PrintScene } from './PrintScene'
import { showMain } from './showMain'
import { writeBlock } from './writeBlock'

const STRIPS = 9
const NUMBER = '0 14 41 07'
/** Nothing on the sheet has the colours of the wall. */
const WALL: Colour[] = ['#5d7a86', '#52707d', '#688792', '#496470']
const QUESTION = 'HAVE YOU SEEN THIS?'
/** How near whatever is missing comes in its photo. */
const CLOSEST = 2.2

/** A sheet on a wall: the headline, what it is about, and strips with a number to tear off. */
export function printPoster(scene: PrintScene) {
  const { pen, width, height, texts, wish } = scene
  const [headline = '', ...others] = texts
  // The two tests overlap but differ: "lost" alone gives bricks and strips without the close crop,
  // while "last seen" alone gives the crop without bricks.
  const isMissing = /missing|last seen/.test(wish)
  const isOnWall = /wall|missing|lost/.test(wish)
  const rim = isOnWall ? width * 0.08 : 0
  const [left, top, wide, tall] = [rim, rim, width - rim * 2, height - rim * 2]
  pen.startFigure()
  if (isOnWall) drawBricks(pen)
  pen.rect(left + 3, top + 5, wide, tall, '#1a0f12', { opacity: 0.4 })
  pen.rect(left, top, wide, tall, '#fff6df')
  // A headline that already asks gets no second question. On a sheet 1000 high the band is 225
  // with the question, which takes 135 and leaves the headline 225 - 8 - 135 = 82; without it the
  // band is 200.
  const asks = isMissing && !/have you seen/i.test(headline)
  const heading = tall * (asks ? 0.225 : 0.2)
  const question = asks ? heading * 0.6 : 0
  pen.rect(left, top, wide, heading, '#d62828')
  if (asks)
    writeText(pen, QUESTION, '#fff6df', {
      ...{ x: left + wide / 2, y: top + question * 0.92, size: question, most: wide - 20 },
      typeface: 'staatliches',
    })
  writeBlock(pen, headline, asks ? '#ffd98a' : '#fff6df', {
    ...{ x: left + 8, y: top + 6 + question, width: wide - 16, height: heading - 8 - question },
    ...{ size: 66, typeface: 'staatliches' },
  })
  const foot = isOnWall ? tall * 0.15 : 0
  const note = others.length ? tall * 0.12 : 0
  // The 20 is a gap of 10 above and below the picture. With tall at 1000, question, strips and
  // note leave 1000 - 225 - 150 - 120 - 20 = 485.
  const middle = tall - heading - foot - note - 20
  drawInside(scene, left + 10, top + heading + 10, wide - 20, middle, inner => {
    const [guest] = scene.guests
    // Nobody cuts out what they look for.
    if (isMissing && guest && !guest.isBlank) return void coverWith(inner, guest, CLOSEST)
    const ground = () => {
      pen.rect(0, 0, inner.width, inner.height, '#fcbf49')
      pen.circle(inner.width / 2, inner.height * 0.52, inner.width * 0.42, '#ffe6a8')
    }
    // Spreading inner last lets its fields win over those of the sheet, so the subject is laid out
    // for the picture's box and not for the whole poster.
    showMain({ ...scene, ...inner }, ground, { ground: 0.95, isHung: true })
  })
  // White photos end somewhere, too.
  if (isMissing)
    pen.label(() =>
      pen.rect(left + 10, top + heading + 10, wide - 20, middle, 'none', {
        stroke: '#23222e',
        'stroke-width': 2,
      }),
    )
  if (note)
    writeBlock(pen, (isMissing ? 'Last seen: ' : '') + others.join(' '), '#23222e', {
      ...{ x: left + 14, y: top + heading + middle + 18, width: wide - 28, height: note - 8 },
      ...{ size: 25, weight: 600 },
    })
  if (foot) drawStrips(pen, left + 5, top + tall - foot, wide - 10, foot)
}

/**
 * Bricks of 34 by 13 sit on a grid of 36 by 15, which leaves 2 of the cover colour as mortar. Odd
 * rows start at -18, half a brick to the left, so the joints are staggered and the left edge stays
 * filled.
 */
function drawBricks(pen: Pen) {
  pen.cover('#a9b4b6')
  for (let y = 0, row = 0; y < pen.height; y += 15, row++)
    for (let x = row % 2 ? -18 : 0; x < pen.width; x += 36)
      pen.rect(x + 1, y + 1, 34, 13, pen.pick(WALL), { rx: 1.5 })
}

function drawStrips(pen: Pen, x: number, y: number, width: number, height: number) {
  const strip = width / STRIPS
  pen.line(`M${x} ${y}h${width}`, '#23222e', 1.2, { 'stroke-dasharray': '3 3' })
  // A torn strip is the wall painted again over the paper, clipped from 3 below the dashed line so
  // that a sliver of paper stays. Numbers are turned by -90, so their length is bounded by the
  // height of the strip and their size by its width.
  for (let index = 0; index < STRIPS; index++) {
    const left = x + index * strip
    // Somebody has seen it, or only liked the paper.
    if (index === 2 || index === 6)
      pen.place({ clip: `M${left} ${y + 3}h${strip}v${height}h${-strip}Z` }, () => drawBricks(pen))
    else
      pen.label(() =>
        writeText(pen, NUMBER, '#23222e', {
          ...{ x: left + strip * 0.66, y: y + height / 2, size: strip * 0.5, most: height - 10 },
          ...{ weight: 600, turn: -90 },
        }),
      )
    pen.line(`M${left} ${y}v${height}`, '#cfc4ac', 1)
  }
}
