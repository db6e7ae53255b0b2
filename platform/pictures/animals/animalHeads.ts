/*
 * Draws the front view of an animal's head from flat shapes around (0, 0), with y growing
 * downwards; callers move and scale it. One entry point looks up the drawing for a kind, and the
 * drawings share helpers for eyes, nose, mouth and shaggy fur. Shapes are painted from back to
 * front, so ears and horns come before the face that covers their roots, and features come last.
 * Some drawings take numbers from the pen's random source, so adding or dropping such a draw
 * shifts what is drawn after it.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'

export type AnimalKind =
  | 'cat'
  | 'terrier'
  | 'greyhound'
  | 'rabbit'
  | 'fox'
  | 'bear'
  | 'capybara'
  | 'deer'
  | 'goat'
  | 'frog'
  | 'owl'
  | 'mouse'
  | 'camel'

/**
 * Not every head uses all of this: only the cat reads isSleepy, the camel's lids are half shut
 * regardless, and the capybara and frog have fixed dark eyes.
 */
type Look = { coat: Colour; eye: Colour; isSleepy?: boolean }

const INK = '#241a2e'

/** A head seen from the front, about a hundred units wide around its own middle. */
export function drawAnimalHead(pen: Pen, kind: AnimalKind, look: Look) {
  HEADS[kind](pen, look)
}

/**
 * The Record type makes the compiler demand a drawing for each kind. A new kind also needs words
 * in KINDS before a prompt can find it.
 */
