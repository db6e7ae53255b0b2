import { measureTurn } from '../guests/measureFace'
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawLookingOut } from '../people/faces'
import { drawSteam } from '../things/food'
import { findPeople, type GuestScene } from './showGuest'
import { drawDots, findMoods, showMood, stickEach } from './stickers'

/** Something soft or edible with a hole for a face, in the units of drawn portraits. */
type Costume = {
  words: RegExp
  ground: Colour
  /** Its outline, which also gets the white edge. */
  shape: string[]
  colour: Colour
  /** On the shape, below the face. */
  below?: (pen: Pen, colour: Colour) => void
  above?: (pen: Pen, colour: Colour) => void
}

const disc = (x: number, y: number, across: number, down = across) =>
  `M${x - across} ${y}a${across} ${down} 0 1 0 ${across * 2} 0a${across} ${down} 0 1 0 ${-across * 2} 0Z`

const FACE = disc(150, 172, 74, 93)
const FACE_RIM = disc(150, 172, 80, 99)
/** A face is a little larger than in portraits: it is looked at in a line of text. */
const CLOSER = 1.26
/** So much further to the side where it looks stands a face in profile: the hair behind it needs room. */
const ASIDE = 26
const closer = { x: 150 - 150 * CLOSER, y: 172 - 166 * CLOSER, scale: CLOSER }

function both(draw: (x: (distance: number) => number) => void) {
  for (const side of [-1, 1]) draw(distance => 150 + side * distance)
}

const COSTUMES: Costume[] = [
  {
    words: /\bbear\b/,
    ground: '#ffd98f',
    shape: [disc(72, 42, 38), disc(228, 42, 38), disc(150, 150, 122, 132)],
    colour: '#9a6240',
    below(pen, colour) {
      both(x => {
        pen.circle(x(78), 42, 20, lighten(colour, 0.45))
        pen.circle(x(34), 50, 7, '#241a2e')
      })
      pen.ellipse(150, 66, 25, 17, lighten(colour, 0.5))
      pen.ellipse(150, 60, 9, 6, '#241a2e')
    },
  },
  {
    words: /capybara/,
    ground: '#9fdcd2',
    shape: [
      disc(78, 40, 22, 26),
      disc(222, 40, 22, 26),
      'M150 12C230 12 268 70 272 150C276 240 226 284 150 284C74 284 24 240 28 150C32 70 70 12 150 12Z',
      disc(150, -8, 29),
    ],
    colour: '#a9744a',
    below(pen, colour) {
      both(x => {
        pen.ellipse(x(72), 42, 11, 15, darken(colour, 0.3))
        pen.ellipse(x(62), 66, 9, 6, '#241a2e')
      })
      pen.path(
        'M112 50C116 34 184 34 188 50C196 76 184 88 150 88C116 88 104 76 112 50Z',
        darken(colour, 0.18),
      )
      both(x => pen.ellipse(x(14), 56, 6, 4, '#241a2e'))
      pen.circle(150, -8, 29, '#f7922e')
      pen.circle(141, -18, 6, '#ffffff', { opacity: 0.5 })
      pen.path('M152 -36C160 -58 184 -58 192 -48C184 -34 166 -30 152 -36Z', '#3f8f5f')
    },
  },
  {
    words: /\bfrog\b/,
    ground: '#f7b9cf',
    shape: [disc(88, 36, 39), disc(212, 36, 39), disc(150, 156, 130, 126)],
    colour: '#6cb04f',
    below(pen, colour) {
      both(x => {
        pen.circle(x(62), 36, 25, '#fffdf4')
        pen.circle(x(58), 40, 13, '#241a2e')
        pen.circle(x(62), 34, 4, '#ffffff')
        pen.circle(x(98), 160, 16, '#f58f8f', { opacity: 0.7 })
      })
      pen.line('M104 72Q150 92 196 72', darken(colour, 0.45), 5)
    },
  },
  {
    words: /dumpling/,
    ground: '#f2a65e',
    shape: [
      'M150 18C176 18 180 40 206 52C266 80 290 140 288 190C286 250 232 276 150 276C68 276 14 250 12 190C10 140 34 80 94 52C120 40 124 18 150 18Z',
    ],
    colour: '#fff1dc',
    below(pen, colour) {
      const fold = darken(colour, 0.22)
      for (const bend of [-112, -74, -36, 0, 36, 74, 112])
        pen.line(
          `M${150 + bend * 0.1} 34Q${150 + bend * 0.5} 54 ${150 + bend} ${94 + Math.abs(bend) * 0.34}`,
          fold,
          5,
        )
      pen.circle(150, 30, 11, darken(colour, 0.12))
    },
    above(pen) {
      const bamboo = '#c08a4a'
      pen.path('M-6 238C40 272 260 272 306 238V282C260 312 40 312 -6 282Z', bamboo)
      pen.line('M-4 254C44 286 256 286 304 254', darken(bamboo, 0.3), 5)
      drawSteam(pen, 30, 40, 1.1)
      drawSteam(pen, 268, 40, 1.1)
    },
  },
  {
    words: /\begg\b/,
    ground: '#7fb9e8',
    shape: [
      'M148 16C214 4 246 40 282 78C322 122 300 168 296 206C290 262 232 268 188 292C136 318 86 288 48 262C-2 232 -8 190 6 146C16 112 10 82 52 52C86 30 108 22 148 16Z',
    ],
    colour: '#fffaf0',
    below(pen) {
      pen.circle(150, 172, 112, '#f2a51f')
      pen.circle(150, 169, 108, '#ffc93c')
      pen.line('M70 132Q86 92 122 80', '#fff3c4', 10)
    },
    above(pen) {
      for (const [x, y] of [
        [44, 108],
        [60, 246],
        [262, 118],
        [246, 250],
        [34, 180],
        [272, 190],
      ])
        pen.circle(x, y, 4, '#4a3a3a')
    },
  },
  {
    words: /avocado/,
    ground: '#ffb3a0',
    shape: [
      'M150 -22C196 -22 212 24 232 70C262 122 284 156 282 200C278 264 226 304 150 304C74 304 22 264 18 200C16 156 38 122 68 70C88 24 104 -22 150 -22Z',
    ],
    colour: '#3f6b38',
    below(pen) {
      pen.path(
        'M150 -4C186 -4 198 36 216 78C244 128 266 158 264 200C260 254 216 288 150 288C84 288 40 254 36 200C34 158 56 128 84 78C102 36 114 -4 150 -4Z',
        '#e4ec9a',
      )
      pen.path(
        'M150 20C176 20 186 56 200 90C226 134 246 162 244 200C240 244 206 272 150 272C94 272 60 244 56 200C54 162 74 134 100 90C114 56 124 20 150 20Z',
        '#f3f6c2',
      )
      pen.path(disc(150, 172, 88, 107), '#8a5433')
    },
  },
]

