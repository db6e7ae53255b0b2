/*
 * Paints a person's clothed upper body in layers: a fixed outline in the cloth colour, then its
 * print and a shade on one side, then the collar, seams or fastenings of the outfit. The outline
 * and the outfit shapes share one set of coordinates, with the neck around x 150 and the lower
 * edge at y 420, so moving one means moving the others. drawPattern is exported too and takes its
 * own bounds, so it can cover other areas. It paints past those bounds and leaves the clipping to
 * its caller.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Outfit, Pattern, Person } from './describePerson'
import { isScattered, scatterPrint } from './scatterPrint'

/**
 * Serves both as the filled shape and as the clip for the print, so the two can't drift apart. It
 * mirrors around x 150: its lower corners lie at -24 and 324.
 */
const BODY = 'M-24 420C-14 318 52 290 112 266C128 288 172 288 188 266C248 290 314 318 324 420Z'

/** Shoulders and chest, from the neck down. */
export function drawBust(pen: Pen, person: Person) {
  const { cloth, outfit } = person
  pen.path(BODY, cloth)
  // The print starts left of the body and runs on past its right side; without this clip it would
  // spill over the background.
  pen.place({ clip: BODY }, () => {
    drawPattern(pen, person, 250, 420)
    // Painted over the print and nearly see-through, so the print goes on showing inside the
    // shade.
    pen.path('M180 280C222 304 210 364 200 420H340V250H196Z', darken(cloth, 0.5), { opacity: 0.16 })
  })
  // Comes after the clipped part, so collars and lapels cover the print and may reach beyond the
  // outline.
  DETAILS[outfit](pen, cloth)
}

/** One piece of a print, around its own middle, and how far apart the pieces lie. */
const PRINTS: Partial<Record<Pattern, { step: number; draw: (pen: Pen, light: Colour) => void }>> = {
  sequins: {
    step: 11,
    draw(pen, light) {
      // Each hangs at its own angle: few of them send the light back, and those do it brightly.
      const shine = pen.random() ** 5
      pen.circle(0.6, 1, 5.8, '#140a24', { 'fill-opacity': 0.3 })
      // The three parts add up to at most 0.08 + 0.3 + 0.6 = 0.98, so even the brightest piece
      // stays within a valid opacity.
      pen.circle(0, 0, 5.2, light, { 'fill-opacity': 0.08 + pen.random() * 0.3 + shine * 0.6 })
      // With an even spread of chance from 0 to 1, the fifth power reaches 0.5 only from about
      // 0.87 up, so roughly one piece in eight goes on to get the white spot and its glow.
      if (shine < 0.5) return
      pen.circle(0, 0, 4.6, '#ffffff', { 'fill-opacity': shine })
      // The two discs overlap: within 8 units both add their light, and between 8 and 12 only the
      // larger does, so the glow fades outwards.
      for (const glow of [8, 12]) pen.circle(0, 0, glow, '#ffffff', { 'fill-opacity': shine * 0.14 })
    },
  },
  dots: { step: 40, draw: pen => pen.circle(0, 0, 8.5, '#fffaf0') },
}

