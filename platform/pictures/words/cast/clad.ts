/*
 * Makes a drawn actor look as if it consisted of some material. The name is looked up among known
 * stuffs, and the actor's own draw function is wrapped so that the same shape comes out in other
 * shades, with small marks inside where the stuff has them. A name without such stuff but with a
 * symbol fills the shape with copies of that symbol. If neither is found, the actor comes back
 * unchanged.
 */
import { type Colour, lighten } from '../../kit/colours'
import type { Pen } from '../../kit/Pen'
import { drawSymbol, findSymbol } from '../symbols'
import type { Actor } from './Actor'

type Stuff = {
  shades: readonly [dark: Colour, middle: Colour, light: Colour]
  /** How fine it is, across and down. */
  grain?: string
  opacity?: number
  /** What one knows it by, once for each place of a grid with steps of this size. */
  step?: number
  /**
   * Draws around 0, 0, as castIn has already moved the pen to the place; the index lets marks
   * differ from place to place.
   */
  mark?: (pen: Pen, index: number) => void
}

const BRICKS = ['#d9382f', '#f5c22f', '#2f6fc4', '#3f9f5f', '#f6efe0']

const STUFF: Record<string, Stuff | undefined> = {
  glass: { shades: ['#2f86ad', '#a6dcee', '#ffffff'], opacity: 0.76 },
  ice: { shades: ['#4a94cf', '#b6e1f8', '#ffffff'], grain: '0.02 0.05', opacity: 0.9 },
  wood: { shades: ['#4f2f1c', '#a9713f', '#ecc795'], grain: '0.012 0.14' },
  stone: { shades: ['#45454e', '#9c9a9a', '#e6e2da'], grain: '0.05 0.06' },
  metal: { shades: ['#262e3a', '#8695a8', '#ffffff'] },
  golden: { shades: ['#7a4a0c', '#e5a823', '#fff3b8'] },
  paper: {
    shades: ['#c2ae8e', '#f1e7d3', '#fffdf8'],
    step: 46,
    mark: (pen, index) => pen.line(index % 2 ? 'M-30 26L30 -26' : 'M-30 -20L30 24', '#a8926c', 1.6),
  },
  wool: {
    shades: ['#a3424f', '#e58f8c', '#fbe0d3'],
    step: 13,
    mark: pen => pen.line('M-5 -5L0 3L5 -5', '#8f3444', 2.2, { opacity: 0.55 }),
  },
  lego: {
    shades: BRICKS.slice(0, 3) as [Colour, Colour, Colour],
    step: 22,
    mark(pen, index) {
      // Going on by seven keeps bricks in a row from repeating their neighbour, and the shift adds
      // one more after every four. Places 0 to 4 take entries 0, 2, 4, 1 and 4.
      const colour = BRICKS[(index * 7 + (index >> 2)) % BRICKS.length] as Colour
      pen.rect(-11, -11, 21.4, 21.4, colour)
      pen.circle(0, 0, 6.4, lighten(colour, 0.3))
    },
  },
  sand: { shades: ['#a2743a', '#dfb573', '#fae9c3'], grain: '0.5 0.5' },
  clay: { shades: ['#7d3f26', '#cc7c50', '#f3bf98'], grain: '0.03 0.03' },
  fire: { shades: ['#b0200a', '#f77a1c', '#fff09a'], grain: '0.05 0.02' },
  water: { shades: ['#1a66ab', '#56b1e6', '#effbff'], grain: '0.015 0.05', opacity: 0.86 },
  clouds: { shades: ['#a9bcd6', '#e6eef7', '#ffffff'], grain: '0.03 0.03' },
  stars: {
    shades: ['#150f3d', '#4537a0', '#c7b4ff'],
    step: 21,
    // The remainders move stars off the grid without chance: index 4 lands at 7, 6 with a radius
    // of 2.
    mark: (pen, index) => pen.circle((index * 5) % 13, (index * 7) % 11, 1 + (index % 3), '#fff6d6'),
  },
  candy: { shades: ['#cf3384', '#ff93c6', '#fff2f9'], grain: '0.01 0.01' },
  chocolate: { shades: ['#24100a', '#5d3019', '#b57f55'] },
  cheese: {
    shades: ['#c4811a', '#f8cb52', '#fff4c4'],
    step: 42,
    mark: (pen, index) =>
      pen.ellipse((index * 11) % 17, (index * 5) % 13, 7 + (index % 3) * 2, 6 + (index % 2) * 2, '#d9952a'),
  },
  bread: { shades: ['#7f481d', '#d69550', '#fbe3b4'], grain: '0.06 0.06' },
  denim: { shades: ['#1f3358', '#4d72a8', '#b9cfe8'], grain: '0.3 0.3' },
  leather: { shades: ['#2e1710', '#7d4a2d', '#cf9a74'], grain: '0.08 0.08' },
}