const HEADS: Record<AnimalKind, (pen: Pen, look: Look) => void> = {
  cat(pen, { coat, eye, isSleepy }) {
    // Both ears go in before the face, whose outline hides their lower ends; painted later, they
    // would lie on the forehead.
    mirrored(side => {
      pen.path(`M${side * 10} -38L${side * 42} -70C${side * 54} -48 ${side * 54} -22 ${side * 50} -6Z`, coat)
      pen.path(
        `M${side * 20} -38L${side * 39} -57C${side * 45} -42 ${side * 46} -28 ${side * 43} -18Z`,
        mix(coat, '#f09a9a', 0.6),
      )
    })
    pen.path('M0 -44C34 -46 56 -24 57 2C58 32 30 46 0 46C-30 46 -58 32 -57 2C-56 -24 -34 -46 0 -44Z', coat)
    // The stripes run up to and past the face's edge, so they follow the face but come before the
    // muzzle and eyes.
    stripes(pen, coat)
    pen.ellipse(0, 22, 22, 15, lighten(coat, 0.34))
    eyes(pen, 23, -2, 10.5, eye, { isSleepy, isSlit: true })
    pen.path('M-6 12C-3 9 3 9 6 12L0 18Z', '#e58a8a')
    mouth(pen, 18, 8)
    mirrored(side =>
      pen.line(`M${side * 20} 20L${side * 64} 12M${side * 20} 25L${side * 62} 29`, lighten(coat, 0.6), 1.1, {
        opacity: 0.8,
      }),
    )
  },
  terrier(pen, { coat, eye }) {
    // The ears are written out one by one instead of mirrored because they differ: the left one
    // rises well above the head, the right one folds down to the side.
    pen.path('M-30 -36C-44 -84 -56 -80 -60 -38C-58 -20 -46 -14 -34 -18Z', darken(coat, 0.2))
    pen.path('M26 -40C50 -62 66 -50 62 -20C52 -18 40 -14 32 -20Z', darken(coat, 0.28))
    // Two tufts make the face: a large one for the head and a lighter one for the muzzle. Together
    // they have 46 points, so 92 random reaches are drawn before the eyes.
    tuft(pen, 0, -4, 46, 44, coat, 26)
    tuft(pen, 0, 24, 31, 27, lighten(coat, 0.36), 20)
    eyes(pen, 19, -8, 8.5, eye)
    mirrored(side =>
      pen.line(`M${side * 8} -24C${side * 16} -31 ${side * 28} -28 ${side * 32} -20`, lighten(coat, 0.3), 6),
    )
    nose(pen, 9, 11)
    mouth(pen, 17, 9)
    pen.path('M-6 28C-6 42 8 42 7 27Z', '#ee7d88')
  },
  greyhound(pen, { coat, eye }) {
    mirrored(side =>
      pen.path(
        `M${side * 18} -42C${side * 44} -62 ${side * 58} -44 ${side * 50} -18C${side * 42} -14 ${side * 30} -22 ${side * 22} -28Z`,
        darken(coat, 0.24),
      ),
    )
    pen.path(
      'M0 -52C28 -52 38 -30 34 -8C31 10 22 20 20 40C18 62 10 70 0 70C-10 70 -18 62 -20 40C-22 20 -31 10 -34 -8C-38 -30 -28 -52 0 -52Z',
      coat,
    )
    pen.path('M0 -46C7 -20 8 20 12 46C10 62 -10 62 -12 46C-8 20 -7 -20 0 -46Z', lighten(coat, 0.3))
    eyes(pen, 20, -12, 8, eye)
    nose(pen, 50, 10)
    mouth(pen, 57, 9)
  },
  rabbit(pen, { coat, eye }) {
    mirrored(side => {
      // Each ear turns around its own middle, not around the head's. The sign of side makes both
      // tips lean outwards, and the inner ear needs the same angle to stay inside.
      pen.ellipse(side * 20, -78, 14, 46, coat, { transform: `rotate(${side * 9} ${side * 20} -78)` })
      pen.ellipse(side * 20, -76, 7, 34, mix(coat, '#f4a3ae', 0.6), {
        transform: `rotate(${side * 9} ${side * 20} -76)`,
      })
    })
    pen.path('M0 -44C30 -44 48 -20 50 4C51 30 28 44 0 44C-28 44 -51 30 -50 4C-48 -20 -30 -44 0 -44Z', coat)
    pen.ellipse(-13, 22, 17, 13, lighten(coat, 0.4))
    pen.ellipse(13, 22, 17, 13, lighten(coat, 0.4))
    eyes(pen, 28, -4, 9, eye)
    pen.path('M-6 10C-3 7 3 7 6 10L0 16Z', '#e78795')
    mouth(pen, 16, 8)
    pen.rect(-5, 27, 10, 9, '#fffdf6', { rx: 2 })
  },
  fox(pen, { coat, eye }) {
    mirrored(side => {
      pen.path(`M${side * 8} -32L${side * 44} -78C${side * 58} -50 ${side * 56} -22 ${side * 50} -6Z`, coat)
      pen.path(
        `M${side * 20} -34L${side * 42} -62C${side * 49} -44 ${side * 48} -28 ${side * 44} -18Z`,
        '#33212b',
      )
    })
    pen.path('M0 -42C34 -42 52 -18 62 8C42 26 18 48 0 56C-18 48 -42 26 -62 8C-52 -18 -34 -42 0 -42Z', coat)
    // The curve from (0, 56) to (62, 8) is the face's lower edge run backwards, with the same
    // control points. Change both together, or the white will spill over the outline or leave a
    // rim of coat.
    mirrored(side =>
      pen.path(
        `M0 56C${side * 18} 48 ${side * 42} 26 ${side * 62} 8C${side * 44} 4 ${side * 24} 8 ${side * 12} 22C${side * 6} 30 0 40 0 56Z`,
        '#fff3e4',
      ),
    )
    eyes(pen, 24, -4, 7.5, eye)
    nose(pen, 49, 9)
  },
  bear(pen, { coat, eye }) {
    mirrored(side => {
      pen.circle(side * 40, -36, 19, coat)
      pen.circle(side * 40, -35, 10, lighten(coat, 0.42))
    })
    pen.ellipse(0, 0, 57, 49, coat)
    pen.ellipse(0, 19, 25, 19, lighten(coat, 0.5))
    eyes(pen, 24, -6, 7, eye)
    nose(pen, 10, 10)
    mouth(pen, 17, 8)
  },
  capybara(pen, { coat }) {
    mirrored(side => {
      pen.ellipse(side * 36, -44, 12, 13, darken(coat, 0.25))
      pen.ellipse(side * 36, -42, 6, 8, mix(coat, '#d98a7a', 0.5))
    })
    pen.path(
      'M0 -52C30 -52 46 -36 48 -10C50 10 44 24 42 38C40 56 22 62 0 62C-22 62 -40 56 -42 38C-44 24 -50 10 -48 -10C-46 -36 -30 -52 0 -52Z',
      coat,
    )
    pen.path('M-36 22C-28 8 28 8 36 22C42 46 28 60 0 60C-28 60 -42 46 -36 22Z', darken(coat, 0.18))
    mirrored(side => {
      pen.ellipse(side * 33, -12, 7, 5.5, INK)
      // The shift of -2 is not multiplied by side, so the glint sits on the left of both eyes, as
      // light from one direction would put it.
      pen.circle(side * 33 - 2, -14, 1.8, '#ffffff')
      pen.line(
        `M${side * 24} -17C${side * 30} -22 ${side * 38} -21 ${side * 42} -14`,
        darken(coat, 0.45),
        3.4,
      )
      pen.ellipse(side * 12, 26, 5.5, 3.6, INK, { transform: `rotate(${side * 24} ${side * 12} 26)` })
    })
    pen.line('M0 32V42M-16 47C-8 42 8 42 16 47', INK, 2.4)
  },
  deer(pen, { coat, eye }) {
    mirrored(side => {
      pen.path(
        `M${side * 24} -26C${side * 44} -46 ${side * 74} -46 ${side * 82} -34C${side * 72} -14 ${side * 46} -8 ${side * 28} -12Z`,
        coat,
      )
      pen.path(
        `M${side * 34} -26C${side * 48} -38 ${side * 66} -38 ${side * 72} -32C${side * 62} -20 ${side * 46} -16 ${side * 36} -18Z`,
        '#f3cdb4',
      )
    })
    pen.path(
      'M0 -50C26 -50 36 -28 32 -4C29 14 24 24 22 42C19 60 10 66 0 66C-10 66 -19 60 -22 42C-24 24 -29 14 -32 -4C-36 -28 -26 -50 0 -50Z',
      coat,
    )
    // The muzzle's lower edge repeats the last points of the face, down to (0, 66), so that the
    // two outlines coincide at the chin.
    pen.path(
      'M0 28C12 28 20 38 20 48C18 62 10 66 0 66C-10 66 -18 62 -20 48C-20 38 -12 28 0 28Z',
      lighten(coat, 0.55),
    )
    eyes(pen, 23, -8, 8.5, eye)
    nose(pen, 47, 11)
    mouth(pen, 54, 6)
  },
  goat(pen, { coat, eye }) {
    mirrored(side => {
      pen.path(
        `M${side * 8} -44C${side * 12} -80 ${side * 34} -96 ${side * 52} -92C${side * 40} -80 ${side * 30} -62 ${side * 26} -40Z`,
        '#8d7f72',
      )
      pen.path(
        `M${side * 26} -28C${side * 50} -34 ${side * 70} -18 ${side * 74} 0C${side * 56} 2 ${side * 38} -6 ${side * 28} -14Z`,
        darken(coat, 0.16),
      )
    })
    // The beard starts at 52, while the face reaches down to 64: painted first, its upper end
    // disappears behind the chin.
    pen.path('M-13 52C-10 92 8 96 12 52Z', lighten(coat, 0.2))
    pen.path(
      'M0 -50C28 -50 36 -28 32 -4C29 14 24 22 24 40C22 60 12 64 0 64C-12 64 -22 60 -24 40C-24 22 -29 14 -32 -4C-36 -28 -28 -50 0 -50Z',
      coat,
    )
    mirrored(side => {
      pen.ellipse(side * 23, -8, 9, 7.5, eye)
      // A rectangle is placed by its corner, hence -6 and -10.5: half of 12 and half of 5 off the
      // eye's middle at (23, -8). This gives the goat its level, oblong pupil.
      pen.rect(side * 23 - 6, -10.5, 12, 5, INK, { rx: 2 })
      pen.line(`M${side * 12} -17L${side * 33} -14`, INK, 3)
      pen.ellipse(side * 8, 40, 4, 2.6, INK)
    })
    pen.line('M0 44V50M-12 54C-6 50 6 50 12 54', INK, 2.2)
  },
  frog(pen, { coat }) {
    mirrored(side => {
      // The eyes are complete before the head is painted. The head then covers the lower part of
      // the bulges, so they seem to grow out of its top.
      pen.circle(side * 31, -32, 22, coat)
      pen.circle(side * 31, -34, 14.5, '#fff6cf')
      pen.ellipse(side * 30, -33, 8, 9, INK)
      pen.circle(side * 30 - 3, -37, 3, '#ffffff')
    })
    pen.path('M0 -30C40 -32 64 -8 64 12C64 36 36 46 0 46C-36 46 -64 36 -64 12C-64 -8 -40 -32 0 -30Z', coat)
    pen.path('M-60 18C-40 40 40 40 60 18C58 38 32 46 0 46C-32 46 -58 38 -60 18Z', lighten(coat, 0.5))
    pen.line('M-48 8C-26 28 26 28 48 8', darken(coat, 0.6), 3)
    mirrored(side => {
      pen.circle(side * 7, -8, 1.8, darken(coat, 0.5))
      pen.ellipse(side * 46, 14, 9, 6, '#ff8f7a', { opacity: 0.4 })
    })
  },
  owl(pen, { coat, eye }) {
    mirrored(side => pen.path(`M${side * 10} -42L${side * 50} -64L${side * 50} -16Z`, darken(coat, 0.12)))
    pen.ellipse(0, 0, 56, 50, coat)
    mirrored(side => {
      pen.circle(side * 24, -2, 25, lighten(coat, 0.62))
      pen.circle(side * 23, -2, 14, eye)
      pen.circle(side * 23, -2, 8, INK)
      pen.circle(side * 23 - 4, -7, 3.4, '#ffffff')
    })
    pen.path('M-8 8C-4 4 4 4 8 8L0 25Z', '#f0a02c')
  },
  mouse(pen, { coat, eye }) {
    mirrored(side => {
      pen.circle(side * 40, -34, 27, coat)
      pen.circle(side * 40, -33, 17, '#f4b4b4')
    })
    pen.path('M0 -40C32 -40 48 -14 40 10C32 30 14 44 0 46C-14 44 -32 30 -40 10C-48 -14 -32 -40 0 -40Z', coat)
    eyes(pen, 18, -4, 7, eye)
    pen.circle(0, 30, 7, '#e77f8e')
    mirrored(side =>
      pen.line(`M${side * 10} 30L${side * 50} 24M${side * 10} 34L${side * 48} 40`, darken(coat, 0.3), 1.1),
    )
  },
  camel(pen, { coat, eye }) {
    mirrored(side =>
      pen.ellipse(side * 34, -44, 9, 15, darken(coat, 0.14), {
        transform: `rotate(${side * 36} ${side * 34} -44)`,
      }),
    )
    // The tuft is centred at -50, close to the top of the head at -52, so the face painted next
    // leaves only its upper half showing.
    tuft(pen, 0, -50, 24, 17, darken(coat, 0.24), 14)
    pen.path(
      'M0 -52C28 -52 36 -30 32 -6C30 10 34 24 34 40C34 60 20 68 0 68C-20 68 -34 60 -34 40C-34 24 -30 10 -32 -6C-36 -30 -28 -52 0 -52Z',
      coat,
    )
    pen.path('M-33 36C-22 24 22 24 33 36C34 60 20 68 0 68C-20 68 -34 60 -33 36Z', lighten(coat, 0.34))
    eyes(pen, 22, -10, 8.5, eye, { isSleepy: true })
    mirrored(side => pen.line(`M${side * 8} 36l${side * 7} -5`, INK, 3))
    pen.line('M0 42V50M-18 54C-8 48 8 48 18 54', INK, 2.4)
  },
}

