/*
 * Draws the hair of a toy in two layers, between which drawToyHead paints ears, skin and face.
 * Both layers must get the same style and colour, and they use the coordinates of the head, whose
 * middle is near 0. Locks, curls and braids are described for the right side and mirrored to the
 * left. Shades are derived from the one hair colour, so that strands stand out from each other.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { HairStyle } from '../people/hair'

// Drawn around a head from (-56, -52) to (56, 51).
const DOME = 'C-69 -42 -45 -74 1 -74C46 -74 69 -42'
/**
 * DOME lacks its last point: each outline gives its start, then DOME, then the point that ends the
 * second curve, as "59 0", and returns along the forehead.
 */
const FRINGES = {
  swept: `M-59 0${DOME} 59 0C54 -2 53 -14 50 -22C44 -32 32 -36 20 -35C0 -33 -20 -36 -35 -44C-40 -32 -49 -24 -52 -12C-53 -4 -55 0 -59 0Z`,
  fringe: `M-61 16${DOME} 61 16C55 12 54 -2 49 -16C34 -20 2 -22 -22 -36C-30 -22 -48 -14 -52 4C-54 12 -57 16 -61 16Z`,
  parted: `M-62 22${DOME} 62 22C57 4 46 -26 15 -47C-4 -24 -36 -14 -49 -4C-54 2 -58 12 -62 22Z`,
  cropped: `M-58 -4${DOME} 58 -4C54 -8 52 -22 44 -33C16 -41 -16 -41 -44 -33C-52 -22 -54 -8 -58 -4Z`,
}

/**
 * A style that is missing here gets nothing on the forehead; a scarf is drawn before this table is
 * asked.
 */
const FRONTS: Partial<Record<HairStyle, keyof typeof FRINGES>> = {
  short: 'swept',
  pixie: 'fringe',
  afro: 'cropped',
  pigtails: 'parted',
  bob: 'parted',
  long: 'parted',
  waves: 'parted',
  braid: 'parted',
}

/**
 * Serves as the cloth behind a scarf and as the dark ground below every longer style.
 */
const BOB =
  'M-63 -6C-70 -46 -40 -72 0 -72C40 -72 70 -46 63 -6C66 16 68 38 60 54C44 62 -44 62 -60 54C-68 38 -66 16 -63 -6Z'
/** A lock on the right that lies over the shoulder. */
const LOCK =
  'M40 -40C62 -34 64 -8 65 18C67 40 73 58 66 78C60 89 42 88 37 77C31 60 40 44 34 26C30 8 30 -24 40 -40Z'

/** Curls along a lock on the right: where they are, and how large. */
const CURLS = [
  [55, -24, 17],
  [62, 0, 18],
  [61, 24, 18],
  [66, 46, 18],
  [58, 64, 16],
]

/** Thin braids on the right: where each begins and ends. */
const BRAIDS = [
  [57, -12, 73, 74],
  [48, -6, 57, 84],
  [42, 8, 42, 76],
]
/**
 * Ten knots make nine steps of about 10 at most, less than the 11.2 that a knot measures at its
 * narrowest, so neighbours overlap without gaps.
 */
const KNOTS = 10

/**
 * Runs the drawing twice, with x flipped the first time; scaleY stays 1, or the left copy would
 * stand on its head.
 */
const mirrored = (pen: Pen, draw: () => void) => {
  for (const side of [-1, 1]) pen.place({ scale: side, scaleY: 1 }, draw)
}

