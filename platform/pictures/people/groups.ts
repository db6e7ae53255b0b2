import { createRandom } from '../kit/chance'
import { type Colour, darken } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { writeText } from '../letters/writeText'
import { drawLand } from '../places/drawPlace'
import { drawRooftop, drawSnow } from '../places/towns'
import { describePerson, type Outfit, type Person } from './describePerson'
import { drawHead, drawPortrait } from './faces'
import { drawFigure } from './figures'
import type { HairStyle } from './hair'
import { drawPattern } from './outfits'

const FACE_LEFT = 104
const FACE_TOP = 92
const FACE_WIDTH = 92
const FACE_HEIGHT = 146

/** People with their faces exactly in the given boxes (x, y, width, height in the picture's units). */
export function drawCrowd({ pen, height }: Scene, boxes: number[][], people: Person[]) {
  boxes.forEach(([x = 0, y = 0, boxWidth = 0, boxHeight = 0], index) => {
    const person = people[index % people.length] as Person
    const scale = Math.min(boxWidth / FACE_WIDTH, boxHeight / FACE_HEIGHT) * 1.02
    const [middle, chin] = [x + boxWidth / 2, y + boxHeight]
    const half = boxWidth * 0.84
    const shoulders = chin + boxHeight * 0.22
    const body = `M${middle - half} ${height}V${shoulders + half * 0.5}Q${middle - half} ${shoulders} ${middle - half * 0.3} ${shoulders - boxHeight * 0.06}H${middle + half * 0.3}Q${middle + half} ${shoulders} ${middle + half} ${shoulders + half * 0.5}V${height}Z`
    pen.rect(
      middle - boxWidth * 0.17,
      chin - boxHeight * 0.14,
      boxWidth * 0.34,
      boxHeight * 0.4,
      darken(person.skin, 0.24),
      { rx: 8 },
    )
    pen.path(body, person.cloth)
    pen.place({ clip: body }, () => {
      pen.place({ x: middle - half * 1.1, y: shoulders - 20, scale: boxWidth / 150 }, () =>
        drawPattern(pen, person, 0, 600),
      )
      pen.rect(middle + half * 0.4, shoulders - 20, half, height, '#1a0f33', { opacity: 0.14 })
      pen.line(
        `M${middle - half * 0.66} ${shoulders + half * 0.6}V${height}M${middle + half * 0.66} ${shoulders + half * 0.6}V${height}`,
        darken(person.cloth, 0.35),
        1.6,
        { opacity: 0.6 },
      )
    })
    const hem = shoulders + boxHeight * 1.7
    pen.place({ clip: body }, () =>
      pen.rect(0, hem, 4000, height, person.outfit === 'suit' ? '#2c3352' : '#fbf6ea'),
    )
    const collar = boxWidth * 0.24
    if (person.outfit === 'suit') {
      pen.path(
        `M${middle - collar} ${shoulders - 6}L${middle} ${shoulders + boxHeight * 0.5}L${middle + collar} ${shoulders - 6}Z`,
        '#34405f',
      )
      pen.path(`M${middle - 6} ${shoulders + 2}l12 7v-9l-12 9Z`, '#d9483f')
    }
    const [left, top] = [
      middle - (FACE_LEFT + FACE_WIDTH / 2) * scale,
      y + boxHeight / 2 - (FACE_TOP + FACE_HEIGHT / 2) * scale,
    ]
    pen.place({ x: left, y: top, scale }, () => drawHead(pen, person))
  })
}

const BAND: [HairStyle, boolean][] = [
  ['short', true],
  ['afro', false],
  ['mop', true],
  ['waves', false],
  ['curls', false],
  ['side', true],
]

/** Different people in the same clothes. */
export function inventPeople(seed: number, count: number, cloth: Colour, outfit: Outfit): Person[] {
  const random = createRandom(seed)
  return Array.from({ length: count }, (_, index) => {
    const [hairStyle, isMan] = BAND[(index + Math.floor(random() * 2)) % BAND.length] as [HairStyle, boolean]
    const person = describePerson(
      `${isMan ? 'a man' : 'a woman'} number ${index + Math.floor(random() * 90)}`,
      '',
    )
    return { ...person, hairStyle, isMan, cloth, outfit, pattern: undefined, hat: undefined }
  })
}