/** Woven or printed on the cloth, from `top` to `bottom`. On real people it follows the folds. */
export function drawPattern(
  pen: Pen,
  { pattern, cloth, head }: Pick<Person, 'pattern' | 'cloth' | 'head'>,
  top: number,
  bottom: number,
  right = 330,
) {
  const light = lighten(cloth, 0.62)
  // Without a head there are no folds, and each shift is zero. drawBand recognises bendCloth
  // itself, so it has to be passed on as it is, not wrapped in another function.
  const bend = head ? bendCloth : () => 0
  if (pattern === 'checks') {
    // Each repeat of 42 holds a dark band of 18, a gap of 9, a light line of 3 and a gap of 12.
    // Where dark bands cross, their opacities build up: 1 - 0.66 * 0.66 is about 0.56.
    for (let x = -20; x < right; x += 42) {
      drawBand(pen, { x, y: top, width: 18, height: bottom - top }, '#2a2230', 0.34, bend)
      drawBand(pen, { x: x + 27, y: top, width: 3, height: bottom - top }, '#fdf6e8', 0.6, bend)
    }
    for (let y = top; y < bottom; y += 42) {
      drawBand(pen, { x: -30, y, width: right + 50, height: 18 }, '#2a2230', 0.34, bend)
      drawBand(pen, { x: -30, y: y + 27, width: right + 50, height: 3 }, '#fdf6e8', 0.6, bend)
    }
    return
  }
  // Also narrows the type, so scatterPrint gets only names from its own table. It scatters from 0,
  // 0, hence the shift to the same left edge that the horizontal bands have.
  if (isScattered(pattern)) {
    pen.place({ x: -30, y: top }, () => scatterPrint(pen, pattern, right + 50, bottom - top))
    return
  }
  // Stays undefined without a pattern and for patterns that have no entry, such as stripes, which
  // then fall through to the branches below.
  const print = pattern && PRINTS[pattern]
  if (print) {
    const { step, draw } = print
    // Rows lie closer than columns, and odd rows start half a step further right. For dots that
    // means rows 32 apart, starting at -20 and 0 in turn, so each dot sits between two of the row
    // above.
    for (let y = top + step / 3, row = 0; y < bottom; y += step * 0.8, row++)
      for (let x = -20 + (row % 2) * (step / 2); x < right; x += step)
        pen.place(
          {
            x: x + bend(x, y) * 1.4,
            y: y + bend(y, x),
            turn: (x * 7 + y * 3) % 40,
            scale: 1 + bend(y, x) / 50,
          },
          () => draw(pen, light),
        )
    return
  }
  if (pattern === 'stripes') {
    for (let x = -20; x < right; x += 34)
      drawBand(pen, { x, y: top, width: 16, height: bottom - top }, '#fdf6e8', 1, bend)
  }
  if (pattern !== 'batik') return
  // The remainder grows by one from row to row and wraps at two, so neighbouring rows differ by
  // 17, half a column, even if the top is no multiple of 24. From 250 the shifts are about 7 and
  // 24.
  for (let y = top; y < bottom; y += 24)
    for (let x = -20 + ((y / 24) % 2) * 17; x < right; x += 34) {
      pen.line(`M${x - 9} ${y}q9 -11 18 0q-9 11 -18 0M${x} ${y - 3}v6M${x - 4} ${y}h8`, light, 1.6)
      pen.circle(x + 17, y + 12, 1.8, light)
    }
}

type Bend = (x: number, y: number) => number

/**
 * Two waves of different length keep the folds from looking regular. The result stays within 5.6
 * units either way. The first argument is the coordinate to be shifted, so callers swap the two
 * for a vertical shift.
 */
const bendCloth: Bend = (x, y) => 4 * Math.sin(x * 0.05 + y * 0.022) + 1.6 * Math.sin(x * 0.083 - y * 0.04)

/** A stripe, straight on drawn cloth, with the folds on other. */
function drawBand(
  pen: Pen,
  { x, y, width, height }: { x: number; y: number; width: number; height: number },
  colour: Colour,
  opacity: number,
  bend: Bend,
) {
  // Compares the function itself, not its results: anything other than bendCloth gives a plain
  // rectangle.
  if (bend !== bendCloth) return pen.rect(x, y, width, height, colour, opacity < 1 ? { opacity } : {})
  const isTall = height > width
  const length = Math.max(width, height)
  // Takes a point every 14 units along one long side. The extra point makes sure that the end is
  // reached: a length of 170 gives 14 points, the last at 182, so a bent band may stick out a
  // little.
  const edge = (shift: number) =>
    Array.from({ length: Math.ceil(length / 14) + 1 }, (_, index) => {
      const [px, py] = isTall ? [x + shift, y + index * 14] : [x + index * 14, y + shift]
      return isTall ? `${px + bend(px, py)} ${py}` : `${px} ${py + bend(py, px)}`
    })
  // The second side runs backwards so that the outline goes round the band; in the same direction
  // it would cross itself.
  const points = [...edge(0), ...edge(Math.min(width, height)).reverse()]
  pen.path(`M${points.join('L')}Z`, colour, opacity < 1 ? { opacity } : {})
}

/**
 * Being a Record of Outfit, it won't compile until a newly added outfit has an entry here.
 */
