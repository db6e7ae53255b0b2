import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { breakLines, measureText, writeText } from '../letters/writeText'
import type { GuestScene } from '../settings/showGuest'
import { fitFrame, layOnTable } from './layOnTable'
import { writeBlock } from './writeBlock'

const INK = '#33415f'
const STAMP = { width: 42, height: 52 }
/** How much of a card a wide photo takes from above; the rest is for the verse. */
const UPPER = 0.67

/** The photo on a card with a stamp: a wide one above the verse, all others beside it. */
export function printPostcard(scene: GuestScene, verse = readVerse(scene)) {
  const { pen, width, height, guests } = scene
  const { whole } = guests[0]
  pen.startFigure()
  const card = { x: width * 0.03, y: height * 0.045, width: width * 0.94, height: height * 0.91 }
  layOnTable(scene, '#8d7a63', { ...card, colour: '#fffaf0' })
  const isWide = whole.width / whole.height > (card.width / card.height) * 1.03
  if (isWide) printAbove(scene, card, verse)
  else printBeside(scene, card, verse)
}

type Card = { x: number; y: number; width: number; height: number }

function printAbove(scene: GuestScene, card: Card, verse: string) {
  const [guest] = scene.guests
  const margin = card.width * 0.025
  const [left, top, across] = [card.x + margin, card.y + margin, card.width - margin * 2]
  const down = Math.min((across * guest.whole.height) / guest.whole.width, card.height * UPPER)
  drawInside(scene, left, top, across, down, inner => showPlace(inner, scene))
  const below = top + down + margin
  const room = card.y + card.height - margin * 0.8 - below
  const stampX = left + across - STAMP.width
  writeBlock(scene.pen, verse, INK, {
    ...{ x: left + margin * 0.6, y: below, width: stampX - 74 - left, height: room },
    ...{ size: 21, typeface: 'kalam', align: 'start' },
  })
  drawStamp(scene.pen, stampX, below + Math.max(0, Math.min(8, (room - STAMP.height) / 2)))
}

/** The photo with greetings from its place in large letters: in the sky, or below whoever is in it. */
function showPlace(inner: Scene, { text, guests }: GuestScene) {
  const [guest] = guests
  coverWith(inner, guest)
  const [, greeting, name] = /"(Greetings from) ([^"]+)"/.exec(text) ?? []
  if (!name) return
  const { pen, width, height } = inner
  const single = (width * 0.86) / measureText(name, 'lobster')
  const size = Math.max(Math.min(46, width * 0.13), Math.min(width * 0.2, height * 0.24, single))
  const lines = breakLines(name, 'lobster', (width * 0.88) / size)
  const isBelow = guest.heads.length > 0
  const tall = size * (0.62 + lines.length * 1.02)
  const top = isBelow ? height - tall - size * 0.3 : size * 0.2
  const shade = pen.linear([
    ['#141020', isBelow ? 0 : 0.55],
    ['#141020', isBelow ? 0.8 : 0],
  ])
  pen.rect(0, isBelow ? top - size * 1.6 : 0, width, tall + size * 2, shade)
  const look = { x: width / 2, most: width * 0.92, typeface: 'lobster' } as const
  pen.label(() => {
    writeText(pen, greeting, '#ffe9b8', { ...look, y: top + size * 0.52, size: size * 0.5 })
    for (const [row, line] of lines.entries())
      writeText(pen, line, '#ffffff', { ...look, y: top + size * (1.4 + row * 1.02), size })
  })
}

function printBeside(scene: GuestScene, card: Card, verse: string) {
  const { pen, width, height } = scene
  const [guest] = scene.guests
  const room = { width: width * 0.5, height: height * 0.82 }
  // A square photo can spare its sides, a wider one would lose too much.
  const widest = guest.whole.width > guest.whole.height * 1.12 ? 1 : 0.85
  const [across, down] = fitFrame(guest.whole, room, widest)
  const left = card.x + Math.min(width * 0.03, (card.height - down) / 2)
  drawInside(scene, left, (height - down) / 2, across, down, inner => showPlace(inner, scene))
  const start = left + across + width * 0.035
  const line = width * 0.95 - start
  const foot =
    height * 0.36 +
    writeBlock(pen, verse, INK, {
      ...{ x: start, y: height * 0.36, width: line, height: height * 0.5 },
      ...{ size: 20, typeface: 'kalam', align: 'start' },
    })
  // Where the address will stand.
  for (let y = height * 0.88; y > foot + 16; y -= 20) pen.line(`M${start} ${y}h${line}`, '#c9bda6', 0.8)
  drawStamp(pen, width * 0.84, height * 0.12)
}

/** With the postmark on its left edge. */
function drawStamp(pen: Pen, x: number, y: number) {
  pen.rect(x, y, STAMP.width, STAMP.height, '#f7ead0', {
    stroke: '#b8a67f',
    'stroke-width': 1.2,
    'stroke-dasharray': '3 2',
  })
  pen.rect(x + 5, y + 5, 32, 42, pen.linear(['#7fb7c9', '#f4c98a']))
  pen.circle(x + 21, y + 20, 8, '#fff3cf')
  pen.path(`M${x + 5} ${y + 47}v-10q8 -8 16 0t16 0v10Z`, '#2f6f7a')
  pen.circle(x - 14, y + 34, 22, 'none', { stroke: '#4a4a5a', 'stroke-width': 1.6, opacity: 0.6 })
  pen.circle(x - 14, y + 34, 16, 'none', { stroke: '#4a4a5a', 'stroke-width': 0.8, opacity: 0.5 })
  pen.line(`M${x - 23} ${y + 30}h18M${x - 25} ${y + 34.5}h22M${x - 21} ${y + 39}h14`, '#4a4a5a', 1.5, {
    opacity: 0.5,
  })
  for (const line of [0, 6, 12, 18])
    pen.line(`M${x - 62} ${y + 24 + line}q7 -4 14 0t14 0`, '#4a4a5a', 1.4, { opacity: 0.6 })
}

function readVerse({ text }: GuestScene): string {
  const [, verse] = /letters: (.+), stamp/s.exec(text) ?? []
  return verse ?? text.replace(/^.*postcard about /, 'Greetings from ')
}