/**
 * Runs the drawing for the left side, then for the right. Multiplying an x by side mirrors it,
 * while an offset added afterwards stays the same on both sides. Random numbers drawn inside would
 * differ between the sides.
 */
function mirrored(draw: (side: -1 | 1) => void) {
  draw(-1)
  draw(1)
}

type EyeOptions = { isSleepy?: boolean; isSlit?: boolean }

/**
 * Draws a pair of eyes at x and -x. Sleepy wins over slit, because that branch returns before the
 * pupil's shape is chosen.
 */
function eyes(
  pen: Pen,
  x: number,
  y: number,
  size: number,
  colour: Colour,
  { isSleepy, isSlit }: EyeOptions = {},
) {
  mirrored(side => {
    const at = side * x
    if (isSleepy) {
      // Only the lower half of an eye: flat at y, and at its deepest three quarters of size below,
      // since both control points lie at y + size.
      pen.path(
        `M${at - size} ${y}C${at - size * 0.5} ${y + size} ${at + size * 0.5} ${y + size} ${at + size} ${y}Z`,
        colour,
      )
      pen.ellipse(at, y + size * 0.3, size * 0.3, size * 0.36, INK)
      // The lid must come after the pupil, whose top sticks out above y by 0.06 of size. For the
      // cat's 10.5 that is 0.63, which half the stroke of 2.6 covers.
      pen.line(`M${at - size * 1.1} ${y}H${at + size * 1.1}`, INK, 2.6)
      return
    }
    pen.circle(at, y, size, isSlit ? colour : mix(colour, INK, 0.75))
    // The slit narrows only the width: at size 10.5 the pupil is about 3.8 by 7.8 from its middle.
    // Round eyes get a wider pupil, on a disc already mixed with ink.
    pen.ellipse(at, y, isSlit ? size * 0.36 : size * 0.62, size * 0.74, INK)
    pen.circle(at - size * 0.32, y - size * 0.36, size * 0.28, '#ffffff')
  })
}

