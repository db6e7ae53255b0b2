/*
 * Draws a small object cut open to show furnished rooms. The words choose a shell, or the house if
 * none fits; a backdrop is painted, and then a scaled group takes the outside parts, the body, a
 * paler inside and the rooms. Within that group x is 0 in the middle, y is 0 on the ground and
 * upwards is negative. Things named in the words fill the rooms in order, and random ones fill the
 * rest.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { findThings } from '../things/findThings'
import { drawBackdrop } from './rooms'

/**
 * The outline must be a closed path, since it is both filled and used as a clip. What around draws
 * comes before the body, so its inner ends disappear behind it.
 */
type Shell = {
  outline: string
  rooms: [number, number, number, number][]
  colour: Colour
  around?: (pen: Pen, colour: Colour) => void
}

// Rooms as left, top, width and height, around the middle of the ground line.
const SHELLS: [RegExp, Shell][] = [
  [
    /tea ?pot/,
    {
      colour: '#3f8fa8',
      outline:
        'M0 -188C86 -188 118 -140 116 -86C112 -24 70 0 0 0C-70 0 -112 -24 -116 -86C-118 -140 -86 -188 0 -188Z',
      rooms: [
        [-82, -168, 80, 62],
        [4, -168, 78, 62],
        [-94, -100, 96, 74],
        [8, -100, 86, 74],
      ],
      // Handle and spout reach in behind the body, so their ends need no exact fit.
      around(pen, colour) {
        pen.line('M104 -140C186 -160 178 -30 92 -46', darken(colour, 0.2), 18)
        pen.path('M-98 -96C-142 -96 -136 -152 -170 -168C-150 -180 -116 -160 -96 -136Z', darken(colour, 0.12))
        pen.circle(0, -206, 15, lighten(colour, 0.4))
        pen.path('M-48 -184C-40 -202 40 -202 48 -184Z', lighten(colour, 0.2))
      },
    },
  ],
  [
    /lighthouse/,
    {
      colour: '#e25a48',
      outline: 'M-50 -196H50L74 0H-74Z',
      rooms: [
        [-42, -186, 84, 52],
        [-49, -128, 98, 54],
        [-56, -68, 112, 58],
      ],
      // The glow comes first to stay behind the lantern. The gallery ends at -194, 2 units below
      // the top of the tower, so no gap shows.
      around(pen) {
        pen.glow(0, -222, 120, '#ffe79a', 0.8)
        pen.rect(-30, -240, 60, 40, '#ffe9a8')
        pen.path('M-40 -238L0 -272L40 -238Z', '#34405f')
        pen.rect(-58, -204, 116, 10, '#34405f')
      },
    },
  ],
  [
    /radio/,
    {
      colour: '#d9823f',
      outline: 'M-112 -172C-112 -184 -104 -190 -94 -190H94C104 -190 112 -184 112 -172V0H-112Z',
      rooms: [
        [-98, -176, 92, 78],
        [4, -176, 92, 78],
        [-98, -88, 120, 76],
        [32, -88, 64, 76],
      ],
      // The feet start at -2 and the body ends at 0, which hides their upper edge.
      around(pen) {
        pen.line('M70 -188L126 -272', '#8f95a3', 5)
        pen.circle(126, -272, 6, '#d9382f')
        for (const x of [-70, 70]) pen.rect(x - 14, -2, 28, 10, '#5c3420', { rx: 4 })
      },
    },
  ],
  [
    /tree/,
    {
      colour: '#8a5a3c',
      outline: 'M-62 -190C-30 -200 30 -200 62 -190C56 -120 66 -50 104 0H-104C-66 -50 -56 -120 -62 -190Z',
      rooms: [
        [-48, -184, 96, 54],
        [-48, -122, 96, 56],
        [-62, -58, 124, 50],
      ],
      // Centres above -225 get the lighter green: -240, -226 and -228 do, -206 and -208 do not.
      // The two dark ones come first and lie behind.
      around(pen) {
        for (const [x, y, size] of [
          [-86, -206, 48],
          [86, -208, 48],
          [0, -240, 60],
          [-44, -226, 50],
          [46, -228, 50],
        ] as const)
          pen.circle(x, y, size, y < -225 ? '#7fae5c' : '#5b9050')
      },
    },
  ],
  [
    /walnut/,
    {
      colour: '#b07a48',
      outline:
        'M0 -184C84 -184 116 -140 116 -88C116 -30 70 0 0 0C-70 0 -116 -30 -116 -88C-116 -140 -84 -184 0 -184Z',
      rooms: [
        [-80, -160, 160, 62],
        [-92, -92, 184, 66],
      ],
    },
  ],
]
/**
 * Rooms are listed from the top, so the first wish goes to the attic.
 */