const MEMBERS = /\b(man|woman|girl|boy|teenager|aunt)\b/

/** The people that a prompt with several photos names. */
export function findPeople(words: string): Person[] {
  return words
    .split('; ')
    .filter(part => MEMBERS.test(part))
    .map(part => describePerson(part, ''))
}

export function drawBand(scene: Scene) {
  const { pen, width, height, words } = scene
  drawRooftop(scene)
  pen.startFigure()
  const guests = findPeople(words).map(person => ({ ...person, cloth: '#f7f2e8', outfit: 'suit' as const }))
  const members = [...guests, ...inventPeople(scene.pen.width, 4, '#f7f2e8', 'suit')].slice(0, 4)
  members.forEach((person, index) => {
    const [x, y, size] = [width * (0.17 + index * 0.22), height * 0.97, height / 340]
    pen.shadow(x, y, 46 * size)
    pen.place({ x, y, scale: size }, () => {
      drawFigure(pen, person)
      INSTRUMENTS[index % INSTRUMENTS.length]?.(scene)
    })
  })
}

const INSTRUMENTS: ((scene: Scene) => void)[] = [
  ({ pen }) => {
    pen.line('M-30 -120L62 -190', '#5c3420', 8)
    pen.path('M-50 -138C-30 -158 -14 -134 0 -132C16 -120 2 -92 -20 -92C-46 -88 -66 -112 -50 -138Z', '#d9823f')
    pen.circle(-22, -118, 9, '#3a2430')
  },
  ({ pen }) => {
    pen.line('M-34 -150L30 -150C60 -150 66 -178 84 -186', '#e0ac3a', 9)
    pen.path('M70 -196L100 -206L98 -166L76 -176Z', '#f2c85a')
  },
  ({ pen }) => {
    pen.rect(-46, -150, 92, 44, '#b5303a', { rx: 8 })
    for (let x = -22; x < 22; x += 7) pen.line(`M${x} -150V-106`, '#fbf3e4', 2.4)
  },
  ({ pen }) => {
    pen.path('M-42 -92H42L34 -26H-34Z', '#2f7f86')
    pen.ellipse(0, -92, 42, 11, '#fbf3e4')
    pen.line('M-36 -112L-6 -94M36 -112L8 -94', '#b9814a', 5)
  },
]

export function drawTeam(scene: Scene) {
  const { pen, width, height, words } = scene
  drawLand(scene)
  pen.startFigure()
  const cloth = /sky blue/.test(words) ? '#86bfe6' : /green/.test(words) ? '#3f8f5f' : '#d9483f'
  const shirt = {
    cloth,
    outfit: 'tee' as const,
    pattern: /stripe/.test(words) ? ('stripes' as const) : undefined,
  }
  const guests = findPeople(words).map(person => ({ ...person, ...shirt }))
  const players = [
    ...guests,
    ...inventPeople(pen.width + 5, 5, cloth, 'tee').map(person => ({ ...person, ...shirt })),
  ].slice(0, 5)
  players.forEach((person, index) => {
    const [x, size] = [width * (0.13 + index * 0.185), height / 350]
    pen.shadow(x, height * 0.94, 40 * size)
    pen.place({ x, y: height * 0.94, scale: size }, () => drawFigure(pen, person))
  })
  pen.circle(width * 0.5, height * 0.94, height * 0.035, '#a5673a')
}

