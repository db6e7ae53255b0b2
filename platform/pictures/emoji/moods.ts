import { buildBeret } from '../hats/buildBeret'
import { buildCap } from '../hats/buildCap'
import { buildCrown } from '../hats/buildCrown'
import type { Ring } from '../surfaces/lathe'
import type { Built } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import { buildNightcap, buildScholarsCap, buildWreath } from './caps'
import type { Ground } from './drawGround'
import { buildGlasses, heart, pilot } from './eyewear'
import type { Feeling } from './feelFace'
import type { IconName } from './icons'
import { buildBow, buildPartyHat } from './toppers'

/** What shows a feeling: in the face and before it, on top of the hair, on an animal, whose eyes nobody knows, and beside it. */
export type Mood = {
  words: RegExp
  feeling?: Feeling
  onFace?: () => Built
  onTop?: (ring: Ring) => Built
  onPet?: (ring: Ring) => Built
  /** A large thing beside the face, and smaller ones on its other side. */
  icon: IconName
  others?: IconName[]
  /** What it is called where nobody has found words for it. */
  name: string
  ground: Ground
}

const rosy = { ...shiny('#e8385f', 0.9, 40) }
const BLACK = shiny('#0d0b12', 1, 50)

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
    feeling: { mouth: [7.8, 7.8], brows: [4, 5, 5, 4], blush: 0.45 },
    onFace: () => buildGlasses(heart, rosy, { ...shiny('#e0305c', 0.7, 70), clear: 0.5 }, 2.2),
    onPet: buildWreath,
    icon: 'heart',
    others: ['heart', 'heart'],
  },
  {
    words: /asleep|sleep|tired/,
    name: 'asleep',
    ground: { kind: 'stars', light: '#6a6fd8', dark: '#2f2f86', ink: '#3b37a6' },
    feeling: { eyes: [1, 1], mouth: [2, 2] },
    onPet: buildNightcap,
    icon: 'moon',
    others: ['sleep'],
  },
  {
    words: /proud|nothing/,
    name: 'proud of nothing',
    ground: { kind: 'rays', light: '#ffe9a3', dark: '#f7b733', ink: '#a85a00' },
    feeling: { mouth: [1, 6], brows: [8, 8, 8, 8], eyes: [0.62, 0.62] },
    onTop: buildCrown,
    onPet: buildCrown,
    icon: 'star',
    others: ['star', 'star'],
  },
  {
    words: /yes but no|\bno\b|unsure/,
    name: 'yes but no',
    ground: { kind: 'halves', light: '#8fd98a', dark: '#ff8a78', ink: '#2c3a8c' },
    feeling: { mouth: [-5, 5], brows: [-5, -6, 6, 9], eyes: [0.4, -0.06] },
    onPet: buildScholarsCap,
    icon: 'tick',
    others: ['cross'],
  },
  {
    words: /coffee|tea/,
    name: 'needs coffee',
    ground: { kind: 'dots', light: '#f4dcc0', dark: '#c98f5e', ink: '#7a3a18' },
    feeling: { mouth: [-5.5, -5.5], brows: [-6, 5, 5, -6], eyes: [0.65, 0.65] },
    icon: 'cup',
  },
  {
    words: /on my way|late|hurry/,
    name: 'on my way',
    ground: { kind: 'lines', light: '#c9f0ff', dark: '#4fb4f4', ink: '#0f5fb0' },
    feeling: { mouth: [4, 6], brows: [3, -7, -7, 3] },
    onFace: () => buildGlasses(pilot, BLACK, { ...BLACK, clear: 0.06 }, 2),
    onPet: buildCap,
    icon: 'cloud',
    others: ['cloud', 'cloud'],
  },
  {
    words: /party/,
    name: 'party',
    ground: { kind: 'dots', light: '#d9c8ff', dark: '#9a7bf0', ink: '#6a34c9' },
    feeling: { mouth: [6.5, 6.5], brows: [4, 4, 8, 8], eyes: [1, -0.08], arch: 8, blush: 0.4 },
    onTop: buildPartyHat,
    onPet: buildPartyHat,
    icon: 'confetti',
    others: ['confetti', 'confetti'],
  },
  {
    words: /hello/,
    name: 'hello',
    ground: { kind: 'rays', light: '#c8f5e0', dark: '#4fc7a0', ink: '#0b7a5a' },
    feeling: { mouth: [5, 5], brows: [8, 7, 7, 8], eyes: [-0.1, -0.1] },
    onPet: buildBow,
    icon: 'hand',
  },
  {
    words: /soft/,
    name: 'soft',
    ground: { kind: 'dots', light: '#ffe6ee', dark: '#f7b3cb', ink: '#b23a6e' },
    feeling: { mouth: [5, 5], brows: [0, 6, 6, 0], eyes: [1, 1], arch: 9, blush: 0.5 },
    icon: 'flower',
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
