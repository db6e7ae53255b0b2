import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import type { Colour } from '../kit/colours'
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
/** How large the name of a place is at most, and how much of a line greetings take beside a verse. */
const [LETTERS, GREETING] = [40, 0.36]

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
  gluePrint(scene, left, top, across, down)
  const below = top + down + margin
  const room = card.y + card.height - margin * 0.8 - below
  const stampX = left + across - STAMP.width
  const [start, line] = [left + margin * 0.6, stampX - 74 - left]
  const greeted = writeGreeting(scene, start, below, line * GREETING)
  const aside = greeted ? line * (GREETING + 0.04) : 0
  writeBlock(scene.pen, verse, INK, {
    ...{ x: start + aside, y: below, width: line - aside, height: room },
    ...{ size: 21, typeface: 'kalam', align: 'start' },
  })
  drawStamp(scene.pen, stampX, below + Math.max(0, Math.min(8, (room - STAMP.height) / 2)))
}

/** How wide the white border of a print is, in parts of its longer side. */
const BORDER = 0.018

/** A print has a white border and an edge that throws a thin shadow: so a white wall doesn't end in the card. */
function gluePrint(scene: GuestScene, x: number, y: number, across: number, down: number) {
  const { pen } = scene
  const border = Math.max(across, down) * BORDER
  pen.withoutLight(() => {
    pen.blur(2.2, () => pen.rect(x + 1, y + 2.4, across, down, '#3a2a1c', { opacity: 0.42 }))
    pen.rect(x, y, across, down, '#ffffff', { stroke: '#cfc3ad', 'stroke-width': 0.7 })
  })
  const [left, top, wide, tall] = [x + border, y + border, across - border * 2, down - border * 2]
  drawInside(scene, left, top, wide, tall, inner => {
    showPlace(inner, scene)
    // White paper under a white wall.
    inner.pen.rect(0, 0, inner.width, inner.height, 'none', {
      stroke: '#5a4c3c',
      'stroke-width': 1,
      opacity: 0.3,
    })
  })
}

/** The photo; a place without people has greetings in its sky, in large letters. */
function showPlace(inner: Scene, scene: GuestScene) {
  const [guest] = scene.guests
  coverWith(inner, guest)
  const greeting = readGreeting(scene)
  if (!greeting || guest.heads.length) return
  const { pen, width, height } = inner
  const single = (width * 0.86) / measureText(greeting.name, 'lobster')
  const size = Math.max(Math.min(46, width * 0.13), Math.min(width * 0.2, height * 0.24, single))
  const lines = breakLines(greeting.name, 'lobster', (width * 0.88) / size)
  const tall = size * (0.62 + lines.length * 1.02)
  const shade = pen.linear([
    ['#141020', 0.55],
    ['#141020', 0],
  ])
  pen.rect(0, 0, width, tall + size * 2, shade)
  const look = { x: width / 2, most: width * 0.92, typeface: 'lobster' } as const
  pen.label(() => {
    writeText(pen, greeting.words, '#ffe9b8', { ...look, y: size * 0.72, size: size * 0.5 })
    for (const [row, line] of lines.entries())
      writeText(pen, line, '#ffffff', { ...look, y: size * (1.6 + row * 1.02), size })
  })
}

function readGreeting({ text }: GuestScene): { words: string; name: string } | undefined {
  const [, words, name] = /"(Greetings from) ([^"]+)"/.exec(text) ?? []
  return name ? { words, name } : undefined
}

/** People keep their photo for themselves: the greetings stand above the verse. Gives the height that they took. */
function writeGreeting(scene: GuestScene, x: number, y: number, width: number): number {
  const greeting = readGreeting(scene)
  if (!greeting || !scene.guests[0].heads.length) return 0
  const { pen } = scene
  const look = { x, most: width, typeface: 'lobster', align: 'start' } as const
  const size = Math.min(LETTERS, width / measureText(greeting.name, 'lobster'))
  pen.label(() => {
    writeText(pen, greeting.words, '#8a7a5c', { ...look, y: y + 13, size: 16 })
    writeText(pen, greeting.name, '#b8483a', { ...look, y: y + 18 + size * 0.8, size })
  })
  return 28 + size
}

