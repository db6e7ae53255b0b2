/*
 * Draws a box with a window in it, as large as the scene allows, and writes the quoted words of
 * the prompt on it. Inside the first `place` everything is in box units, with (0, 0) at the top
 * left of the front. The layers go from back to front: the caller's drawing comes over the rays
 * and the floor of the window, but under the gear and the film.
 */
import { type Colour, darken, lighten } from '../kit/colours'
import type { Sheet } from '../kit/Pen'
import type { Draw, Scene } from '../kit/Scene'
import { breakLines, measureText, writeText } from '../letters/writeText'

/** The front of a box in units, its window, and the height on which things stand in it. */
const BOX = { width: 240, height: 350 }
const WINDOW = { x: 16, y: 68, width: 208, height: 218, round: 14 }

/**
 * The first match wins: "Night plants" gets the night colours. The pattern that fits nearly
 * everything has to stay last.
 */
const COLOURS: [RegExp, Colour, Colour][] = [
  [/night/i, '#3d3a9c', '#8f8cf0'],
  [/plant/i, '#1f8f68', '#9fe0b4'],
  [/./, '#e8574a', '#ffc27a'],
]

/** Somebody is still in the packaging: series and lid say what the prompt does. `drawInside` has the window to itself. */
export function drawPackage(scene: Scene, gear: Sheet[], drawInside: Draw) {
  const { pen, width, height, text } = scene
  // The first quoted text is the series, the second the lid, and further ones are ignored. With a
  // single quote there is no lid.
  const [series = 'Series 1', lid = ''] = Array.from(text.matchAll(/"([^"]+)"/g), ([, quote]) => quote)
  const [, colour, light] = COLOURS.find(([words]) => words.test(series)) ?? COLOURS[2]
  const scale = Math.min((width * 0.86) / BOX.width, (height * 0.87) / BOX.height)
  const ground = height * 0.95
  pen.shadow(width / 2, ground, (BOX.width / 2 + 24) * scale, 0.6)
  pen.place({ x: width / 2 - (BOX.width / 2 + 4) * scale, y: ground - BOX.height * scale, scale }, () => {
    pen.path(`M0 0L10 -10H${BOX.width + 10}L${BOX.width} 0Z`, lighten(colour, 0.3))
    pen.path(
      `M${BOX.width} 0L${BOX.width + 10} -10V${BOX.height - 8}L${BOX.width} ${BOX.height}Z`,
      darken(colour, 0.4),
    )
    pen.rect(0, 0, BOX.width, BOX.height, pen.linear([lighten(colour, 0.08), colour, darken(colour, 0.18)]))
    const lines = breakLines(series, 'fredoka-one', 9)
    const longest = Math.max(...lines.map(line => measureText(line, 'fredoka-one')))
    // Three limits: 38 at most, 212 units for the longest line, 56 for all lines together. Two
    // lines get at most 28, with baselines near 33 and 60, so they stay above the window at 68.
    const size = Math.min(38, (BOX.width - 28) / longest, 56 / lines.length)
    for (const [index, line] of lines.entries())
      writeText(pen, line, '#fffaf0', {
        x: BOX.width / 2,
        y: 36 + size * (0.36 + (index - (lines.length - 1) / 2) * 0.96),
        size,
        typeface: 'fredoka-one',
        stroke: darken(colour, 0.45),
        strokeWidth: size * 0.16,
      })
    const { x, y, round } = WINDOW
    const [wide, tall] = [WINDOW.width, WINDOW.height]
    const frame = `M${x + round} ${y}h${wide - round * 2}q${round} 0 ${round} ${round}v${tall - round * 2}q0 ${round} ${-round} ${round}h${-(wide - round * 2)}q${-round} 0 ${-round} ${-round}v${-(tall - round * 2)}q0 ${-round} ${round} ${-round}Z`
    // The contents of the window cover the inner half of this stroke, so it has to come before
    // them.
    pen.line(frame, lighten(colour, 0.55), 5)
    pen.place({ clip: frame }, () => {
      pen.rect(x, y, wide, tall, pen.radial([lighten(light, 0.6), light, darken(light, 0.2)], 0.5, 0.4, 0.75))
      pen.times(14, index => {
        // Each ray fills half of its fourteenth of the circle, and the other half stays free. A
        // radius of 240 reaches past the farthest corner; the clip cuts off the rest.
        const [from, to] = [index, index + 0.5].map(part => (part / 14) * Math.PI * 2)
        const at = (angle: number) =>
          `${x + wide / 2 + Math.sin(angle) * 240} ${y + tall * 0.45 - Math.cos(angle) * 240}`
        pen.path(`M${x + wide / 2} ${y + tall * 0.45}L${at(from)}L${at(to)}Z`, '#ffffff', { opacity: 0.16 })
      })
      pen.rect(x, y + tall - 24, wide, 24, pen.linear([lighten(colour, 0.3), colour]))
      pen.place({ x, y }, () => drawInside({ ...scene, width: wide, height: tall }))
      for (const [index, sheet] of gear.entries()) {
        const side = 72
        // Even pieces stand on the right, odd ones on the left, and each further pair is 58
        // higher. The third piece is at (149, 152), above the first at (149, 210).
        const left = index % 2 ? x + 3 : x + wide - side - 3
        const top = y + tall - side - 4 - Math.floor(index / 2) * 58
        pen.shadow(left + side / 2, top + side - 6, 26, 0.5)
        pen.picture(sheet, { x: left, y: top, width: side, height: side })
      }
      // Light runs over the clear film.
      for (const [from, thick, opacity] of [
        [30, 34, 0.2],
        [78, 10, 0.16],
        [214, 22, 0.12],
      ])
        pen.path(`M${x + from} ${y}h${thick}L${x + from + thick - 120} ${y + tall}h${-thick}Z`, '#ffffff', {
          opacity,
        })
    })
    if (!lid) return
    const long = measureText(lid, 'staatliches')
    const letters = Math.min(27, (BOX.width - 60) / long)
    const half = (long * letters) / 2 + 14
    pen.place({ x: BOX.width / 2, y: 318, turn: -2 }, () => {
      pen.rect(-half, -18, half * 2, 36, '#ffd84a', { rx: 8 })
      writeText(pen, lid, darken(colour, 0.55), {
        x: 0,
        y: letters * 0.36,
        size: letters,
        typeface: 'staatliches',
      })
    })
  })
}