const DETAILS: Record<Outfit, (pen: Pen, cloth: Colour) => void> = {
  tee(pen, cloth) {
    pen.path('M112 266C128 288 172 288 188 266L198 270C180 304 120 304 102 270Z', lighten(cloth, 0.22))
  },
  knit(pen, cloth) {
    pen.path('M112 246C128 262 172 262 188 246L196 272C176 296 124 296 104 272Z', lighten(cloth, 0.12))
    // The ribs start higher towards the sides, at 254.8 for x 110 against 262 in the middle, and
    // so follow the curve of the collar.
    for (let x = 110; x <= 190; x += 8)
      pen.line(`M${x} ${262 - Math.abs(x - 150) * 0.18}v20`, darken(cloth, 0.2), 1.2, { opacity: 0.5 })
    // The lines lie 28 apart at the lower edge and 20 at their upper ends, so they draw together
    // towards the shoulders.
    pen.times(12, index =>
      pen.line(
        `M${-6 + index * 28} 420C${2 + index * 27} 370 ${20 + index * 24} 330 ${42 + index * 20} 300`,
        darken(cloth, 0.2),
        1.3,
        { opacity: 0.35 },
      ),
    )
  },
  shirt(pen, cloth) {
    pen.line('M150 292V420', darken(cloth, 0.25), 1.6)
    for (const y of [314, 348, 382]) pen.circle(150, y, 2.6, darken(cloth, 0.35))
    pen.path('M112 260L150 294L128 322L98 276Z', lighten(cloth, 0.3))
    pen.path('M188 260L150 294L172 322L202 276Z', lighten(cloth, 0.18))
  },
  coat(pen, cloth) {
    // The light front goes first; the two lapels then cover its slanting sides.
    pen.path('M118 270C130 288 170 288 182 270L164 420H136Z', '#fbf3e4')
    pen.path('M106 266L146 420H100L74 320L96 312L78 296Z', lighten(cloth, 0.12))
    pen.path('M194 266L154 420H200L226 320L204 312L222 296Z', darken(cloth, 0.1))
  },
  duffel(pen, cloth) {
    pen.path(
      'M84 252C58 292 100 322 150 324C200 322 242 292 216 252C200 294 100 294 84 252Z',
      lighten(cloth, 0.16),
    )
    pen.line('M150 324V420', darken(cloth, 0.35), 2.4)
    for (const y of [346, 386]) {
      pen.line(`M120 ${y}H180`, '#f3e2c0', 4)
      pen.path(`M138 ${y - 5}H162L168 ${y}L162 ${y + 5}H138L132 ${y}Z`, '#8a5a36')
    }
  },
  tunic(pen, cloth) {
    const gold = '#f2c14b'
    pen.path('M118 246C130 262 170 262 182 246L188 276C170 292 130 292 112 276Z', lighten(cloth, 0.12))
    pen.line('M112 276C130 292 170 292 188 276M118 248C130 262 170 262 182 248', gold, 3)
    // The three discs below are set along this curve by hand, so they have to move with it.
    pen.line('M150 288C160 322 196 336 232 338', gold, 3.4)
    for (const [x, y] of [
      [154, 302],
      [180, 327],
      [214, 337],
    ])
      pen.circle(x, y, 5, gold)
  },
  suit(pen, cloth) {
    pen.path('M116 268C130 288 170 288 184 268L152 400H148Z', '#fdfbf6')
    // Lies between the shirt front and the lapels: painted after the one, before the others.
    pen.path('M144 292H156L160 306L154 386L150 396L146 386L140 306Z', mix(cloth, '#b5303a', 0.75))
    pen.path('M104 266L150 410H104L70 322L94 314L76 296Z', lighten(cloth, 0.13))
    pen.path('M196 266L150 410H196L230 322L206 314L224 296Z', lighten(cloth, 0.05))
    pen.path('M214 340h26l-4 -12l-6 8l-6 -10l-5 9Z', '#fff4e0')
  },
  dress(pen, cloth) {
    pen.path('M112 266C126 330 174 330 188 266L206 274C186 350 114 350 94 274Z', lighten(cloth, 0.2))
  },
  raincoat(pen, cloth) {
    pen.path(
      'M92 262C70 292 110 316 150 318C190 316 230 292 208 262C196 292 104 292 92 262Z',
      lighten(cloth, 0.22),
    )
    pen.line('M150 318V420', darken(cloth, 0.25), 2)
    for (const y of [340, 374]) pen.rect(143, y, 14, 6, darken(cloth, 0.4), { rx: 3 })
  },
  hoodie(pen, cloth) {
    pen.path(
      'M90 258C74 292 112 312 150 314C188 312 226 292 210 258C196 288 104 288 90 258Z',
      lighten(cloth, 0.14),
    )
    pen.line('M132 306V352M168 306V350', '#fdf6e8', 3)
  },
  cape(pen, cloth) {
    pen.path(
      'M96 264C60 300 20 350 10 420H120C110 360 126 310 150 300C174 310 190 360 180 420H290C280 350 240 300 204 264C190 294 110 294 96 264Z',
      darken(cloth, 0.22),
    )
    // Covers the upper edges of both halves of the cape, so it has to follow them, and the clasp
    // has to follow it.
    pen.path('M100 262C120 292 180 292 200 262L214 280C190 312 110 312 86 280Z', lighten(cloth, 0.5))
    pen.circle(150, 302, 9, '#f2c14b')
    pen.circle(150, 302, 4, '#c9383f')
  },
}