const HOUSE: Shell = {
  colour: '#e9a07c',
  outline: 'M-106 -150L0 -214L106 -150V0H-106Z',
  rooms: [
    [-44, -186, 88, 42],
    [-98, -138, 94, 62],
    [4, -138, 94, 62],
    [-98, -70, 122, 62],
    [32, -70, 66, 62],
  ],
  // The roof's lower edge peaks at -206, 8 units under the tip of the body, so the body covers the
  // seam.
  around(pen) {
    pen.rect(52, -214, 20, 44, '#a8503c')
    pen.path('M-122 -140L0 -226L122 -140L110 -128L0 -206L-110 -128Z', '#a8503c')
  },
}
const PAPERS = ['#f6d9a8', '#a9cfc4', '#f2b3a0', '#b9c4e6', '#f7e6b8', '#d3b9dd']
/**
 * These phrases go through findThings like the wishes do; one that it can't find leaves its place
 * empty.
 */
const CORNERS = [
  'a book',
  'a plant',
  'a cup',
  'bread',
  'an armchair',
  'a telescope',
  'a teapot',
  'a clock',
  'flowers',
  'a chair',
  'a jar',
  'a lantern',
]

/** A house in something small, cut open, with a light in every room. */
export function drawMiniature(scene: Scene) {
  const { pen, width, height, words } = scene
  // The first matching pattern wins, so words with both a teapot and a tree give the teapot.
  const { outline, rooms, colour, around } = SHELLS.find(([pattern]) => pattern.test(words))?.[1] ?? HOUSE
  drawBackdrop(scene)
  pen.startFigure()
  // Without "rooms:" the whole text is searched.
  const wishes = findThings(words.split('rooms:').at(-1) ?? '')
  // The smaller ratio makes a space of 300 by 320 units fit: a picture 600 wide and 320 high gives
  // a scale of 1, not 2.
  pen.place({ x: width / 2, y: height * 0.9, scale: Math.min(height / 320, width / 300) }, () => {
    pen.shadow(0, 2, 150, 0.45)
    around?.(pen, colour)
    pen.path(outline, colour)
    // At 95 percent and 4 units higher, the same outline leaves a rim of the shell's colour, like
    // the thickness of a wall.
    pen.place({ scale: 0.95, y: -4, clip: outline }, () =>
      pen.path(outline, mix(darken(colour, 0.3), '#f3d7ae', 0.25)),
    )
    // Wishes beyond the number of rooms are dropped. A random thing is picked only where a wish is
    // missing.
    rooms.forEach(([left, top, wide, tall], index) => {
      const thing = wishes[index] ?? findThings(pen.pick(CORNERS))[0]
      drawTinyRoom(pen, left, top, wide, tall, thing?.draw)
    })
  })
}

function drawTinyRoom(
  pen: Pen,
  left: number,
  top: number,
  width: number,
  height: number,
  draw?: (pen: Pen) => void,
) {
  const paper = pen.pick(PAPERS)
  const [right, bottom, depth] = [left + width, top + height, 8]
  pen.rect(left, top, width, height, darken(paper, 0.28))
  // The inset is 4.8 units above, 8 at the sides and 8 below, where the floor goes; the darker
  // rectangle stays visible as the side walls and ceiling.
  pen.rect(left + depth, top + depth * 0.6, width - depth * 2, height - depth * 1.6, paper)
  for (let x = left + depth + 5; x < right - depth; x += 9)
    pen.line(`M${x} ${top + depth}V${bottom - depth * 1.4}`, lighten(paper, 0.4), 1.6, { opacity: 0.6 })
  pen.path(
    `M${left} ${bottom}L${left + depth} ${bottom - depth}H${right - depth}L${right} ${bottom}Z`,
    '#a8714a',
  )
  const middle = left + width / 2
  // The glow lies over the cord but under the shade, which also hides the cord's end.
  pen.line(`M${middle} ${top}v${height * 0.16}`, '#3a2a33', 1.2)
  pen.glow(middle, top + height * 0.2, height * 0.8, '#fff0b8', 0.85)
  pen.path(`M${middle - 7} ${top + height * 0.24}l7 -8l7 8Z`, '#e2574c')
  // Furniture is scaled by the room's height: 62 units give about 0.24.
  const size = height / 260
  pen.place({ x: left + width * 0.32, y: bottom - 3, scale: size }, () => draw?.(pen))
  // Picked before the width is known, so narrow rooms take as many random picks as wide ones. The
  // radio's room of 64 and the house's of 66 show one thing.
  const other = findThings(pen.pick(CORNERS))[0]
  if (width > 76)
    pen.place({ x: left + width * 0.74, y: bottom - 3, scale: size * 0.9 }, () => other?.draw(pen))
  pen.rect(left + width * 0.66, top + height * 0.26, 13, 15, '#fffaf0')
  pen.rect(
    left + width * 0.66 + 2,
    top + height * 0.26 + 2,
    9,
    11,
    pen.pick(['#5f8fc4', '#e2803a', '#3f8f6a']),
  )
}
