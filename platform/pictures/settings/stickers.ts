import type { Face } from '../../sight/Seen'
import { drawStickerSheet } from '../formats'
import type { CutOut, Guest, Head } from '../guests/Guest'
import { measureTurn } from '../guests/measureFace'
import { measurePetHead } from '../guests/measurePetHead'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { writeText } from '../letters/writeText'
import { describePerson } from '../people/describePerson'
import { BAND, drawFlower, EYES, FACE_LENGTH } from '../people/faces'
import { drawHat, drawStar } from '../people/hats'
import { findThings } from '../things/findThings'
import type { GuestScene } from './showGuest'

/**
 * Drawn onto a face and on top of it in the units of drawn portraits; `beside` stands at the sticker's corner. Nobody
 * knows where an animal has its eyes: what would be on a face, `onPet` says on top of its head.
 */
type Mood = Partial<Record<'onFace' | 'onTop' | 'onPet' | 'beside', (pen: Pen) => void>> & { words: RegExp }

const wear = (hat: NonNullable<ReturnType<typeof describePerson>['hat']>, cloth: Colour) => (pen: Pen) =>
  drawHat(pen, { ...describePerson('', ''), hat, cloth })

const say = (text: string, colour: Colour) => (pen: Pen) =>
  writeText(pen, text, colour, {
    x: 0,
    y: 8,
    size: 26,
    typeface: 'fredoka-one',
    stroke: '#ffffff',
    strokeWidth: 7,
  })

const MOODS: Mood[] = [
  {
    words: /delighted|love|happy/,
    onFace(pen) {
      for (const x of [130, 170]) drawHeart(pen, x, 172, 17)
    },
    onPet: drawWreath,
    beside: pen => drawHeart(pen, 0, 0, 13),
  },
  {
    words: /asleep|sleep|tired/,
    onFace: drawSleepMask,
    onPet: drawNightcap,
    beside: say('zzz', '#5b3fd6'),
  },
  {
    words: /proud|nothing/,
    onTop: wear('crown', '#f2c14b'),
    beside: pen => drawStar(pen, 0, 0, 15, '#ffd23f'),
  },
  {
    words: /yes but no|no|unsure/,
    onFace: drawTears,
    onPet: drawScholarsCap,
    beside: say('hm.', '#2f8f8a'),
  },
  {
    words: /coffee|tea/,
    onPet: wear('flat', '#8a6a52'),
    beside: pen => pen.place({ y: 14, scale: 0.25 }, () => findThings('a cup')[0]?.draw(pen)),
  },
  {
    words: /on my way|late|hurry/,
    onFace: drawSunglasses,
    onPet: wear('captain', '#24345c'),
    beside: say('go!', '#f25c4a'),
  },
  { words: /party/, onTop: drawPartyHat, beside: pen => drawStar(pen, 0, 0, 14, '#ff7fa0') },
  { words: /hello/, onPet: drawRibbon, beside: say('hi!', '#5b3fd6') },
  { words: /soft/, onTop: wear('beret', '#d9303a'), beside: say('ooh', '#d9303a') },
]
const GROUNDS: Colour[] = ['#b9a6f2', '#8fd0e6', '#ffc27a', '#f5a3b7', '#9fdcc0']
/** The white edge of a sticker, in parts of its size. */
const BORDER = 0.026

/** Nine stickers of the same face, each in another mood; those that were asked for come first. */
export function printStickers(scene: GuestScene) {
  const { pen, words } = scene
  const [guest] = scene.guests
  if (guest.isBlank) return drawStickerSheet(scene)
  pen.startFigure()
  pen.cover(pen.pick(GROUNDS))
  drawDots(scene)
  stickEach(scene, findMoods(words), 3)
}

/** Those that the words ask for come first. */
export function findMoods(words: string): Mood[] {
  const [wanted] = (words.split('feelings:')[1] ?? '').split(', no text')
  const place = ({ words }: Mood) => (words.test(wanted) ? wanted.search(words) : wanted.length)
  return MOODS.toSorted((a, b) => place(a) - place(b))
}

export function drawDots({ pen, width, height }: Pick<GuestScene, 'pen' | 'width' | 'height'>) {
  for (let x = 8; x < width; x += 16)
    for (let y = 8; y < height; y += 16) pen.circle(x, y, 1.2, '#ffffff', { opacity: 0.5 })
}

