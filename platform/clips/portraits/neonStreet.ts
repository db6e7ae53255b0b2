import sharp from 'sharp'
import { type Colour, lighten } from '../../pictures/kit/colours'
import { Pen } from '../../pictures/kit/Pen'
import { flow, sway } from '../motion'

const SIZE = { width: 300, height: 400 }
/** The far end of the street on that sheet, and how large a metre is there at a distance of one. */
const END = { x: 150, y: 196, metre: 165 }
/** In metres: how far one sees, how near lights come before they are passed, and how high the camera is. */
const [FAR, NEAR, EYE] = [17, 1.15, 1.5]
const LIGHTS = 58
const COLOURS: Colour[] = ['#ff3f9a', '#2fc6ff', '#ffb84a', '#ff3f9a', '#8f6bff', '#ffd98a', '#3fe0c0']

/** A wet street at night, out of focus, whose signs and lamps come closer and pass by on both sides. */
export function drawNeonStreet(time: number): Promise<Buffer> {
  const { width, height } = SIZE
  const pen = new Pen(31, width, height)
  const sky = pen.linear(['#0b0722', '#1c0f45', '#7a2a78', '#2a1246', '#0d0820'])
  pen.cover(sky)
  pen.glow(END.x, END.y, 130, '#ff9a6a', 0.7)
  for (const side of [-1, 1]) {
    const [near, far] = [END.x + side * 190, END.x + side * 17]
    const wall = pen.linear([side < 0 ? '#12082c' : '#4a1c5c', side < 0 ? '#4a1c5c' : '#12082c'], 1, 0)
    pen.path(`M${near} -60L${far} ${END.y - 34}V${END.y + 14}L${near} ${height * 0.9}Z`, wall, {
      opacity: 0.8,
    })
  }
  const lights = Array.from({ length: LIGHTS }, (_, index) => ({
    away: FAR - flow(index / LIGHTS, time, 1) * (FAR - NEAR),
    side: index % 2 ? 1 : -1,
    aside: pen.between(1.7, 3.6),
    up: pen.between(-0.7, 4.2),
    size: pen.between(0.1, 0.22),
    colour: pen.pick(COLOURS),
    isSign: pen.random() < 0.42,
    phase: pen.random(),
  }))
  for (const { away, side, aside, up, size, colour, isSign, phase } of lights.toSorted(
    (a, b) => b.away - a.away,
  )) {
    const metre = END.metre / away
    const [x, y, floor] = [END.x + side * aside * metre, END.y - up * metre, END.y + EYE * metre]
    const strength = Math.min(1, (FAR - away) / 4) * (0.82 + 0.18 * sway(time, 3, phase))
    // Wet asphalt draws lights out towards whoever looks at them.
    pen.place({ x, y: floor + up * metre * 0.45, scale: 1, scaleY: 3.2 }, () =>
      pen.glow(0, 0, size * metre * 2.4, colour, 0.6 * strength),
    )
    pen.glow(x, y, size * metre * 5, colour, 0.5 * strength)
    const [half, tall] = [size * metre, size * metre * (isSign ? 3.2 : 1)]
    const lamp = (part: number, shade: Colour, opacity: number) =>
      pen.rect(
        x - half * part,
        y - tall + half * (1 - part),
        half * part * 2,
        (tall - half * (1 - part)) * 2,
        shade,
        {
          rx: half * part * (isSign ? 0.4 : 1),
          opacity: opacity * strength,
        },
      )
    lamp(1, colour, 0.85)
    lamp(0.6, lighten(colour, 0.55), 0.8)
  }
  return sharp(pen.svg('all', width, height))
    .blur(1.7)
    .png({ compressionLevel: 1 })
    .toBuffer()
}
