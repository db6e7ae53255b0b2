import { mix } from '../kit/colours'
import type { Scene } from '../kit/Scene'

/** A pitch with more dust than grass, behind it the trees and houses of a neighbourhood; all of it far out of focus. */
export function drawPitch({ pen, width, height }: Scene) {
  const line = height * 0.6
  pen.blur(height * 0.007, () =>
    pen.withoutLight(() => {
      pen.rect(-20, -20, width + 40, height + 40, pen.linear(['#9fb6bf', '#cfd3c4', '#e8dcb8']))
      for (let x = -20; x < width; x += pen.between(26, 48)) {
        const tall = height * pen.between(0.16, 0.32)
        const wall = mix(pen.pick(['#d9b48a', '#c98f6a', '#e3d0ab', '#a88f7a']), '#cfd3c4', 0.3)
        pen.rect(x, line - tall, pen.between(30, 50), tall + 10, wall)
        pen.rect(x + 8, line - tall * 0.7, 7, 9, '#6f6a5c')
        pen.rect(x + 22, line - tall * 0.7, 7, 9, '#6f6a5c')
      }
      pen.times(15, () => {
        const size = height * pen.between(0.07, 0.15)
        const tree = pen.pick(['#5f7350', '#728257', '#4c6148', '#8a8f5c'])
        pen.ellipse(pen.between(-10, width + 10), line - size * pen.between(0.5, 1.5), size, size * 1.1, tree)
      })
      pen.rect(-20, line, width + 40, height, pen.linear(['#a39a5f', '#b79a66', '#a37f52']))
      pen.times(26, () =>
        pen.ellipse(
          pen.between(0, width),
          pen.between(line, height),
          pen.between(10, 46),
          pen.between(2, 7),
          pen.pick(['#7f8a4c', '#c9ab78', '#8f8f52']),
          { opacity: 0.7 },
        ),
      )
    }),
  )
  pen.blur(height * 0.006, () => {
    const [left, right, top, foot] = [width * 0.13, width * 0.87, height * 0.16, height * 0.66]
    const net: string[] = []
    for (let x = left; x < right; x += 9) net.push(`M${x} ${top}V${foot}`)
    for (let y = top; y < foot; y += 9) net.push(`M${left} ${y}H${right}`)
    pen.line(net.join(''), '#f7f2e2', 0.7, { opacity: 0.4 })
    pen.line(`M${left} ${foot}V${top}H${right}V${foot}`, '#f7f2e2', 4.4)
  })
}