/** Two people in a ball of glass, a village behind them. */
export function drawSnowGlobe(scene: Scene, people: Person[]) {
  const { pen, width, height, words } = scene
  const [x, y, size] = [width / 2, height * 0.44, Math.min(width, height) * 0.38]
  const foot = y + size * 1.3
  pen.shadow(x, foot, size * 1.1, 0.5)
  pen.path(
    `M${x - size * 0.72} ${y + size * 0.74}H${x + size * 0.72}L${x + size * 0.96} ${foot}H${x - size * 0.96}Z`,
    '#8a4f35',
  )
  pen.rect(x - size * 0.56, y + size * 1.05, size * 1.12, size * 0.18, '#e3b04b', { rx: 4 })
  const [, engraved = ''] = /engraved "([^"]+)"/.exec(scene.text) ?? []
  const lettering = { x, y: y + size * 1.185, size: size * 0.13, most: size * 1.04 }
  writeText(pen, engraved, '#5a3416', { ...lettering, typeface: 'yeseva-one' })
  const ball = `M${x - size} ${y}a${size} ${size} 0 1 0 ${size * 2} 0a${size} ${size} 0 1 0 ${-size * 2} 0Z`
  pen.circle(x, y, size, pen.linear(['#274a8a', '#7fb0dc', '#f5dcc0']))
  pen.place({ clip: ball }, () => {
    pen.times(7, index => {
      const [left, tall] = [x - size + index * size * 0.3, size * pen.between(0.3, 0.5)]
      pen.rect(left, y + size * 0.34 - tall, size * 0.24, tall, pen.pick(['#d98a6a', '#8f6f9a', '#c9a06a']))
      pen.path(
        `M${left - 3} ${y + size * 0.35 - tall}l${size * 0.15} ${-size * 0.17}l${size * 0.15} ${size * 0.17}Z`,
        '#f7fbff',
      )
      pen.rect(left + size * 0.08, y + size * 0.44 - tall, size * 0.08, size * 0.09, '#ffdf8a')
    })
    pen.ellipse(x, y + size * 0.92, size * 1.1, size * 0.6, '#f4f8fd')
    people.slice(0, 2).forEach((person, index) => {
      const scale = size / 265
      pen.place(
        { x: x + (index ? 1 : -1) * size * 0.37 - 150 * scale, y: y + size * 1.08 - 404 * scale, scale },
        () => drawPortrait(pen, { ...person, outfit: 'coat', cloth: index ? '#c9433c' : '#2f5f86' }),
      )
    })
    const flakes = /confetti/.test(words)
      ? ['#ff6b6b', '#ffd166', '#5fc4b4']
      : /petals/.test(words)
        ? ['#ffc4d3', '#f79ab3']
        : ['#ffffff']
    drawSnow(scene, 90, flakes)
  })
  pen.circle(x, y, size, 'none', { stroke: '#eef8ff', 'stroke-width': 4, opacity: 0.7 })
  pen.line(
    `M${x - size * 0.74} ${y - size * 0.3}A${size * 0.8} ${size * 0.8} 0 0 1 ${x - size * 0.2} ${y - size * 0.78}`,
    '#ffffff',
    size * 0.07,
    { opacity: 0.7 },
  )
}

/** Bride and groom, long ago. */
export function drawCouple({ pen, width, height }: Scene) {
  const scale = height / 400
  const groom = {
    ...describePerson('a man of 1938', 'suit'),
    cloth: '#2a2833',
    hairStyle: 'side' as const,
    beard: false,
  }
  const bride = {
    ...describePerson('a woman of 1938', 'dress'),
    cloth: '#f7f1e6',
    hairStyle: 'bob' as const,
    flower: true,
  }
  pen.place({ x: width * 0.63 - 150 * scale, y: height - 392 * scale, scale }, () => drawPortrait(pen, groom))
  pen.place({ x: width * 0.37 - 150 * scale, y: height - 370 * scale, scale }, () => drawPortrait(pen, bride))
  pen.times(7, index =>
    pen.circle(
      width * 0.37 + Math.cos(index) * 20,
      height * 0.9 + Math.sin(index * 1.7) * 14,
      12,
      index % 2 ? '#f2c94c' : '#f7dc8a',
    ),
  )
}

/** Fills a badge, coin or sticker. */
export function drawSmallHead({ pen }: Scene, person: Person, x: number, y: number, size: number) {
  const scale = size / 190
  pen.place({ x: x - 150 * scale, y: y - 158 * scale, scale }, () => drawHead(pen, person))
}
