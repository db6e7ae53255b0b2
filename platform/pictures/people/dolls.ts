import { darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawBackdrop } from '../places/rooms'
import { findThings } from '../things/findThings'
import { describePerson, type Person } from './describePerson'
import { drawHead } from './faces'
import { drawPattern } from './outfits'

const HEAD = 0.86

/** A person as a toy that sits on the edge of a shelf, on a shelf of wood or beside its box. */
export function drawDoll(scene: Scene, person = describePerson(scene.words.split('; ')[0] ?? '', '')) {
  const { pen, width, height, words } = scene
  const isBoxed = /vinyl/.test(words)
  drawBackdrop(scene)
  const shelf = height * 0.8
  const scale = Math.min(height / 330, width / 235)
  pen.startFigure()
  pen.rect(0, shelf, width, height * 0.09, pen.linear(['#d9a269', '#b5793f']))
  pen.rect(
    0,
    shelf + height * 0.09,
    width,
    height,
    pen.linear([
      ['#3a2233', 0.5],
      ['#3a2233', 0.12],
    ]),
  )
  pen.line(
    `M0 ${shelf + height * 0.045}q${width * 0.25} 5 ${width * 0.5} 0t${width * 0.5} 0`,
    '#a8693a',
    1.5,
    { opacity: 0.6 },
  )
  if (isBoxed) drawBox(pen, width * 0.76, shelf, scale)
  const x = width * (isBoxed ? 0.4 : 0.5)
  pen.shadow(x, shelf + 3, 96 * scale, 0.5)
  pen.place({ x, y: shelf, scale }, () => drawSittingDoll(pen, person, !isBoxed))
  const things = findThings(words.split('accessories:')[1] ?? '')
  if (isBoxed) pen.place({ x: width * 0.14, y: shelf + 4, scale: scale * 0.42 }, () => things[0]?.draw(pen))
}

function drawSittingDoll(pen: Pen, person: Person, hasButtonEyes: boolean) {
  const { cloth, skin } = person
  for (const side of [-1, 1]) {
    pen.path(
      `M${side * 8} -20C${side * 34} -22 ${side * 44} -6 ${side * 40} 24C${side * 38} 36 ${side * 16} 36 ${side * 14} 24Z`,
      darken(cloth, 0.32),
    )
    pen.ellipse(side * 28, 34, 19, 13, '#fbf0dc')
    pen.ellipse(side * 50, -50, 15, 30, darken(cloth, 0.08), {
      transform: `rotate(${side * -26} ${side * 50} -50)`,
    })
    pen.circle(side * 60, -26, 11, skin)
  }
  const body = 'M0 -92C36 -92 50 -50 50 -14C46 2 -46 2 -50 -14C-50 -50 -36 -92 0 -92Z'
  pen.path(body, cloth)
  pen.place({ clip: body }, () =>
    pen.place({ x: -60, y: -130, scale: 0.4 }, () => drawPattern(pen, person, 0, 360)),
  )
  for (const y of [-54, -32]) pen.circle(0, y, 5, lighten(cloth, 0.65))
  pen.place({ x: -150 * HEAD, y: -84 - 232 * HEAD + 10, scale: HEAD }, () => {
    drawHead(pen, { ...person, age: 'child', turn: 0, freckles: false })
    if (hasButtonEyes) drawButtonEyes(pen, skin)
  })
}

function drawButtonEyes(pen: Pen, skin: string) {
  for (const x of [130, 170]) {
    pen.ellipse(x, 171, 15, 13, skin)
    pen.circle(x, 171, 10.5, '#241a2e')
    pen.circle(x, 171, 7.5, '#3b2d49')
    for (const hole of [-2.6, 2.6]) pen.circle(x + hole, 171, 1.4, '#fff3dc')
    pen.circle(x - 4, 166, 2.4, '#ffffff')
  }
}

function drawBox(pen: Pen, x: number, ground: number, scale: number) {
  const colour = pen.pick(['#5b3fd6', '#e8674f', '#2f8f8a', '#f2b632'])
  pen.place({ x, y: ground, scale }, () => {
    pen.path('M-52 -196L-38 -214H66L52 -196Z', lighten(colour, 0.25))
    pen.path('M52 -196L66 -214V-14L52 0Z', darken(colour, 0.3))
    pen.rect(-52, -196, 104, 196, colour)
    pen.rect(-40, -182, 80, 116, '#fff1cf', { rx: 8 })
    pen.circle(0, -126, 32, lighten(colour, 0.4))
    pen.times(3, index =>
      pen.circle((index - 1) * 24, -34, 8, index === 1 ? '#fff1cf' : lighten(colour, 0.4)),
    )
  })
}
