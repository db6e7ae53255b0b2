/*
 * Draws household things as fixed shapes on the given pen, from back to front, so that later
 * shapes cover earlier ones. The functions share no state and can be called in any order. Repeated
 * parts come from small tables or from arithmetic on an index, so a scatter looks the same on
 * every drawing.
 */
import { darken, lighten } from '../../../kit/colours'
import type { Pen } from '../../../kit/Pen'

export function drawLaptop(pen: Pen) {
  pen.rect(-420, 226, 840, 300, pen.linear(['#c08a58', '#a86f42', '#7d5030']))
  pen.path('M-104 232L-92 110Q-91 102 -82 102H82Q91 102 92 110L104 232Z', pen.linear(['#dfe5ec', '#aab4c2']))
  pen.circle(0, 166, 12, '#f6f9fc')
  pen.path('M-116 232H116L122 244H-122Z', '#8d97a6')
}

export function drawController(pen: Pen) {
  pen.path(
    'M-62 122C-40 112 40 112 62 122C84 130 96 196 80 204C64 210 50 176 34 172H-34C-50 176 -64 210 -80 204C-96 196 -84 130 -62 122Z',
    pen.linear(['#5a6a8c', '#2f3a58']),
  )
  pen.line('M-46 132V156M-58 144H-34', '#dfe6f2', 7)
  for (const [x, y, colour] of [
    [40, 134, '#f2c14b'],
    [54, 146, '#e2574c'],
    [26, 146, '#4fb08a'],
    [40, 158, '#5f9ae0'],
  ] as const)
    pen.circle(x, y, 5.4, colour)
}

export function drawBroom(pen: Pen) {
  pen.line('M96 -20L-96 470', '#9a6a42', 12)
  pen.path('M-78 424L-112 412L-176 540Q-120 566 -58 560Z', '#e0b04f')
  for (const x of [-150, -126, -102, -80]) pen.line(`M-92 430L${x} 546`, '#b07f2c', 3)
  // Drawn last, so that the binding covers the place where stick and bristles meet.
  pen.line('M-114 416L-76 428', '#b5303a', 14)
}

export function drawBags(pen: Pen) {
  for (const [x, colour] of [
    [-100, '#e2574c'],
    [100, '#3f9aa0'],
  ] as const) {
    // The ends of the handle reach down to 262, 4 below the rim, so the bag painted next hides
    // them.
    pen.line(`M${x - 16} 262Q${x} 214 ${x + 16} 262`, darken(colour, 0.3), 4)
    pen.path(`M${x - 42} 258H${x + 42}L${x + 48} 366H${x - 48}Z`, pen.linear([lighten(colour, 0.2), colour]))
    pen.circle(x, 312, 13, lighten(colour, 0.7))
  }
}

/** Grains, crumbs or fish: whoever is fed knows. */
export function drawCrumbs(pen: Pen) {
  // The remainder scatters the grains sideways while each falls 15 lower: index 3 gives 51 % 44 =
  // 7, so (157, 175) with radius 4.
  pen.times(13, index =>
    pen.circle(
      150 + ((index * 17) % 44),
      130 + index * 15,
      4 + (index % 3),
      index % 2 ? '#f0c871' : '#d99a4a',
    ),
  )
}

/** It is wet, and full of foam. */
export function drawPlate(pen: Pen) {
  pen.circle(-8, 144, 66, pen.radial(['#ffffff', '#dfe8f0']))
  pen.circle(-8, 144, 44, 'none', { stroke: '#8fb9d8', 'stroke-width': 4 })
  pen.rect(18, 108, 56, 34, '#f2c84b', { rx: 8 })
  pen.times(14, index => {
    // Foam without chance: index 4 gives 18 and 92, a bubble at (-56, 188) with radius 6.
    const place = [(index * 37) % 130, (index * 23) % 110] as const
    pen.circle(-74 + place[0], 96 + place[1], 6 + (index % 4) * 3, '#f4fbff', { opacity: 0.86 })
  })
}