/** What lies behind a head and on its shoulders. */
export function drawToyHairBehind(pen: Pen, style: HairStyle, colour: Colour) {
  const deep = darken(colour, 0.12)
  if (style === 'scarf') return pen.path(BOB, deep)
  if (style === 'afro')
    return pen.withoutLight(() =>
      pen.times(19, index => {
        // The angle runs from 135 degrees over the top to 405: the first curl lies at about (-42,
        // 27), the tenth at (0, -72), the last at (42, 27). The quarter below the chin stays free.
        const angle = ((index / 18) * 1.5 + 0.75) * Math.PI
        drawCurl(pen, [Math.cos(angle) * 60, Math.sin(angle) * 58 - 14, 21], index % 2 ? colour : deep)
      }),
    )
  if (style === 'pigtails')
    return mirrored(pen, () => {
      // Turned about its own centre, the bunch leans its upper end in to about (69, 3), where the
      // tie painted next covers it.
      pen.ellipse(76, 30, 17, 28, colour, { transform: 'rotate(-14 76 30)' })
      pen.circle(64, 6, 6, '#e2574c')
    })
  // No return here: braids, locks and waves are laid over this ground by the steps below, while a
  // bob is finished with it.
  if (['bob', 'long', 'waves', 'braid'].includes(style)) pen.path(BOB, deep)
  if (style === 'braid') mirrored(pen, () => drawBraids(pen, colour))
  if (style === 'long')
    mirrored(pen, () => {
      pen.path(LOCK, colour)
      pen.line('M52 -4C54 24 62 46 57 74M45 10C46 40 50 52 46 71', darken(colour, 0.26), 1.8, {
        opacity: 0.6,
      })
    })
  if (style === 'waves')
    mirrored(pen, () =>
      pen.withoutLight(() => {
        for (const [index, curl] of CURLS.entries()) drawCurl(pen, curl, index % 2 ? colour : deep)
      }),
    )
}

/** What lies on the forehead, with the grooves of a comb. */
export function drawToyHairInFront(pen: Pen, style: HairStyle, colour: Colour) {
  if (style === 'scarf') {
    // The second loop is a window for the face, which the even-odd rule leaves empty. It is
    // smaller than the head, so the cloth covers the edge of the skin all round.
    pen.path(
      'M0 -72C-50 -72 -67 -38 -64 4C-62 46 -36 66 0 68C36 66 62 46 64 4C67 -38 50 -72 0 -72ZM0 -42C30 -42 46 -24 47 4C47 32 28 47 0 47C-28 47 -47 32 -47 4C-46 -24 -30 -42 0 -42Z',
      colour,
      { 'fill-rule': 'evenodd' },
    )
    return
  }
  const front = FRONTS[style]
  if (!front) return
  pen.path(FRINGES[front], colour)
  const groove = darken(colour, 0.28)
  if (front === 'parted')
    pen.line(
      'M16 -50C10 -60 4 -66 -6 -69M10 -44C-8 -50 -34 -44 -51 -20M6 -36C-16 -34 -38 -26 -52 -8M24 -50C40 -46 52 -28 57 -6',
      groove,
      1.8,
      { opacity: 0.6 },
    )
  else if (front !== 'cropped')
    pen.line('M-34 -48C-20 -62 10 -66 36 -56M-24 -43C-6 -52 24 -52 46 -38', groove, 1.8, { opacity: 0.6 })
  // Smooth hair shines in a band.
  pen.withoutLight(() =>
    pen.blur(1.8, () =>
      pen.line('M-44 -46C-34 -58 -22 -63 -8 -65', lighten(colour, 0.6), 5, { opacity: 0.55 }),
    ),
  )
}

/** Each strand lies over the one before it. */
function drawBraids(pen: Pen, colour: Colour) {
  const [light, dark] = [lighten(colour, 0.24), darken(colour, 0.3)]
  for (const [x, y, toX, toY] of BRAIDS)
    for (let knot = 0; knot < KNOTS; knot++) {
      // Runs from 0 to 1 with both ends included: knot 3 of the first braid has a share of 1/3 and
      // lies at about (62.3, 16.7).
      const share = knot / (KNOTS - 1)
      const [atX, atY] = [x + (toX - x) * share, y + (toY - y) * share]
      const turn = knot % 2 ? 32 : -32
      pen.ellipse(atX, atY, 7.4, 5.6, knot % 2 ? colour : light, {
        transform: `rotate(${turn} ${atX} ${atY})`,
        stroke: dark,
        'stroke-width': 1.2,
      })
    }
}

/**
 * Expects exactly x, y and a radius. The shine is an open ring in parts of that radius: at 20 it
 * starts 9 left of the middle and 2 below, and ends 4.2 right and 10.4 below.
 */
function drawCurl(pen: Pen, [x, y, size]: number[], colour: Colour) {
  pen.circle(x, y, size, pen.radial([lighten(colour, 0.2), colour, darken(colour, 0.22)], 0.36, 0.28, 0.8))
  pen.line(
    `M${x - size * 0.45} ${y + size * 0.1}a${size * 0.46} ${size * 0.46} 0 1 1 ${size * 0.66} ${size * 0.42}`,
    lighten(colour, 0.28),
    1.8,
    { opacity: 0.6 },
  )
}
