import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen, Sheet } from '../kit/Pen'

/** A square in which a figurine stands: its side, and how high the chin is. */
export const FIGURINE = { side: 300, chin: 92 }

type Clad = {
  cloth: Colour
  skin: Colour
  trousers: Colour
  /** Their own, if a photo shows it. */
  shirt?: Sheet
  /** Animals have paws, and a tail. */
  isPet?: boolean
}

const TORSO =
  'M-29 -101C-14 -108 14 -108 29 -101C40 -84 39 -58 34 -42C16 -35 -16 -35 -34 -42C-39 -58 -40 -84 -29 -101Z'

/** The small smooth body of a figure with a large head; it stands at (0, 0). */
export function drawFigurine(pen: Pen, { cloth, skin, trousers, shirt, isPet }: Clad) {
  const round = (colour: Colour) => pen.linear([lighten(colour, 0.22), colour, darken(colour, 0.24)], 1, 0.4)
  if (isPet) pen.line('M26 -34C64 -28 74 -56 62 -78', darken(cloth, 0.1), 13)
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 2} -52H${side * 33}L${side * 30} -8H${side * 5}Z`,
      round(side < 0 ? trousers : darken(trousers, 0.08)),
    )
    const shoe = `M${side * 3} -2C${side * 2} -18 ${side * 12} -20 ${side * 20} -19C${side * 36} -18 ${side * 42} -8 ${side * 38} -2Z`
    pen.path(shoe, round(isPet ? skin : '#f4efe6'))
    if (!isPet) pen.path(`M${side * 3} -4H${side * 39}L${side * 38} 0H${side * 3}Z`, '#d9493f')
  }
  for (const side of [-1, 1]) {
    pen.circle(side * 50, -53, 10, round(skin))
    const drawArm = () =>
      pen.line(
        `M${side * 30} -90Q${side * 46} -82 ${side * 49} -62`,
        darken(cloth, side < 0 ? 0.04 : 0.16),
        19,
      )
    drawArm()
    // Sleeves are of the same cloth.
    if (shirt)
      pen.inside(
        () => {
          // A line alone is as wide as its path there.
          pen.rect(side * 42 - 32, -112, 64, 72, '#ffffff', { opacity: 0 })
          drawArm()
        },
        () => {
          pen.picture(shirt, { x: side * 42 - 30, y: -112, width: 60, height: 71 })
          pen.line(`M${side * 40} -94Q${side * 58} -84 ${side * 60} -56`, '#1a1030', 7, { opacity: 0.22 })
        },
      )
  }
  pen.path(TORSO, round(cloth))
  if (shirt) pen.place({ clip: TORSO }, () => pen.picture(shirt, { x: -41, y: -110, width: 82, height: 97 }))
  else if (isPet) pen.ellipse(0, -64, 19, 25, lighten(cloth, 0.4))
  // Light runs down one side of everything that is smooth, and under the head it is dark.
  pen.withoutLight(() =>
    pen.blur(2.4, () => {
      pen.place({ clip: TORSO }, () => pen.ellipse(0, -104, 44, 15, '#1a1030', { opacity: 0.34 }))
      pen.line('M-27 -88C-32 -74 -31 -60 -28 -50', '#ffffff', 5, { opacity: 0.42 })
      for (const x of [-27, 12]) pen.line(`M${x} -34V-24`, '#ffffff', 4, { opacity: 0.26 })
    }),
  )
}
