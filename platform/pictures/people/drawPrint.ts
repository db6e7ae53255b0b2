import { darken } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Person } from './describePerson'
import { drawPattern } from './outfits'

type Printed = Pick<Person, 'cloth'> & { pattern?: Person['pattern'] }

/** Cloth for a whole garment. Sleeves are cut apart: what is printed on them runs along the arms. */
export function drawPrint(pen: Pen, wear: Printed) {
  cutPrint(pen, wear)
  for (const side of [-1, 1]) {
    const seam = `M${side * 168} -60C${side * 204} 40 ${side * 186} 150 ${side * 196} 230C${side * 206} 420 ${side * 214} 600 ${side * 214} 1300`
    pen.place({ clip: `${seam}H${side * 900}V-60Z` }, () => {
      pen.place({ x: side * 60, turn: side * -17 }, () => cutPrint(pen, wear))
      for (const width of [44, 26, 12]) pen.line(seam, '#05070f', width, { opacity: 0.1 })
    })
    pen.line(seam, darken(wear.cloth, 0.45), 1.6, { opacity: 0.7 })
  }
}

/** A flat piece of it. */
export function cutPrint(pen: Pen, { cloth, pattern }: Printed) {
  pen.rect(-700, -300, 1400, 1500, cloth)
  if (pattern) pen.place({ x: -420, y: -100 }, () => drawPattern(pen, { cloth, pattern }, 0, 1000, 840))
}
