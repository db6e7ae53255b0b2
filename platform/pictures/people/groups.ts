/*
 * Puts several people into one scene. In a band or a team, those named in the prompt come first,
 * invented ones fill the remaining places, and slice cuts the row to 4 or 5. Each person is drawn
 * in coordinates of their own, then moved and scaled by pen.place to suit the sheet.
 */
import { createRandom } from '../kit/chance'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawLand } from '../places/drawPlace'
import { drawRooftop } from '../places/towns'
import { describePerson, type Outfit, type Person } from './describePerson'
import { drawHead, drawPortrait } from './faces'
import { drawFigure } from './figures'
import type { HairStyle } from './hair'

/**
 * Hair style and whether its wearer is a man, kept in pairs so that the two fit each other.
 */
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
    // Moves on from the index by 0 or 1: index 2 with a step of 1 takes entry 3, waves. The
    // remainder wraps round, so count may exceed the list. Neighbours can still get the same
    // entry.
    const [hairStyle, isMan] = BAND[(index + Math.floor(random() * 2)) % BAND.length] as [HairStyle, boolean]
    const person = describePerson(
      `${isMan ? 'a man' : 'a woman'} number ${index + Math.floor(random() * 90)}`,
      '',
    )
    // The spread has to come first, so that the uniform and the cleared pattern and hat replace
    // what describePerson chose.
    return { ...person, hairStyle, isMan, cloth, outfit, pattern: undefined, hat: undefined }
  })
}

/**
 * Whole words in lower case only: 'girls' and 'men' do not match. Without a g flag, test() keeps
 * no position from one call to the next.
 */
const MEMBERS = /\b(man|woman|girl|boy|teenager|aunt)\b/

/** The people that a prompt with several photos names. */
export function findPeople(words: string): Person[] {
  // Gives an empty list when no part names a person; band and team then consist of invented
  // people.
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
  // One guest leaves room for the first three invented people, and a fifth guest is dropped. The
  // width of the sheet serves as the seed.
  const members = [...guests, ...inventPeople(scene.pen.width, 4, '#f7f2e8', 'suit')].slice(0, 4)
  members.forEach((person, index) => {
    const [x, y, size] = [width * (0.17 + index * 0.22), height * 0.97, height / 340]
    pen.shadow(x, y, 46 * size)
    // Figure and instrument share one placement, so the instrument is given in the figure's
    // coordinates. It comes second to lie over the body and the hands.
    pen.place({ x, y, scale: size }, () => {
      drawFigure(pen, person, 'play')
      INSTRUMENTS[index % INSTRUMENTS.length](pen)
    })
  })
}

/** In the order of the band: trumpet, violin, vihuela, accordion. */
const INSTRUMENTS: ((pen: Pen) => void)[] = [
  // Away from the others: it would hide what the next one plays.
  pen =>
    pen.place({ x: 8, y: -32, scale: -0.8, scaleY: 0.8 }, () => {
      // The negative scale turns the trumpet round: the x of 74 at its bell lands at 8 - 59.2 =
      // -51.2, left of the player.
      pen.line('M-26 -150L38 -158', '#e0ac3a', 8)
      pen.path('M34 -164L72 -182L74 -134L36 -150Z', '#f2c85a')
      pen.rect(-6, -160, 20, 18, '#f6d98a', { rx: 3 })
    }),
  pen => {
    pen.line('M-12 -168L60 -198', '#4a2a1c', 5)
    pen.path(
      'M-44 -164C-30 -186 -14 -172 0 -176C12 -166 4 -150 -10 -150C-26 -144 -46 -144 -44 -164Z',
      '#b5602f',
    )
    pen.line('M-58 -128L30 -176', '#f4e6c8', 2.6)
  },
  pen => {
    pen.line('M-26 -126L70 -176', '#5c3420', 8)
    pen.path(
      'M-52 -140C-32 -160 -16 -138 -2 -136C14 -122 0 -94 -22 -94C-48 -90 -68 -114 -52 -140Z',
      '#d9823f',
    )
    pen.circle(-24, -120, 9, '#3a2430')
  },
  pen => {
    pen.rect(-46, -156, 92, 46, '#b5303a', { rx: 8 })
    for (let x = -22; x < 22; x += 7) pen.line(`M${x} -156V-110`, '#fbf3e4', 2.4)
    for (const y of [-146, -134, -122]) pen.circle(36, y, 2.4, '#fbf3e4')
  },
]

export function drawTeam(scene: Scene) {
  const { pen, width, height, words } = scene
  drawLand(scene)
  pen.startFigure()
  // The first match wins, and without one the shirts are red.
  const cloth = /sky blue/.test(words) ? '#86bfe6' : /green/.test(words) ? '#3f8f5f' : '#d9483f'
  const shirt = {
    cloth,
    outfit: 'tee' as const,
    pattern: /stripe/.test(words) ? ('stripes' as const) : undefined,
  }
  const guests = findPeople(words).map(person => ({ ...person, ...shirt }))
  // The shirt is laid over the invented people once more because inventPeople clears their
  // pattern.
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
  // A portrait has its middle at x 150. At height 800 the scale is 2, so the groom starts at y 16
  // and the bride at 60; she comes second and lies over him where they meet.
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
  // The head's point (150, 158) lands on (x, y). At size 95 the scale is 0.5 and the offsets are
  // 75 and 79.
  const scale = size / 190
  pen.place({ x: x - 150 * scale, y: y - 158 * scale, scale }, () => drawHead(pen, person))
}
