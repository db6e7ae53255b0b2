import { buildBeret } from '../hats/buildBeret'
import { buildCap } from '../hats/buildCap'
import { buildCrown } from '../hats/buildCrown'
import type { Ring } from '../surfaces/lathe'
import type { Built } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import { buildNightcap, buildScholarsCap, buildWreath } from './caps'
import type { Ground } from './drawGround'
import { buildShades, type Fit, heart, pilot, star } from './eyewear'
import type { Feeling } from './feelFace'
import type { IconName } from './icons'
import { buildSleepMask } from './sleepMask'
import { buildBow, buildPartyHat } from './toppers'

/** What shows a feeling: in the face and before it, on top of the hair, on an animal, whose eyes nobody knows, and beside it. */
export type Mood = {
  words: RegExp
  feeling?: Feeling
  onFace?: (fit: Fit, isOver: boolean) => Built
  onTop?: (ring: Ring) => Built
  onPet?: (ring: Ring) => Built
  /** How far a head leans in a hood, in degrees, and how near it comes, in parts of the usual distance. */
  pose?: { lean?: number; near?: number }
  /** A large thing beside the face, and smaller ones on its other side. */
  icon: IconName
  /** It is held before the mouth. */
  isSipped?: boolean
  others?: IconName[]
  /** What it is called where nobody has found words for it. */
  name: string
  ground: Ground
}

const rosy = { ...shiny('#e8385f', 0.9, 40) }
const BLACK = shiny('#0d0b12', 1, 50)
const GOLD = shiny('#ffc42e', 0.8, 40)

const PLAIN: Mood = {
  words: /./,
  name: '',
  icon: 'star',
  ground: { kind: 'dots', light: '#fff0c2', dark: '#ffbf5e', ink: '#b3471d' },
}

const MOODS: Mood[] = [
  {
    words: /delighted|love|happy/,
    name: 'delighted',
    ground: { kind: 'rays', light: '#ffd6e0', dark: '#ff8fb0', ink: '#d81f56' },
    feeling: { mouth: [4.5, 4.5], brows: [3, 4, 4, 3], blush: 0.4 },
    onFace: buildShades(heart, rosy, { ...shiny('#e0305c', 0.7, 70), clear: 0.3 }),
    onPet: buildWreath,
    icon: 'heart',
    others: ['heart', 'heart'],
  },
  {
    words: /asleep|sleep|tired/,
    name: 'asleep',
    ground: { kind: 'stars', light: '#6a6fd8', dark: '#2f2f86', ink: '#3b37a6' },
    onFace: buildSleepMask,
    onPet: buildNightcap,
    icon: 'moon',
    others: ['sleep'],
  },
  {
    words: /proud|nothing/,
    name: 'proud of nothing',
    ground: { kind: 'rays', light: '#ffe9a3', dark: '#f7b733', ink: '#a85a00' },
    feeling: { mouth: [2.5, 2.5], brows: [7, 7, 7, 7] },
    onTop: buildCrown,
    onPet: buildCrown,
    icon: 'star',
    others: ['star', 'star'],
  },
  {
    words: /yes but no|\bno\b|unsure/,
    name: 'yes but no',
    ground: { kind: 'halves', light: '#8fd98a', dark: '#ff8a78', ink: '#2c3a8c' },
    feeling: { mouth: [-2, 2], brows: [-4, -5, 6, 9] },
    onPet: buildScholarsCap,
    icon: 'tick',
    pose: { lean: 13 },
    others: ['cross'],
  },
  {
    words: /coffee|tea/,
    name: 'needs coffee',
    ground: { kind: 'dots', light: '#f4dcc0', dark: '#c98f5e', ink: '#7a3a18' },
    feeling: { brows: [-3, 5, 5, -3] },
    icon: 'cup',
    isSipped: true,
    pose: { lean: -9 },
  },
  {
    words: /on my way|late|hurry/,
    name: 'on my way',
    ground: { kind: 'lines', light: '#c9f0ff', dark: '#4fb4f4', ink: '#0f5fb0' },
    feeling: { mouth: [3, 3] },
    onFace: buildShades(pilot, BLACK, { ...BLACK, clear: 0.06 }),
    onPet: buildCap,
    icon: 'cloud',
    others: ['cloud', 'cloud'],
  },
  {
    words: /party/,
    name: 'party',
    ground: { kind: 'dots', light: '#d9c8ff', dark: '#9a7bf0', ink: '#6a34c9' },
    feeling: { mouth: [4.5, 4.5], brows: [5, 5, 5, 5], blush: 0.3 },
    onFace: buildShades(star, GOLD, { ...shiny('#7a3fe0', 0.8, 60), clear: 0.25 }),
    onTop: buildPartyHat,
    onPet: buildPartyHat,
    icon: 'confetti',
    others: ['confetti', 'confetti'],
  },
  {
    words: /hello/,
    name: 'hello',
    ground: { kind: 'rays', light: '#c8f5e0', dark: '#4fc7a0', ink: '#0b7a5a' },
    feeling: { mouth: [4, 4], brows: [7, 6, 6, 7], wider: 0.08 },
    onPet: buildBow,
    icon: 'hand',
    pose: { near: 0.92 },
  },
  {
    words: /soft/,
    name: 'soft',
    ground: { kind: 'dots', light: '#ffe6ee', dark: '#f7b3cb', ink: '#b23a6e' },
    feeling: { mouth: [3.5, 3.5], brows: [0, 4, 4, 0], blush: 0.6 },
    icon: 'flower',
    pose: { lean: 7 },
    onTop: buildWreath,
    others: ['flower', 'flower'],
    onPet: ring => buildBeret(ring, '#c8303c'),
  },
]

/** As many moods as are wanted: first those that the words ask for, in their own words. */
export function findMoods(wish: string, count: number): Mood[] {
  const [wanted] = (wish.split('feelings:')[1] ?? '').split(/, (?:no text|in large letters)/)
  const names = [...new Set(wanted.split(',').map(name => name.trim()))].filter(Boolean)
  const known = names.map(name => MOODS.find(({ words }) => words.test(name)))
  const others = MOODS.filter(mood => !known.includes(mood))
  // What nobody has thought of yet is shown in its words alone.
  const asked = names.map((name, index) => ({ ...(known[index] ?? PLAIN), name }))
  return [...asked, ...others].slice(0, count)
}
