/*
 * Makes a person out of a description: patterns look for words that settle age, sex, hair and
 * clothes, and a random row seeded by the words fills in what they leave open. Choices made early
 * steer later ones, as skin limits the hair colours and age limits the hair styles. All draws come
 * from that one row, so their order is part of the result: adding, removing or moving one gives
 * known people other looks. The resulting record is plain data for the drawing code.
 */
import type { Head } from '../guests/Guest'
import { createRandom, hashText, pickFrom } from '../kit/chance'
import { type Colour, colourBefore, mix } from '../kit/colours'
import type { Sheet } from '../kit/Pen'
import type { HairStyle } from './hair'

type Age = 'child' | 'teen' | 'adult' | 'old'
export type Outfit =
  'tee' | 'shirt' | 'coat' | 'duffel' | 'suit' | 'dress' | 'tunic' | 'raincoat' | 'hoodie' | 'cape' | 'knit'
/**
 * The order counts, since the first name whose pattern fits the wish is taken: striped flannel
 * becomes stripes, not checks.
 */
const PATTERNS = {
  batik: /batik/,
  lemons: /lemons/,
  stripes: /stripe/,
  checks: /flannel/,
  sunflowers: /sunflowers/,
  blossoms: /blossoms/,
  sequins: /sequin/,
  snow: /snowflakes/,
  dots: /polka dot/,
}
export type Pattern = keyof typeof PATTERNS

/**
 * A description alone fills neither the head, toy, cap and scarf nor the shirt and tie; these stay
 * undefined unless a caller adds them.
 */
export type Person = {
  /** The real head from a photo; drawn people have none. */
  head?: Head
  /** All of them as a toy. */
  toy?: Sheet
  age: Age
  isMan: boolean
  skin: Colour
  hair: Colour
  hairStyle: HairStyle
  /** Of a woollen hat that somebody wears in their photo. */
  cap?: Colour
  /** The colour of a headscarf, if it differs from the clothes. */
  scarf?: Colour
  cloth: Colour
  /** Under an open jacket. */
  shirt?: Colour
  tie?: Colour
  outfit: Outfit
  pattern?: Pattern
  mood: 'calm' | 'smile' | 'laugh'
  glasses?: Colour
  earrings?: boolean
  moustache?: boolean
  beard?: boolean
  flower?: boolean
  freckles?: boolean
  missingTooth?: boolean
  hat?: 'beret' | 'sun' | 'wide' | 'fountain' | 'letters' | 'flat' | 'captain' | 'crown' | 'wizard' | 'bobble'
  headphones?: boolean
  /** Where they look, from -1 (left) to 1, and how the head leans, in degrees. */
  turn: number
  lean: number
}

/**
 * Place matters here: the first three count as fair, which opens all hair colours and allows
 * freckles.
 */
const SKINS = [
  '#f4c9ab',
  '#eab48e',
  '#f0bd97',
  '#d99a6c',
  '#c68458',
  '#a5673f',
  '#8a5233',
  '#6b3c26',
  '#54301f',
]
/**
 * The first three are the ones offered to everybody; the rest go to fair skins.
 */
const HAIRS = ['#20161c', '#2f1f1d', '#4a2c20', '#7a4526', '#a9683a', '#d3a463', '#9c3f26']
const CLOTHS = [
  '#2f6690',
  '#d9594c',
  '#f2b632',
  '#3f8f76',
  '#6a4fb3',
  '#e98a5b',
  '#f1e7d6',
  '#2c3352',
  '#c04f79',
]

/**
 * Whole words are matched, in lower case, so "his" is not found in "this" nor "man" in "woman".
 */
const MALE =
  /\b(man|boy|his|he|uncle|father|brother|sailor|knight|grandfather|king|professor|inspector|sir|captain pell|clockmaker|keeper|detective|fiddler|orso|fisherman)\b/
const FEMALE =
  /\b(woman|girl|her|she|aunt|mother|grandmother|grandma|sister|princess|queen|duchess|madame|milliner|zadie|radio host|ferry captain|lin|librarian)\b/
const OLD =
  /\b(old|grey|silver|white moustache|grandma|grandmother|grandfather|retired|clockmaker|professor)\b/
const CHILD = /\b(girl of nine|child|boy|little girl|kid)\b/
const TEEN = /\bteenager\b|\bschool boy\b/

// Moves the row of chance; this one gives the sample photos a good mix of people.
const VARIETY = 862841

const WOMENS_HAIR: HairStyle[] = ['bob', 'long', 'waves', 'bun', 'afro', 'curls', 'scarf', 'pixie', 'fringe']
/**
 * A style that stands twice, like short, has two places in the draw.
 */
const MENS_HAIR: HairStyle[] = ['short', 'side', 'mop', 'short', 'afro', 'crop']

/**
 * A face for the words. The same words always give the same face, so people stay themselves from one picture to the
 * next, whatever they are turned into; `wish` changes only what they wear.
 */
