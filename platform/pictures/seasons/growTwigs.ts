import { type Colour, darken } from '../kit/colours'
import { Pen } from '../kit/Pen'
import type { Season } from './colourSeason'

type Green = Exclude<Season, 'winter'>

const UNIT = 720
const BARK = '#4a3a34'

const LEAVES: Record<Green, Colour[]> = {
  spring: ['#a9c862', '#bcd873'],
  summer: ['#4f8a34', '#62a03c', '#3d7230', '#7cb548'],
  autumn: ['#d2752a', '#b8452a', '#e0a13a', '#9c3a26', '#c98a34'],
}

/** A twig that reaches into the picture from its upper corner: no place is without its season. */
export function growTwigs(season: Green, width: number, height: number, side: number): Buffer {
  const across = (UNIT * width) / height
  const pen = new Pen(31, across, UNIT)
  const leaf = (x: number, y: number, size: number) => {
    const colour = pen.pick(LEAVES[season])
    pen.place({ x, y, turn: pen.between(20, 160), scale: size }, () => {
      pen.path('M0 0C8 -11 24 -11 36 0C24 10 8 10 0 0Z', colour)
      pen.path('M0 0C8 10 24 10 36 0Z', darken(colour, 0.14))
      pen.line('M-4 0H32', darken(colour, 0.25), 0.9)
    })
  }
  const blossom = (x: number, y: number, size: number) =>
    pen.place({ x, y, turn: pen.between(0, 72), scale: size, scaleY: size * pen.between(0.7, 1) }, () => {
      const tone = pen.pick(['#fbe3ea', '#f7d0dc', '#fdf0f2'])
      for (let petal = 0; petal < 5; petal++)
        pen.ellipse(0, -8, 5.6, 7.6, petal % 2 ? tone : darken(tone, 0.05), {
          transform: `rotate(${petal * 72})`,
        })
      pen.circle(0, 0, 3.2, '#d98a9c')
      for (let dot = 0; dot < 5; dot++)
        pen.circle(Math.sin(dot * 1.26) * 4.5, Math.cos(dot * 1.26) * 4.5, 0.9, '#e8b04a')
    })
  const dress = (x: number, y: number) => {
    if (season === 'spring') {
      pen.times(3, () => blossom(x + pen.between(-11, 11), y + pen.between(-11, 11), pen.between(0.7, 1.05)))
      if (pen.random() < 0.4) leaf(x, y, pen.between(0.3, 0.5))
    } else {
      const many = season === 'summer' ? 3 : 2
      pen.times(many, () => leaf(x + pen.between(-6, 6), y + pen.between(-5, 5), pen.between(0.7, 1.15)))
    }
  }
  const grow = (x: number, y: number, angle: number, length: number, thick: number) => {
    const joints = Math.max(2, Math.round(length / 26))
    let [atX, atY, way] = [x, y, angle]
    const dressed: [number, number][] = []
    for (let joint = 0; joint < joints; joint++) {
      way += pen.between(-0.16, 0.2)
      const [toX, toY] = [atX - Math.cos(way) * 26, atY + Math.sin(way) * 26]
      const wide = thick * (1 - (joint / joints) * 0.65)
      pen.line(`M${atX} ${atY}L${toX} ${toY}`, BARK, wide)
      ;[atX, atY] = [toX, toY]
      dressed.push([atX, atY])
      if (thick > 2.4 && joint && joint < joints - 1)
        grow(atX, atY, way + (joint % 2 ? 0.75 : -0.6), length * pen.between(0.3, 0.48), wide * 0.5)
    }
    for (const [spotX, spotY] of dressed) dress(spotX, spotY)
  }
  pen.blur(0.9, () =>
    pen.place({ x: side < 0 ? 0 : across, scale: side < 0 ? -1 : 1, scaleY: 1 }, () => {
      grow(14, 34, 0.16, 270, 7)
      grow(14, -6, 0.5, 150, 4.5)
    }),
  )
  return pen.svg('all', width, height)
}