/** A square of stickers, a mood on each. */
export function stickEach({ pen, width, height, guests }: GuestScene, moods: Mood[], columns: number) {
  const [guest] = guests
  const shown: (Head | CutOut)[] = guest.heads.length ? guest.heads : guest.figure ? [guest.figure] : []
  // What stands at the corner of a large sticker needs room.
  const cell = (Math.min(width, height) * (columns > 2 ? 0.945 : 0.86)) / columns
  const middle = (columns - 1) / 2
  for (const [index, wanted] of moods.slice(0, columns ** 2).entries()) {
    const x = width / 2 + ((index % columns) - middle) * cell
    const y = height / 2 + (Math.floor(index / columns) - middle) * cell
    pen.place({ x, y, turn: pen.between(-9, 9) }, () => {
      const somebody = shown[index % Math.max(1, shown.length)]
      const isPet = somebody && !('eyes' in somebody)
      const mood = isPet ? { ...wanted, onTop: wanted.onTop ?? wanted.onPet } : wanted
      if (!somebody) drawRound(pen, cell * 0.43, () => layWhole(pen, guest.whole, cell * 0.9))
      else if ('eyes' in somebody) stickHead(pen, somebody, cell, mood)
      else stickFigure(pen, guest, somebody, { cell, mood })
      // In the last column words would leave the sheet.
      const aside = columns > 2 && index % columns === columns - 1 ? 0.24 : 0.33
      // On top there may be a hat.
      const up = mood.onTop ? -0.26 : 0.33
      pen.place({ x: cell * aside, y: -cell * up, scale: cell / 100 }, () => mood.beside?.(pen))
    })
  }
}

function stickHead(pen: Pen, { sheet, rim, eyes, chin, lean, face }: Head, cell: number, mood: Mood) {
  const length = Math.hypot(chin[0] - eyes[0], chin[1] - eyes[1])
  const scale = Math.min((cell * 0.31) / length, (cell * 0.9) / Math.max(sheet.width, sheet.height))
  const box = {
    x: (-sheet.width * scale) / 2,
    y: (-sheet.height * scale) / 2,
    width: sheet.width * scale,
    height: sheet.height * scale,
  }
  cut(pen, rim, box, cell)
  pen.picture(sheet, box)
  const place = { x: box.x + eyes[0] * scale, y: box.y + eyes[1] * scale }
  pen.place({ ...place, scale: (length * scale) / FACE_LENGTH, turn: lean }, () =>
    pen.place({ x: -EYES.x, y: -EYES.y }, () => showMood(pen, mood, face)),
  )
}

/** A face that looks aside is narrower, the hat on it isn't. */
export function showMood(pen: Pen, { onFace, onTop }: Mood, face?: Face) {
  const narrow = face ? 1 - Math.abs(measureTurn(face)) * 0.45 : 1
  pen.place({ x: EYES.x, scale: narrow, scaleY: 1 }, () => pen.place({ x: -EYES.x }, () => onFace?.(pen)))
  onTop?.(pen)
}

type Sticker = { cell: number; mood: Mood }

/** Of an animal nobody knows the eyes, but where a hat sits. */
function stickFigure(pen: Pen, guest: Guest, { sheet, rim, box: lay }: CutOut, { cell, mood }: Sticker) {
  const scale = (cell * 0.8) / Math.max(sheet.width, sheet.height)
  const [across, down] = [sheet.width * scale, sheet.height * scale]
  const box = { x: -across / 2, y: -down / 2, width: across, height: down }
  cut(pen, rim, box, cell)
  pen.picture(sheet, box)
  const pet = mood.onTop && measurePetHead(guest)
  if (!pet) return
  const size = across / lay.width
  const [x, y] = [box.x + (pet.brow[0] - lay.x) * size, box.y + (pet.brow[1] - lay.y) * size]
  const wide = Math.min(pet.head.width * 0.66, Math.max(pet.head.width * 0.5, pet.forehead)) * size
  pen.place({ x, y, scale: wide / BAND.half / 2 }, () =>
    pen.place({ x: -150, y: -BAND.y }, () => mood.onTop?.(pen)),
  )
}

type Box = Parameters<Pen['picture']>[1]

/** White around the outline, and a shadow on the sheet. */
function cut(pen: Pen, rim: Parameters<Pen['picture']>[0], box: Box, cell: number) {
  const reach = cell * BORDER
  pen.place({ x: 1.5, y: 4, opacity: 0.28 }, () => pen.silhouette(rim, box, '#2a1f4a'))
  for (let step = 0; step < 10; step++) {
    const angle = (step / 10) * Math.PI * 2
    pen.picture(rim, { ...box, x: box.x + Math.cos(angle) * reach, y: box.y + Math.sin(angle) * reach })
  }
}