export function describePerson(words: string, wish = words): Person {
  const random = createRandom(hashText(words) + VARIETY)
  const skin = pickFrom(SKINS, random)
  // The first match decides, so "an old boy" is a child. A girl needs "little" or "of nine" to be
  // one.
  const age: Age = CHILD.test(words) ? 'child' : TEEN.test(words) ? 'teen' : OLD.test(words) ? 'old' : 'adult'
  // Female words outrank male ones: "a boy and his mother" gives a woman. A teenager without a
  // female word is male, and chance is asked only when no word decides.
  const isMan = FEMALE.test(words) ? false : MALE.test(words) || TEEN.test(words) || random() < 0.45
  const isFair = SKINS.indexOf(skin) < 3
  const natural = pickFrom(isFair ? HAIRS : HAIRS.slice(0, 3), random)
  const hair = age === 'old' ? pickFrom(['#d9d5cf', '#b9b4b0', '#efebe4'], random) : natural
  const cloth = colourBefore(
    wish,
    /coat|shirt|dress|sweater|scarf|cape|wool|linen|blazer|jacket|corduroy|jumper|turtleneck|suit|tunic/,
  )
  // Properties are evaluated from top to bottom, and several of them draw from the random row, so
  // their order here must stay. Up to the hair style the draws depend on the words alone; from the
  // cloth on, a colour or garment that was found saves a draw.
  return {
    turn: (random() - 0.5) * 1.8,
    lean: (random() - 0.5) * 9,
    age,
    isMan,
    skin,
    hair,
    hairStyle: chooseHair(words, age, isMan, random),
    cloth: cloth ?? colourBefore(words, /raincoat|dress|jacket|coat|scarf/) ?? pickFrom(CLOTHS, random),
    outfit: chooseOutfit(`${wish}|${words}`, isMan, random),
    pattern: (Object.keys(PATTERNS) as Pattern[]).find(name => PATTERNS[name].test(wish)),
    mood: /laugh|missing tooth|delighted|disco/.test(words)
      ? 'laugh'
      : /stern|neutral|id photo|sad|quiet|calm/.test(wish)
        ? 'calm'
        : 'smile',
    glasses: /glasses/.test(`${words} ${wish}`) ? mix('#2a2230', '#8a5a36', random()) : undefined,
    earrings: /earring/.test(words) || (!isMan && age !== 'child' && random() < 0.5),
    moustache: /moustache/.test(`${words} ${wish}`),
    beard: /beard|hut keeper|orso/.test(words) || (isMan && age === 'adult' && random() < 0.35),
    flower: /flower behind/.test(words),
    freckles: isFair && random() < 0.3,
    missingTooth: /missing tooth/.test(words),
    hat: chooseHat(wish),
    headphones: /headphones|zadie|radio host/.test(words),
  }
}

/**
 * Named hair beats age, and an earlier test beats a later one: "curly braids" gives curls, even
 * for a child. These named styles use up no draw.
 */
function chooseHair(words: string, age: Age, isMan: boolean, random: () => number): HairStyle {
  if (/curly/.test(words)) return 'curls'
  if (/braid/.test(words)) return 'braid'
  if (/short grey/.test(words)) return 'pixie'
  if (/green scarf|headscarf/.test(words)) return 'scarf'
  if (age === 'child') return isMan ? 'mop' : pickFrom(['pigtails', 'fringe'], random)
  if (age === 'teen') return 'mop'
  if (age === 'old' && isMan) return pickFrom(['bald', 'side'], random)
  if (age === 'old') return pickFrom(['bun', 'pixie', 'waves'], random)
  return pickFrom(isMan ? MENS_HAIR : WOMENS_HAIR, random)
}

/**
 * Narrow words stand before wide ones: "raincoat" also contains "coat" and would become a plain
 * coat if that entry came first.
 */
const OUTFITS: [RegExp, Outfit][] = [
  [/duffel/, 'duffel'],
  [/tunic/, 'tunic'],
  [/raincoat/, 'raincoat'],
  [/suit|blazer|tuxedo/, 'suit'],
  [/cape|wizard|tavern|velvet|knight/, 'cape'],
  [/coat|jacket/, 'coat'],
  [/sweater|jumper|wool|turtleneck/, 'knit'],
  [/dress/, 'dress'],
  [/shirt/, 'shirt'],
  [/skateboard|hoodie/, 'hoodie'],
]

/**
 * The wish and the words arrive joined, so the order of the list decides between them, not which
 * of the two named the garment.
 */
function chooseOutfit(words: string, isMan: boolean, random: () => number): Outfit {
  const wanted = OUTFITS.find(([pattern]) => pattern.test(words))?.[1]
  return (
    wanted ?? pickFrom(isMan ? ['tee', 'shirt', 'coat', 'knit'] : ['tee', 'dress', 'coat', 'knit'], random)
  )
}

function chooseHat(words: string): Person['hat'] {
  if (/fountain/.test(words)) return 'fountain'
  if (/unanswered messages/.test(words)) return 'letters'
  if (/beret/.test(words)) return 'beret'
  if (/bobble hat/.test(words)) return 'bobble'
  if (/straw hat/.test(words)) return 'sun'
  if (/wide black hat|hat the size/.test(words)) return 'wide'
  if (/captain|admiral/.test(words)) return 'captain'
  if (/wizard/.test(words)) return 'wizard'
  // The word boundaries keep "making" from earning a crown, while "crowned" does. A captain who is
  // also a king has already got the captain's hat.
  if (/\bcrown|\bking\b|\bqueen\b/.test(words)) return 'crown'
  return /detective|inspector|flat cap|clockmaker/.test(words) ? 'flat' : undefined
}