/**
 * The size is half the width, and the tip lies 0.7 of size below y. Callers start the mouth near
 * that point: the bear's nose at 10 with size 10 ends at 17, where its mouth begins.
 */
function nose(pen: Pen, y: number, size: number) {
  pen.path(
    `M${-size} ${y - size * 0.4}C${-size * 0.5} ${y - size} ${size * 0.5} ${y - size} ${size} ${y - size * 0.4}C${size * 0.8} ${y + size * 0.5} ${size * 0.3} ${y + size * 0.7} 0 ${y + size * 0.7}C${-size * 0.3} ${y + size * 0.7} ${-size * 0.8} ${y + size * 0.5} ${-size} ${y - size * 0.4}Z`,
    INK,
  )
  pen.ellipse(-size * 0.3, y - size * 0.4, size * 0.3, size * 0.16, '#ffffff', { opacity: 0.6 })
}

/**
 * A short line down from the nose, parting into two curves. The width is the reach to one side, so
 * a width of 8 gives a mouth 20 across, with its corners at -10 and 10.
 */
function mouth(pen: Pen, y: number, width: number) {
  pen.line(
    `M0 ${y}v4C${-2} ${y + 10} ${-width} ${y + 10} ${-width - 2} ${y + 5}M0 ${y + 4}C2 ${y + 10} ${width} ${y + 10} ${width + 2} ${y + 5}`,
    INK,
    2.2,
  )
}