function drawRound(pen: Pen, radius: number, draw: () => void) {
  pen.circle(1.5, 4, radius + 4, '#2a1f4a', { opacity: 0.25 })
  pen.circle(0, 0, radius + 4, '#ffffff')
  const clip = `M${-radius} 0a${radius} ${radius} 0 1 0 ${radius * 2} 0a${radius} ${radius} 0 1 0 ${-radius * 2} 0Z`
  pen.place({ clip }, draw)
}

function layWhole(pen: Pen, whole: Parameters<Pen['picture']>[0], side: number) {
  const scale = side / Math.min(whole.width, whole.height)
  const [across, down] = [whole.width * scale, whole.height * scale]
  pen.picture(whole, { x: -across / 2, y: -down / 2, width: across, height: down })
}

export function drawHeart(pen: Pen, x: number, y: number, size: number, colour: Colour = '#f2344e') {
  pen.place({ x, y, scale: size / 10 }, () => {
    pen.path('M0 9C-14 -1 -7 -11 0 -4C7 -11 14 -1 0 9Z', colour)
    pen.ellipse(-4, -4, 2.2, 1.6, '#ffffff', { opacity: 0.7 })
  })
}

function drawSleepMask(pen: Pen) {
  pen.line('M100 164L92 158M200 164L208 158', '#3a2d7a', 6)
  pen.path(
    'M100 160C112 148 188 148 200 160C204 182 190 194 174 192C162 191 156 182 150 182C144 182 138 191 126 192C110 194 96 182 100 160Z',
    '#5b4bc0',
  )
  pen.line('M118 172q9 8 18 0M164 172q9 8 18 0', '#fff3dc', 3.4)
}

function drawTears(pen: Pen) {
  for (const x of [124, 176])
    pen.path(`M${x} 184q11 17 0 25q-11 -8 0 -25Z`, '#5fb8f5', { stroke: '#ffffff', 'stroke-width': 1.6 })
}

function drawSunglasses(pen: Pen) {
  pen.line('M104 166L94 160M196 166L206 160M144 168h12', '#191424', 6)
  for (const x of [126, 174]) {
    pen.path(
      `M${x - 24} 160H${x + 24}C${x + 24} 186 ${x + 12} 192 ${x} 192C${x - 12} 192 ${x - 24} 186 ${x - 24} 160Z`,
      '#191424',
    )
    pen.path(`M${x - 15} 165h12l-8 17Z`, '#ffffff', { opacity: 0.35 })
  }
}

function drawPartyHat(pen: Pen) {
  pen.path('M112 112L156 22L192 108C170 118 134 120 112 112Z', '#3fb6a8')
  pen.line('M128 82L182 84M140 56L170 54', '#ffd166', 7)
  pen.circle(156, 20, 11, '#ff7fa0')
}

function drawWreath(pen: Pen) {
  pen.line('M96 112Q150 92 204 112', '#4f9a5a', 8)
  for (const [index, x] of [100, 125, 150, 175, 200].entries())
    drawFlower(pen, x, 111 - (1 - ((x - 150) / 50) ** 2) * 10, 0.9, index % 2 ? '#ffffff' : '#ff7fa0')
}

function drawNightcap(pen: Pen) {
  pen.path('M98 108C104 52 160 34 204 54C234 66 244 92 240 116C222 96 206 94 200 108Z', '#5b7fd6')
  pen.line('M124 64L134 104M158 48L164 104M190 50L192 100', '#a9c2f5', 7)
  pen.line('M98 110Q150 122 202 110', '#ffffff', 17)
  pen.circle(240, 122, 13, '#ffffff')
}

function drawRibbon(pen: Pen) {
  for (const side of [-1, 1])
    pen.place({ x: 150, y: 100, scale: side, scaleY: 1 }, () => {
      pen.path('M0 0C16 -34 52 -40 58 -24C64 -6 60 18 50 24C36 28 14 14 0 0Z', '#f2587a')
      pen.line('M10 -2Q28 -8 42 -12', '#b52f52', 4)
    })
  pen.circle(150, 100, 12, '#d93a60')
}

function drawScholarsCap(pen: Pen) {
  pen.path('M98 112L102 78H198L202 112Q150 124 98 112Z', '#3a2d7a')
  pen.path('M150 50L242 78L150 104L58 78Z', '#5b4bc0')
  pen.line('M150 77L220 86V112', '#ffd166', 5)
  pen.circle(220, 116, 8, '#ffd166')
}
