/*
 * Turns the words of a prompt into one palette. `findTime` tries the patterns from top to bottom,
 * and where none fits, a time is drawn from `USUAL`. A second draw then picks one of that time's
 * palettes. All chance comes from the `random` passed in, so the same words and seed give the same
 * light.
 */
import { pickFrom, type Random } from './chance'
import type { Colour } from './colours'

/** The time of day with all the colours that follow from it. */
export type Light = {
  /**
   * Palettes hold three or four colours, so code that uses them can't count on a fixed number.
   */
  sky: Colour[]
  sun: Colour
  /** The most distant and the nearest land. */
  far: Colour
  /**
   * Darker than `far` in all palettes below, so that land seems to fade with distance; a new
   * palette should keep to this.
   */
  near: Colour
  /** One colour that nobody expects. */
  surprise: Colour
  /** How high the sun or moon stands, from the top. */
  height: number
  /**
   * Set in the night palettes alone. Dusk leaves it out although its skies are dark, and a missing
   * value counts as false.
   */
  isNight?: boolean
}

export type Time = 'dawn' | 'day' | 'gold' | 'dusk' | 'night' | 'fog'

/**
 * The `Record` type demands a list for each time. None may be empty, since `pickFrom` would then
 * return undefined.
 */
const LIGHTS: Record<Time, Light[]> = {
  dawn: [
    {
      sky: ['#7fa6c9', '#f3c9bd', '#fff0dc'],
      sun: '#fffaf0',
      far: '#c9b4c4',
      near: '#34506b',
      surprise: '#e2483d',
      height: 0.36,
    },
    {
      sky: ['#f5b8a4', '#fbdcc0', '#fff5e4'],
      sun: '#ffffff',
      far: '#d9b0ad',
      near: '#5d4468',
      surprise: '#2f8f8a',
      height: 0.34,
    },
    {
      sky: ['#a9c8c9', '#e5e4cf', '#fdf1da'],
      sun: '#fffdf2',
      far: '#aebfb4',
      near: '#2f5551',
      surprise: '#f0764d',
      height: 0.3,
    },
  ],
  day: [
    {
      sky: ['#5fb0e8', '#b4ddf3', '#f3f8ee'],
      sun: '#ffffff',
      far: '#a5cfd2',
      near: '#1d5f56',
      surprise: '#f25c4a',
      height: 0.2,
    },
    {
      sky: ['#7cc4d8', '#c9e9e2', '#fff6dc'],
      sun: '#fffbe6',
      far: '#9fcbb0',
      near: '#31603c',
      surprise: '#ff7fa3',
      height: 0.22,
    },
    {
      sky: ['#3f7fd8', '#8fc2f5', '#eaf5ff'],
      sun: '#ffffff',
      far: '#8db7dc',
      near: '#1b3f73',
      surprise: '#ffcf4a',
      height: 0.18,
    },
  ],
  gold: [
    {
      sky: ['#f9a66c', '#fbd08f', '#fff0c9'],
      sun: '#fff6d8',
      far: '#efa878',
      near: '#6b2f3a',
      surprise: '#2c7f95',
      height: 0.36,
    },
    {
      sky: ['#f4845f', '#f7b267', '#ffe6b0'],
      sun: '#fff3d0',
      far: '#dd8068',
      near: '#42264e',
      surprise: '#3fb6a8',
      height: 0.4,
    },
    {
      sky: ['#7a9cc0', '#f0c38d', '#ffe9b8'],
      sun: '#fff4d6',
      far: '#c79a7c',
      near: '#4a3b34',
      surprise: '#d8443f',
      height: 0.38,
    },
  ],
  dusk: [
    {
      sky: ['#2b1f6b', '#7a4fc9', '#f08bb4', '#ffd9a0'],
      sun: '#fff1c9',
      far: '#d88ac0',
      near: '#1d1548',
      surprise: '#ffb13d',
      height: 0.42,
    },
    {
      sky: ['#123c4a', '#2f8a86', '#f5d79b'],
      sun: '#fff6dc',
      far: '#6cb3a2',
      near: '#08262f',
      surprise: '#ff7a59',
      height: 0.4,
    },
    {
      sky: ['#34315e', '#a8577e', '#f79a7b', '#ffd6a1'],
      sun: '#ffe9bd',
      far: '#b8627f',
      near: '#231c40',
      surprise: '#4fd0c8',
      height: 0.44,
    },
  ],
  night: [
    {
      sky: ['#0b1033', '#1f2b6c', '#5667b8'],
      sun: '#fdf6dc',
      far: '#4d5ca6',
      near: '#080b26',
      surprise: '#ffb454',
      height: 0.22,
      isNight: true,
    },
    {
      sky: ['#071b26', '#0f4250', '#4a8f8c'],
      sun: '#f4f7e4',
      far: '#2f6c70',
      near: '#04141b',
      surprise: '#ff8b6a',
      height: 0.24,
      isNight: true,
    },
    {
      sky: ['#160b32', '#43246f', '#a2559d'],
      sun: '#ffe9d6',
      far: '#6d3f8c',
      near: '#100725',
      surprise: '#5be0d0',
      height: 0.24,
      isNight: true,
    },
  ],
  fog: [
    {
      sky: ['#b9c6cb', '#d5dcda', '#eef0ea'],
      sun: '#ffffff',
      far: '#c3cdcd',
      near: '#3f5a5c',
      surprise: '#ffb545',
      height: 0.24,
    },
    {
      sky: ['#5d7a90', '#93abb4', '#cfd9d4'],
      sun: '#f8f6e8',
      far: '#94aab1',
      near: '#1c3644',
      surprise: '#ffc35c',
      height: 0.24,
    },
  ],
}

/**
 * The order decides, as the first match wins: "summer night" is night, not day, and "two in the
 * morning" has to be caught before the plain "morning" of dawn. The patterns expect lower case.
 */
const TIMES: [RegExp, Time][] = [
  [/fog|mist|haze/, 'fog'],
  [/night|midnight|star|galaxy|moon|two in the morning|lamp on|candle|dark sky/, 'night'],
  [/dusk|evening|blue hour|lantern|twilight/, 'dusk'],
  [/sunset|golden|late afternoon|afternoon light|autumn/, 'gold'],
  [/dawn|sunrise|pale morning|calm morning|morning/, 'dawn'],
  [/noon|summer|sunny|spring|snow|rain|winter|day\b/, 'day'],
]
/**
 * Repeats are weights: day and gold come up two times in seven, the others once. Fog is missing,
 * so it appears only when the words ask for it.
 */
const USUAL: Time[] = ['dawn', 'day', 'day', 'gold', 'gold', 'dusk', 'night']

export function findTime(words: string): Time | undefined {
  return TIMES.find(([pattern]) => pattern.test(words))?.[1]
}

/** The light that the words ask for; without a wish, chance decides. */
export function chooseLight(words: string, random: Random): Light {
  // Takes one number from `random` when the words name a time and two when they don't, which
  // shifts whatever is drawn from it later.
  const time = findTime(words) ?? pickFrom(USUAL, random)
  return pickFrom(LIGHTS[time], random)
}
