import type { Pen } from '../kit/Pen'

/** A black button of glass, as large as 1, that sinks into the wool a little. */
export function sewBead(pen: Pen) {
  pen.withoutLight(() => {
    pen.circle(
      0.06,
      0.16,
      1.16,
      pen.radial([
        ['#1a0f1c', 0.5],
        ['#1a0f1c', 0.42],
        ['#1a0f1c', 0],
      ]),
    )
    pen.circle(0, 0, 0.94, pen.radial(['#4b3f5c', '#1c1524', '#0d0911'], 0.36, 0.3, 0.8))
    pen.ellipse(-0.32, -0.38, 0.25, 0.19, '#ffffff', { transform: 'rotate(-36 -0.32 -0.38)' })
    pen.circle(0.36, 0.42, 0.1, '#ffffff', { opacity: 0.55 })
  })
}
