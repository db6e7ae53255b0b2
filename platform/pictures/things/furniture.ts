/*
 * Draws a sofa, a lamp and a window at a place the caller gives, and holds a table of smaller
 * furniture pictures. Each table entry joins a word pattern, a colour and a function that draws
 * with a pen and a colour. Those functions draw around x 0, with the floor at y 0 and height as
 * negative y, so a caller places and scales them from outside. Parts are painted back to front,
 * and later shapes hide the joints of earlier ones.
 */
import { type Colour, darken, lighten, mix } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawPlant } from './plants'
import type { Thing } from './Thing'

export function drawSofa(pen: Pen, x: number, y: number, width: number, colour: Colour) {
  // The sofa is drawn 300 units wide, arms included (-150 to 150), so a width of 150 gives a scale
  // of 0.5.
  pen.place({ x, y, scale: width / 300 }, () => {
    for (const leg of [-120, 120]) pen.rect(leg - 5, -16, 10, 18, '#6b4a32')
    pen.rect(-134, -138, 268, 100, darken(colour, 0.12), { rx: 24 })
    pen.rect(-118, -78, 118, 48, colour, { rx: 12 })
    pen.rect(2, -78, 116, 48, lighten(colour, 0.06), { rx: 12 })
    pen.rect(-130, -42, 260, 30, darken(colour, 0.18), { rx: 8 })
    // The arms come last to cover the ends of the back and the seat.
    for (const arm of [-150, 112]) pen.rect(arm, -100, 38, 88, lighten(colour, 0.12), { rx: 17 })
  })
}

export function drawLamp(pen: Pen, x: number, y: number, size: number, shade = '#ffd98a') {
  pen.place({ x, y, scale: size }, () => {
    pen.line('M0 0V-150', '#5c4433', 4)
    pen.ellipse(0, 0, 24, 5, '#5c4433')
    // The glow goes in before the shade, which would otherwise be washed over by it.
    pen.glow(0, -150, 110, '#ffdf9a', 0.65)
    pen.path('M-22 -178H22L36 -130H-36Z', shade)
  })
}

/** A window with the outside behind it. */
export function drawWindow(
  pen: Pen,
  x: number,
  y: number,
  width: number,
  height: number,
  sky: Colour[],
  frame: Colour,
) {
  pen.rect(x - 8, y - 8, width + 16, height + 16, frame, { rx: 5 })
  pen.rect(x, y, width, height, pen.linear(sky))
  const clip = `M${x} ${y}h${width}v${height}h${-width}Z`
  // The hills take their tint from the last sky colour; white stands in when the list is empty.
  const far = mix(sky.at(-1) ?? '#ffffff', '#3f6f6a', 0.42)
  // Both hills are centred on the bottom edge and reach past the sides, so the clip keeps them
  // inside the pane.
  pen.place({ clip }, () => {
    pen.circle(x + width * 0.68, y + height * 0.3, width * 0.12, '#fffaf0')
    pen.ellipse(x + width * 0.2, y + height, width * 0.6, height * 0.3, far)
    pen.ellipse(x + width * 0.85, y + height, width * 0.5, height * 0.2, darken(far, 0.2))
  })
  pen.line(`M${x + width / 2} ${y}v${height}M${x} ${y + height * 0.42}h${width}`, frame, 6)
  pen.rect(x - 14, y + height + 4, width + 28, 10, lighten(frame, 0.2), { rx: 3 })
}

