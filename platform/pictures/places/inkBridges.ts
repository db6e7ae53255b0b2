import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'

type DrawBridge = (pen: Pen, ink: Colour) => void

/** Dark at the top and lost in the mist below. */
const stoneOf = (pen: Pen, ink: Colour) => pen.linear([ink, [ink, 0.5], [ink, 0]])

/** Somebody with a broad hat and a stick, on the way to the right; the feet stand on (x, y). */
function drawWalker(pen: Pen, ink: Colour, x: number, y: number) {
  pen.place({ x, y }, () => {
    pen.path('M-3 -38C-11 -24 -13 -12 -14 0H12C11 -14 8 -26 3 -38Z', '#8f2f22')
    pen.path('M-17 -36Q-2 -45 0 -54Q2 -45 17 -36Q0 -31 -17 -36Z', ink)
    pen.line('M17 -48L20 0', ink, 2)
  })
}

/** An arch with a rail between two rocks. */
const drawArch: DrawBridge = (pen, ink) => {
  for (const side of [-1, 1])
    pen.path(
      `M${side * 66} 24C${side * 70} 2 ${side * 84} -8 ${side * 104} -6C${side * 128} -4 ${side * 146} 10 ${side * 160} 24Z`,
      stoneOf(pen, ink),
    )
  pen.path('M-84 -1Q0 -46 84 -1L80 6Q0 -36 -80 6Z', ink)
  pen.line('M-82 -16Q0 -61 82 -16', ink, 2.2)
  for (let post = -3; post <= 3; post++) {
    const [x, y] = [post * 25, -24 + (post * 25) ** 2 / 320]
    pen.line(`M${x} ${y}v-15`, ink, 2.6)
  }
  drawWalker(pen, ink, 0, -24)
}

/** Planks on crooked posts, low above the water. */
const drawPlanks: DrawBridge = (pen, ink) => {
  pen.path('M96 26C102 0 118 -16 142 -14C170 -12 188 6 200 26Z', stoneOf(pen, ink))
  for (const [x, y, length] of [
    [-128, 8, 62],
    [-68, 2, 62],
    [-8, -4, 62],
    [52, -9, 66],
  ]) {
    pen.path(`M${x} ${y}l${length} -6l2 5l${-length} 6Z`, ink)
    pen.line(`M${x + 8} ${y}l-2 26M${x + 20} ${y}l2 25`, ink, 2.4)
  }
  for (const [y, wide] of [
    [27, 46],
    [33, 28],
  ])
    pen.line(`M${-60 - wide} ${y}h${wide * 2}M${26 - wide / 2} ${y + 3}h${wide}`, ink, 1.2, { opacity: 0.5 })
  drawWalker(pen, ink, -30, -2)
}

/** Ropes between two cliffs, high above everything. */
const drawRopes: DrawBridge = (pen, ink) => {
  pen.path(
    'M-230 60C-196 30 -196 -4 -170 -22C-156 -46 -128 -48 -104 -40C-98 -18 -84 20 -60 60Z',
    stoneOf(pen, ink),
  )
  pen.path('M250 60C214 34 206 -10 176 -30C160 -58 130 -54 108 -46C100 -20 90 24 58 60Z', stoneOf(pen, ink))
  const sag = (x: number) => -14 - (x / 106) ** 2 * 28
  pen.line('M-108 -41Q0 15 110 -45', ink, 4.4)
  pen.line('M-112 -68Q0 -16 114 -72', ink, 1.8)
  for (const x of [-112, 114]) pen.line(`M${x} -40v-34`, ink, 4)
  for (let x = -90; x <= 90; x += 18) pen.line(`M${x} ${sag(x)}v-26`, ink, 1.3)
  drawWalker(pen, ink, 22, -15)
}

/** Stone with two round openings, worn by carts. */
const drawStones: DrawBridge = (pen, ink) => {
  pen.path(
    'M-170 26C-150 2 -120 -14 -84 -22Q0 -38 84 -22C120 -14 150 2 170 26H92A34 34 0 0 0 24 26H-24A34 34 0 0 0 -92 26Z',
    pen.linear([ink, [ink, 0.62]]),
  )
  pen.line('M-156 2Q-90 -34 0 -37Q90 -34 156 2', ink, 3.4)
  pen.line('M-92 32h68M24 32h68M-70 38h30M46 38h34', ink, 1.2, { opacity: 0.5 })
  drawWalker(pen, ink, -38, -34)
}

export const INK_BRIDGES: DrawBridge[] = [drawArch, drawPlanks, drawRopes, drawStones]
