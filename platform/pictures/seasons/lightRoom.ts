import sharp from 'sharp'
import type { Photo } from '../../sight/Seen'
import { type Colour, darken } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { clamp, type Raster } from '../kit/Raster'
import type { Season } from './readSeason'

/** The light in all of a room, and what falls through its window, as red, green and blue. */
type RoomLight = { room: number[]; sun: number[]; twigs?: Colour }

const LIGHTS: Record<Season, RoomLight> = {
  spring: { room: [0.86, 0.9, 0.93], sun: [0.5, 0.45, 0.32], twigs: '#3a3a3a' },
  summer: { room: [0.9, 0.9, 0.86], sun: [0.62, 0.52, 0.3], twigs: '#2a2a2a' },
  autumn: { room: [0.8, 0.68, 0.55], sun: [0.86, 0.56, 0.24], twigs: '#2a2a2a' },
  // A lamp is on.
  winter: { room: [0.58, 0.68, 0.88], sun: [0.92, 0.6, 0.24] },
}
const UNIT = 600
/** How much of the sun reaches people, wherever they are. */
const EVEN = 0.3

/** No weather gets into a room: its season is in the light, with the shadows of the window and of what grows before it. */
export async function lightRoom({ raster, seen }: Photo, season: Season): Promise<Raster> {
  const { data, width, height } = raster
  const { room, sun, twigs } = LIGHTS[season]
  const pen = new Pen(17, (UNIT * width) / height, UNIT)
  pen.cover('#000000')
  if (twigs) drawWindowLight(pen, season === 'autumn' ? 0.34 : 0.2, twigs)
  else drawLamp(pen)
  const fallen = await sharp(pen.svg('all', width, height))
    .extractChannel(0)
    .raw()
    .toBuffer()
  const result = new Uint8Array(data.length)
  for (let pixel = 0; pixel < fallen.length; pixel++) {
    // No bar of a window crosses a face.
    const share = (fallen[pixel] / 255) * (1 - seen.figure[pixel]) + EVEN * seen.figure[pixel]
    for (const channel of [0, 1, 2]) {
      const at = pixel * 3 + channel
      result[at] = clamp(data[at] * (room[channel] + sun[channel] * share))
    }
  }
  return { data: result, width, height }
}

/** Six panes, the lower the sun the longer, and soft leaves that move before them. */
function drawWindowLight(pen: Pen, slant: number, twigs: Colour) {
  const { width, height } = pen
  const [pane, tall, left, top] = [width * 0.15, height * 0.3, width * 0.26, height * 0.06]
  pen.blur(7, () => {
    for (let column = 0; column < 3; column++)
      for (let row = 0; row < 2; row++) {
        const [x, y] = [
          left + column * (pane + 13) + row * tall * slant,
          top + row * (tall + 13) + column * 16,
        ]
        pen.path(
          `M${x} ${y}L${x + pane} ${y + 14}L${x + pane + tall * slant} ${y + tall + 14}L${x + tall * slant} ${y + tall}Z`,
          '#ffffff',
        )
      }
  })
  pen.blur(6, () => {
    for (let twig = 0; twig < 3; twig++) {
      let [x, y, way] = [left + width * (0.5 - twig * 0.13), top - 20, 1.9 + twig * 0.22]
      for (let joint = 0; joint < 9; joint++) {
        const [toX, toY] = [x + Math.cos(way) * 34, y + Math.sin(way) * 34]
        pen.line(`M${x} ${y}L${toX} ${toY}`, darken(twigs, 0.3), 6 - joint * 0.5)
        for (const side of [-1, 1])
          pen.ellipse(toX + side * 13, toY + pen.between(-8, 8), 15, 7, twigs, {
            transform: `rotate(${side * 35 + pen.between(-20, 20)} ${toX + side * 13} ${toY})`,
          })
        ;[x, y, way] = [toX, toY, way + pen.between(-0.2, 0.24)]
      }
    }
  })
}

function drawLamp(pen: Pen) {
  const { width, height } = pen
  pen.glow(width * 0.76, height * 0.3, height * 0.95, '#ffffff', 0.9)
  pen.glow(width * 0.76, height * 0.3, height * 0.4, '#ffffff', 0.4)
}