/** Things that are stuff as well. */
const ALSO: [RegExp, string][] = [
  [/chocolate/, 'chocolate'],
  [/cheese/, 'cheese'],
  [/^(bread|baguette-bread|cookie|pancakes|cake|pie|waffle|croissant|pretzel)$/, 'bread'],
  [/candy|lollipop|ice-cream|custard|gummy/, 'candy'],
  [/^fire$|volcano/, 'fire'],
  [/^ice$|snowflake/, 'ice'],
  [/droplet|water-wave/, 'water'],
  [/star$/, 'stars'],
  [/gem-stone|crystal/, 'glass'],
  [/^brick$/, 'lego'],
  [/yarn/, 'wool'],
  [/coin|medal/, 'golden'],
  [/^(rock|moai)$/, 'stone'],
  [/^(wood|log)$/, 'wood'],
  [/page|scroll|newspaper/, 'paper'],
]

/** What something can be made of, if whoever asks names that and no place. */
export const isMaterial = (name: string) =>
  ALSO.some(([names]) => names.test(name)) || /Food|flora|plant/i.test(findSymbol(name)?.category ?? '')

/** The same actor, made of something: cast in its shades, or put together from many small things. */
export function clad(actor: Actor, name: string): Actor {
  // An exact name wins over the patterns, and an earlier pattern over a later one. So brick, which
  // is no key of STUFF, finds lego.
  const stuff = STUFF[name] ?? STUFF[ALSO.find(([names]) => names.test(name))?.[1] ?? '']
  const draw = stuff ? castIn(stuff, actor) : fillWith(name, actor)
  // The upright form goes, since it brings a drawing of its own that isn't wrapped here.
  return draw ? { ...actor, noun: { ...actor.noun, stuff: undefined }, draw, upright: undefined } : actor
}

function castIn(
  { shades, grain, opacity, step, mark }: Stuff,
  { draw, width, height }: Actor,
): Actor['draw'] {
  return pen =>
    pen.place({ opacity }, () => {
      pen.recast(shades, grain, () => draw(pen))
      // This also keeps a step of 0 away from scatter, whose loops would not end with it.
      if (!step || !mark) return
      pen.place({ opacity: 0.8 }, () =>
        pen.inside(
          () => draw(pen),
          () => scatter(width, height, step, (x, y, index) => pen.place({ x, y }, () => mark(pen, index))),
        ),
      )
    })
}

/**
 * Places lie about 21 apart while pieces measure 27 to 41, so neighbours overlap.
 */
const PIECE = 34

function fillWith(name: string, { draw, width, height }: Actor): Actor['draw'] | undefined {
  const piece = findSymbol(name)
  return (
    piece &&
    (pen => {
      // The shape gets the main colour of the piece first, so that gaps between the pieces blend
      // in.
      pen.recast([piece.main, piece.main, lighten(piece.main, 0.6)], undefined, () => draw(pen))
      pen.inside(
        () => draw(pen),
        () =>
          scatter(width, height, PIECE * 0.62, (x, y) => {
            const place = { x: x + pen.between(-4, 4), y: y + PIECE / 2, turn: pen.between(-40, 40) }
            pen.place(place, () => drawSymbol(pen, piece, PIECE * pen.between(0.8, 1.2)))
          }),
      )
    })
  )
}

function scatter(
  width: number,
  height: number,
  step: number,
  put: (x: number, y: number, index: number) => void,
) {
  let index = 0
  // Covers the space from minus height down to 0 and around x 0, with a step to spare at the sides
  // and below. A width and height of 100 with a step of 46 give 4 rows of 5 places.
  for (let y = -height; y < step; y += step)
    for (let x = -width / 2 - step; x < width / 2 + step; x += step) put(x, y, index++)
}