function stripes(pen: Pen, coat: Colour) {
  // The random number is drawn before the coat is compared, so a cat in any coat uses up exactly
  // one. About a quarter of the others stay plain too. The comparison is by exact text, and
  // findAnimal gives its dark cats this very value.
  if (pen.random() > 0.75 || coat === '#2b2833') return
  const dark = darken(coat, 0.28)
  pen.line('M0 -42V-26M-12 -41L-9 -28M12 -41L9 -28M-55 4L-42 4M-54 14L-43 12M55 4L42 4M54 14L43 12', dark, 4)
}

/** A shaggy round shape. */
function tuft(pen: Pen, x: number, y: number, rx: number, ry: number, colour: Colour, points: number) {
  // Two corners for each point: even ones stick out past the ellipse, odd ones dip inside it.
  // Dividing by points, not by the number of corners, times pi gives one full turn: with 26
  // points, corner 26 of 52 lies at half a turn.
  const d = Array.from({ length: points * 2 }, (_, index) => {
    const angle = (index / points) * Math.PI
    const reach = index % 2 ? pen.between(0.84, 0.92) : pen.between(1.05, 1.22)
    return `${(x + Math.cos(angle) * rx * reach).toFixed(1)} ${(y + Math.sin(angle) * ry * reach).toFixed(1)}`
  })
  pen.path(`M${d.join('L')}Z`, colour)
}
