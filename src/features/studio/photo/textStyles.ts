/*
 * Turns a short table of recipes into the text styles that the photo editor offers. A recipe holds
 * what both sizes share once and what differs as a pair, with the value for the picture first and
 * the one for the card second. When the module loads, `toStyle` runs twice for each recipe, with
 * index 0 and then 1, and the results form `TEXT_PRESETS`. That index also picks from `SIZES`, so
 * the order of a pair and the order of `SIZES` have to stay the same.
 */
import { WordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'

/** How a line of text is drawn, in the words of the canvas library. */
export interface TextStyle {
  fontFamily: string
  fontStyle: string
  fontSize: number
  letterSpacing: number
  fill?: string
  fillLinearGradientStartPoint?: { x: number; y: number }
  fillLinearGradientEndPoint?: { x: number; y: number }
  fillLinearGradientColorStops?: (number | string)[]
  stroke?: string
  strokeWidth?: number
  fillAfterStrokeEnabled?: boolean
  shadowColor?: string
  shadowOffset?: { x: number; y: number }
  shadowBlur?: number
  shadowOpacity?: number
}

export interface TextPreset {
  id: string
  /** On the picture, and finer on the small card that offers it. */
  onPicture: TextStyle
  onCard: TextStyle
}

type Pair<Value> = [onPicture: Value, onCard: Value]
type Points = [startX: number, startY: number, endX: number, endY: number]

interface Recipe {
  id: string
  font: string
  /**
   * A single string serves both sizes. A pair gives each its own: 'night' is 'bold' on the picture
   * and '900' on the card.
   */
  cut: string | Pair<string>
  fill?: string
  /**
   * Stops alternate between a position from 0 to 1 and a colour. After the last position its
   * colour goes on, so 'depth' stays '#001C85' from 0.6 to the end. Points are pixels and don't
   * scale with the font size, hence a pair of them.
   */
  gradient?: { stops: (number | string)[] | Pair<(number | string)[]>; points: Pair<Points> }
  stroke?: { color: string; width: Pair<number> }
  shadow?: { color: string; offset: Pair<[x: number, y: number]>; blur?: Pair<number> }
}

/**
 * Both ends share x = 0.5, so the colour changes from top to bottom alone. On the picture 'lemon'
 * is white at y = 0, halfway at 20 and fully yellow from 40 on; on the card it is fully yellow
 * from 15.
 */
const FROM_TOP: Pair<Points> = [
  [0.5, 0, 0.5, 40],
  [0.5, 0, 0.5, 15],
]

const RECIPES: Recipe[] = [
  {
    id: 'navy',
    font: WordArtFont.MPLUSRounded1c,
    cut: 'bold',
    fill: '#FFF',
    stroke: { color: '#183C88', width: [2, 1] },
  },
  {
    id: 'navyOnRed',
    font: WordArtFont.MPLUSRounded1c,
    cut: 'bold',
    fill: '#FFF',
    stroke: { color: '#183C88', width: [2.2, 0.8] },
    shadow: {
      color: '#F34548',
      offset: [
        [0, 4],
        [0, 2],
      ],
    },
  },
  { id: 'plain', font: WordArtFont.OpenSans, cut: '700', fill: '#FFF' },
  {
    id: 'sky',
    font: WordArtFont.OpenSans,
    cut: 'bold',
    gradient: {
      stops: [0, '#3D7AEF', 0.6, '#ADE0F4'],
      points: [
        [0, 130, 350, 0],
        [0, 80, 150, 0],
      ],
    },
    stroke: { color: '#fff', width: [0.5, 0.3] },
    shadow: {
      color: '#3D7AEF',
      offset: [
        [0, 3],
        [0, 1.5],
      ],
      blur: [3, 1],
    },
  },
  {
    id: 'depth',
    font: WordArtFont.OpenSans,
    cut: 'bold',
    gradient: {
      stops: [0, '#A3E1FD', 0.4, '#0072F8', 0.6, '#001C85'],
      points: [
        [0, 20, 200, 0],
        [0, 20, 70, 0],
      ],
    },
  },
  {
    id: 'lemon',
    font: WordArtFont.OleoScriptSwashCaps,
    cut: 'bold',
    gradient: { stops: [0, '#FFF', 1, '#FFE628'], points: FROM_TOP },
    stroke: { color: '#000', width: [2, 0.8] },
  },
  {
    id: 'ice',
    font: WordArtFont.OleoScriptSwashCaps,
    cut: 'bold',
    gradient: { stops: [0, '#FFF', 1, '#28F2FF'], points: FROM_TOP },
    stroke: { color: '#000', width: [2, 0.8] },
  },
  {
    id: 'night',
    font: WordArtFont.Lexend,
    cut: ['bold', '900'],
    gradient: {
      stops: [
        [0, '#232049', 0.6, '#6438B5', 0.7, '#232049'],
        [0, '#232049', 0.2, '#6438B5', 0.8, '#232049'],
      ],
      points: [
        [0, 15, 0, 30],
        [0, 6, 0, 16],
      ],
    },
    stroke: { color: '#FF6DD5', width: [1, 0.5] },
    shadow: {
      color: '#2C1756',
      offset: [
        [0, 1],
        [0, 0.3],
      ],
    },
  },
  {
    id: 'glow',
    font: WordArtFont.ComicNeue,
    cut: 'bold italic',
    fill: '#FFF',
    stroke: { color: '#51ABFF', width: [2.5, 1] },
    shadow: {
      color: '#51ABFF',
      offset: [
        [-6, 6],
        [-4, 4],
      ],
      blur: [20, 20],
    },
  },
  {
    id: 'comic',
    font: WordArtFont.ComicNeue,
    cut: 'bold italic',
    fill: '#FFF',
    stroke: { color: '#13B8FF', width: [1, 0.5] },
  },
]

/**
 * Indexed like a `Pair`: 40 on the picture, 20 on the card.
 */
const SIZES = [40, 20]
const LETTER_SPACING = -0.96

/**
 * `at` selects one side of every pair. Parts that a recipe lacks add no stroke, shadow or gradient
 * properties, while `fill` is then present but undefined, as for 'sky', which is coloured by its
 * gradient.
 */
function toStyle({ font, cut, fill, gradient, stroke, shadow }: Recipe, at: 0 | 1): TextStyle {
  const style: TextStyle = {
    fontFamily: font,
    fontStyle: typeof cut === 'string' ? cut : cut[at],
    fontSize: SIZES[at],
    letterSpacing: LETTER_SPACING,
    fill,
  }
  if (gradient) {
    const [startX, startY, endX, endY] = gradient.points[at]
    // The first entry tells the two forms of `stops` apart. For 'sky' it is the number 0, so the
    // one list serves both sizes; for 'night' it is an array, so `at` picks a list. A shared list
    // must therefore begin with a position, not with an array.
    const [first] = gradient.stops
    style.fillLinearGradientStartPoint = { x: startX, y: startY }
    style.fillLinearGradientEndPoint = { x: endX, y: endY }
    style.fillLinearGradientColorStops = (Array.isArray(first) ? gradient.stops[at] : gradient.stops) as (
      | number
      | string
    )[]
  }
  // Recipes give the width that shows outside the letters. 'navy' has [2, 1], which becomes a
  // stroke of 4 on the picture and 2 on the card.
  if (stroke) {
    style.stroke = stroke.color
    // Half of it lies below the letters, which keep their weight.
    style.strokeWidth = stroke.width[at] * 2
    style.fillAfterStrokeEnabled = true
  }
  if (shadow) {
    const [x, y] = shadow.offset[at]
    style.shadowColor = shadow.color
    style.shadowOffset = { x, y }
    // Without a blur the shadow has a hard edge: 'navyOnRed' gets 0 in both sizes, 'sky' gets 3
    // and 1.
    style.shadowBlur = shadow.blur?.[at] ?? 0
    style.shadowOpacity = 1
  }
  return style
}

/** The ways in which words can be laid over a picture. */
export const TEXT_PRESETS: TextPreset[] = RECIPES.map(recipe => ({
  id: recipe.id,
  onPicture: toStyle(recipe, 0),
  onCard: toStyle(recipe, 1),
}))