export const FURNITURE: Thing[] = [
  [
    /armchair|armrest/,
    '#d9764a',
    (pen, colour) => {
      for (const x of [-56, 56]) pen.line(`M${x} -14L${x * 1.12} 0`, '#5c3d2a', 8)
      pen.path('M-62 -54C-70 -140 -50 -172 0 -172C50 -172 70 -140 62 -54Z', darken(colour, 0.12))
      pen.rect(-54, -74, 108, 42, lighten(colour, 0.12), { rx: 14 })
      pen.rect(-74, -36, 148, 26, darken(colour, 0.18), { rx: 8 })
      for (const x of [-90, 54]) pen.rect(x, -96, 36, 84, colour, { rx: 17 })
      // Turned 10 degrees about a point near the cushion's own middle, so it tilts without moving
      // away.
      pen.rect(-24, -112, 50, 44, '#f5d9a0', { rx: 9, transform: 'rotate(10 0 -90)' })
    },
  ],
  [
    /\bchair|stool/,
    '#b9814a',
    (pen, colour) => {
      pen.line('M-44 -80L-50 0M44 -80L50 0M-40 -80V-176M40 -80V-176', colour, 9)
      for (const y of [-164, -136, -108]) pen.rect(-42, y, 84, 11, lighten(colour, 0.16), { rx: 5 })
      // The seat covers the tops of the front legs, which start at -80.
      pen.rect(-54, -86, 108, 15, lighten(colour, 0.25), { rx: 6 })
    },
  ],
  [
    /mirror|tailor/,
    '#c79a54',
    (pen, colour) => {
      pen.rect(-56, -184, 112, 184, colour, { rx: 54 })
      pen.rect(-46, -174, 92, 166, pen.linear(['#e9f3f5', '#b7ccd6'], 1, 1), { rx: 46 })
      pen.line('M-26 -120L10 -156M-26 -92L30 -148', '#ffffff', 6, { opacity: 0.6 })
    },
  ],
  [
    /\btable\b/,
    '#a8744a',
    (pen, colour) => {
      for (const x of [-84, 84]) pen.line(`M${x} -70L${x * 1.04} 0`, darken(colour, 0.2), 9)
      pen.rect(-100, -82, 200, 16, colour, { rx: 5 })
      // The pot stands on y -82, the top edge of the table; the two numbers must change together.
      drawPlant(pen, 0, -82, 0.6, '#f2b632')
    },
  ],
  [
    /clock/,
    '#c98f3a',
    (pen, colour) => {
      pen.circle(0, -90, 84, colour)
      pen.circle(0, -90, 70, '#fffaf0')
      // 0.5236 radians is 30 degrees. Index 0 is at the top and index 3 at the right; every third
      // mark is thicker.
      pen.times(12, index =>
        pen.line(
          `M${Math.sin(index * 0.5236) * 56} ${-90 - Math.cos(index * 0.5236) * 56}L${Math.sin(index * 0.5236) * 63} ${-90 - Math.cos(index * 0.5236) * 63}`,
          '#3a2a44',
          index % 3 ? 3 : 6,
        ),
      )
      pen.line('M0 -90V-132M0 -90L30 -72', '#3a2a44', 6)
      pen.circle(0, -90, 6, '#d9382f')
    },
  ],
  [
    /\bbooks?\b|letter writer|library/,
    '#3f6f9a',
    (pen, colour) => {
      const covers = [colour, '#e2574c', '#f2b632', '#3f8f76']
      covers.forEach((cover, index) => {
        // Each cover needs its own offset here: a fifth would get an undefined x, which the cast
        // hides.
        const [x, y] = [[-6, 6, -10, 2][index] as number, -30 - index * 30]
        pen.rect(x - 76, y, 152, 28, cover, { rx: 5 })
        pen.rect(x - 68, y + 5, 146, 18, '#fbf3e2')
        pen.rect(x - 76, y, 20, 28, cover, { rx: 5 })
      })
      // The cup stands at -120, the top of the fourth book (-30 - 3 * 30).
      pen.place({ y: -120, scale: 0.42 }, () => {
        pen.path('M-54 -92C-52 -30 -34 0 -22 0H22C34 0 52 -30 54 -92Z', '#fffaf0')
        pen.ellipse(0, -92, 54, 14, '#b3643a')
        pen.line('M44 -74C86 -80 82 -22 38 -28', '#fffaf0', 10)
      })
    },
  ],
]