/** A feeling to send: a face in a costume, or a few faces of the same person. */
export function makeEmoji(scene: GuestScene) {
  const { pen, width, height, wish } = scene
  const costume = COSTUMES.find(({ words }) => words.test(wish))
  const [mood] = findMoods(wish)
  if (!costume) {
    pen.cover(/four/.test(wish) ? '#bfe3d0' : '#ffc6b0')
    drawDots(scene)
    pen.startFigure()
    return stickEach(scene, findMoods(wish), /four/.test(wish) ? 2 : 1)
  }
  const { ground, shape, colour, below, above } = costume
  pen.cover(ground)
  drawDots(scene)
  pen.startFigure()
  const scale = Math.min(width, height) / 410
  pen.place({ x: width / 2 - 150 * scale, y: height / 2 - 142 * scale, scale }, () => {
    for (const [y, rim] of [
      [7, darken(ground, 0.35)],
      [0, '#ffffff'],
    ] as const)
      pen.withoutLight(() =>
        pen.place({ y }, () => {
          for (const outline of shape)
            pen.path(outline, rim, { stroke: rim, 'stroke-width': 22, 'stroke-linejoin': 'round' })
        }),
      )
    for (const outline of shape) pen.path(outline, colour)
    below?.(pen, colour)
    pen.path(FACE_RIM, darken(colour, 0.3), { opacity: 0.5 })
    const [head] = scene.guests[0].heads
    const aside = head ? measureTurn(head.face) * ASIDE : 0
    pen.place({ clip: FACE }, () => showFace(scene, aside))
    pen.place(closer, () => pen.place({ x: aside }, () => mood && showMood(pen, mood, head?.face)))
    above?.(pen, colour)
    if (mood?.beside) pen.place({ x: 270, y: 262, scale: 2.2 }, () => mood.beside?.(pen))
  })
}

/** Whoever has no face looks out as far as they fit. */
function showFace(scene: GuestScene, aside: number) {
  const { pen, guests } = scene
  const [person] = findPeople(scene)
  if (person) {
    pen.path(FACE, person.skin)
    return pen.place(closer, () => pen.place({ x: aside }, () => drawLookingOut(pen, person)))
  }
  const { figure, whole } = guests[0]
  const sheet = figure?.sheet ?? whole
  const scale = Math.max(148 / sheet.width, 186 / sheet.height)
  const [across, down] = [sheet.width * scale, sheet.height * scale]
  pen.path(FACE, '#fff6e6')
  pen.picture(sheet, { x: 150 - across / 2, y: 172 - down / 2, width: across, height: down })
}
