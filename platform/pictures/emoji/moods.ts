import { buildBeret } from '../hats/buildBeret'
import { buildCap } from '../hats/buildCap'
import { buildCrown } from '../hats/buildCrown'
import type { Headwear } from '../hats/Headwear'
import type { Ring } from '../surfaces/lathe'
import type { Built } from '../surfaces/Surface'
import { shiny } from '../surfaces/weaves'
import { buildNightcap, buildScholarsCap, buildWreath } from './caps'
import { buildGlasses, buildSleepMask, heart, pilot, round } from './eyewear'
import type { IconName } from './icons'
import { buildBow, buildPartyHat } from './toppers'

/** What shows a feeling: before the eyes, on top of the hair, on an animal, whose eyes nobody knows, and beside it. */
export type Mood = {
  words: RegExp
  onFace?: () => Built
  onTop?: (ring: Ring) => Built
  onPet?: (ring: Ring) => Built
  /** Around the forehead of somebody who wears glasses already. */
  around?: (ring: Ring) => Headwear
  icon?: IconName
}

const rosy = { ...shiny('#e8385f', 0.9, 40) }
const BLACK = shiny('#0d0b12', 1, 50)

const MOODS: Mood[] = [
  {
    words: /delighted|love|happy/,
    onFace: () => buildGlasses(heart, rosy, { ...shiny('#c2184a', 0.9, 60), clear: 0.24 }),
    onPet: buildWreath,
    around: buildWreath,
    icon: 'heart',
  },
  { words: /asleep|sleep|tired/, onFace: buildSleepMask, onPet: buildNightcap, icon: 'moon' },
  { words: /proud|nothing/, onTop: buildCrown, onPet: buildCrown, icon: 'star' },
  { words: /yes but no|no|unsure/, onPet: buildScholarsCap, icon: 'drop' },
  { words: /coffee|tea/, icon: 'cup' },
  {
    words: /on my way|late|hurry/,
    onFace: () => buildGlasses(pilot, BLACK, { ...BLACK, clear: 0.06 }),
    onPet: buildCap,
    icon: 'cloud',
  },
  { words: /party/, onTop: buildPartyHat, onPet: buildPartyHat },
  { words: /hello/, onTop: buildBow, onPet: buildBow },
  {
    words: /soft/,
    onFace: () =>
      buildGlasses(round, shiny('#c99a3f', 0.9, 20), { ...shiny('#f2a0b8', 0.9, 50), clear: 0.55 }),
    onPet: ring => buildBeret(ring, '#c8303c'),
  },
]

/** Those that the words ask for come first. */
export function findMoods(words: string): Mood[] {
  const [wanted] = (words.split('feelings:')[1] ?? '').split(', no text')
  const place = ({ words }: Mood) => (words.test(wanted) ? wanted.search(words) : wanted.length)
  return MOODS.toSorted((a, b) => place(a) - place(b))
}