/** The half of a card that shows the photo is printed in one of these: white walls end before it. */
const PANELS: Colour[] = ['#2f6f7a', '#b8483a', '#c98a2e', '#4a5f8f']
/** How wide that half is, for a group too, in parts of the card, and how much of it lies around the photo. */
const [HALF, GROUP, RIM] = [0.49, 0.6, 0.03]

/** So much of a card must be free below its photo for greetings to stand there. */
const BAND = 0.17

function greetBelow(scene: GuestScene, { x, y, width, height }: Card) {
  const greeting = readGreeting(scene)
  if (!greeting) return
  const size = Math.min(height * 0.66, (width * 0.94) / measureText(greeting.name, 'lobster'))
  const look = { x: x + width / 2, most: width, typeface: 'lobster' } as const
  scene.pen.label(() => {
    writeText(scene.pen, greeting.words, '#ffeec4', { ...look, y: y + height * 0.24, size: height * 0.26 })
    writeText(scene.pen, greeting.name, '#ffffff', { ...look, y: y + height * 0.34 + size * 0.76, size })
  })
}

/** An address will stand on so many lines at least. */
const ADDRESS = { lines: 2, apart: 21 }

function printBeside(scene: GuestScene, card: Card, verse: string) {
  const { pen, guests } = scene
  const [guest] = guests
  const rim = card.width * RIM
  // A square photo can spare its sides, a wider one would lose too much, and a group somebody.
  const isGroup = guest.heads.length > 1
  const widest = isGroup ? 1.36 : guest.whole.width > guest.whole.height * 1.12 ? 0.9 : 0.74
  const room = { width: card.width * (isGroup ? GROUP : HALF) - rim * 2, height: card.height - rim * 2 }
  const [across, down] = fitFrame(guest.whole, room, widest)
  const half = across + rim * 2
  const [left, top, right, foot] = [card.x, card.y, card.x + half, card.y + card.height]
  pen.withoutLight(() =>
    pen.path(
      `M${right} ${top}H${left + 4}Q${left} ${top} ${left} ${top + 4}V${foot - 4}Q${left} ${foot} ${left + 4} ${foot}H${right}Z`,
      pen.pick(PANELS),
    ),
  )
  // Below a wide photo there is room for the greetings.
  const band = card.height - down - rim * 3
  const isBelow = band > card.height * BAND && guest.heads.length > 0 && readGreeting(scene) !== undefined
  gluePrint(scene, left + rim, isBelow ? top + rim : top + (card.height - down) / 2, across, down)
  if (isBelow) greetBelow(scene, { x: left + rim, y: top + down + rim * 2, width: across, height: band })
  const start = right + card.width * 0.04
  const line = card.x + card.width * 0.965 - start
  const stamp = 1.32
  drawStamp(pen, start + line - STAMP.width * stamp, top + rim, stamp)
  const head = top + rim + STAMP.height * stamp + 8
  const below = head + (isBelow ? 6 : writeGreeting(scene, start, head, line))
  const end =
    below +
    writeBlock(pen, verse, INK, {
      ...{ x: start, y: below, width: line, height: foot - rim - below - ADDRESS.lines * ADDRESS.apart },
      ...{ size: 18, typeface: 'kalam', align: 'start', worth: 0.6 },
    })
  for (let y = foot - rim; y > end + ADDRESS.apart * 0.8; y -= ADDRESS.apart)
    pen.line(`M${start} ${y}h${line}`, '#c9bda6', 0.8)
}

/** With the postmark on its left edge. */
function drawStamp(pen: Pen, left: number, top: number, scale = 1) {
  pen.place({ x: left, y: top, scale }, () => printStamp(pen, 0, 0))
}

function printStamp(pen: Pen, x: number, y: number) {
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
