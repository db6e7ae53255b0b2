import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'

/** The front of a house along a street: where it is near and far, and what lies there, in pixels. */
type Front = {
  near: number
  far: number
  heightAt: (share: number, up: number) => number
  acrossAt: (share: number) => number
}

const BEAM = '#2c1828'
// From place to place along the front and upwards, in parts of its width and height.
const WALL = '0 0.62 0.5 0.86 1 0.62 1 -0.42 0 -0.42'
const ROOF = '-0.04 0.59 0.5 0.86 1.04 0.59'
const BEAMS = [
  '0 0.36 1 0.36',
  '0 0.1 1 0.1',
  '0.02 0.62 0.02 -0.4',
  '0.5 0.62 0.5 -0.4',
  '0.98 0.62 0.98 -0.4',
  '0.04 0.36 0.46 0.62',
  '0.96 0.36 0.54 0.62',
]
const FLOORS = [
  [0.56, 0.42],
  [0.3, 0.15],
  [0.03, -0.28],
]
const WINDOW = 0.2

/** Plaster between dark beams, under a steep gable. */
export function drawOldHouse(pen: Pen, wall: Colour, { near, far, heightAt, acrossAt }: Front) {
  const line = (places: string) =>
    `M${places.replace(/(\S+) (\S+)/g, (_, along, up) => {
      const share = near + (far - near) * Number(along)
      return `${acrossAt(share)} ${heightAt(share, Number(up))}`
    })}`
  pen.path(`${line(WALL)}Z`, wall)
  for (const beam of BEAMS) pen.line(line(beam), BEAM, near * 4)
  pen.line(line(ROOF), '#4a2230', near * 12)
  for (const [up, down] of FLOORS) {
    for (const left of [0.14, 0.64]) {
      const right = left + WINDOW
      const colour = pen.random() < 0.55 ? '#ffd07a' : '#40305c'
      pen.path(`${line(`${left} ${up} ${right} ${up} ${right} ${down} ${left} ${down}`)}Z`, colour)
    }
  }
}
