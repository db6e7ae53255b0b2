import { type Colour, darken, lighten } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import { drawDoll, drawShelf } from '../people/dolls'
import { drawRoom } from '../places/rooms'
import { drawSofa } from '../things/furniture'
import { findPeople, type GuestScene, showGuest } from './showGuest'

/** A toy with somebody's hair, skin, glasses and clothes. Animals and things sit on the shelf as they are. */
export function makeToy(scene: GuestScene) {
  const people = findPeople(scene, { head: undefined })
  if (people.length) return drawDoll(scene, people)
  const { pen, width, height } = scene
  showGuest(
    scene,
    () => {
      drawShelf(scene, height * 0.84, '#8a6a4a')
      pen.shadow(width / 2, height * 0.87, 110, 0.5)
    },
    { ground: 0.88 },
  )
}

/** Everybody's animal on one green sofa. */
export function shareSofa(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  pen.startFigure()
  drawSofa(pen, width / 2, height * 0.98, width * 0.92, '#3f8f6a')
  const shown = guests.filter(({ figure }) => figure).slice(0, 2)
  shown.forEach(({ figure }, index) => {
    if (!figure) return
    const { sheet, ends } = figure
    const scale = Math.min((height * 0.62) / sheet.height, (width * 0.44) / sheet.width)
    const x = width * (shown.length > 1 ? [0.3, 0.7][index] : 0.5)
    const floor = height * 0.86
    const [across, down] = [sheet.width * scale, sheet.height * scale]
    pen.shadow(x, floor, across / 2, 0.5)
    pen.picture(sheet, { x: x - across / 2, y: floor - down, width: across, height: down })
    if (ends.bottom) drawBlanket(pen, { x, y: floor, width: across * 1.1 }, ['#e9a23b', '#d9604a'][index])
  })
}

/** Whoever is cut off below is tucked in. */
function drawBlanket(pen: Pen, { x, y, width }: { x: number; y: number; width: number }, colour: Colour) {
  const [half, tall] = [width / 2, width * 0.26]
  const d = `M${x - half} ${y + 4}C${x - half * 1.04} ${y - tall} ${x - half * 0.5} ${y - tall * 1.1} ${x} ${y - tall * 0.86}C${x + half * 0.5} ${y - tall * 1.16} ${x + half * 1.04} ${y - tall} ${x + half} ${y + 4}Q${x} ${y + 14} ${x - half} ${y + 4}Z`
  pen.path(d, colour)
  pen.place({ clip: d }, () => {
    for (let line = -1; line < 1.1; line += 0.2) {
      pen.line(`M${x + line * half} ${y - tall * 1.3}l${tall * 0.5} ${tall * 1.6}`, lighten(colour, 0.4), 3, {
        opacity: 0.7,
      })
      pen.line(`M${x - half} ${y - tall * (0.6 + line)}q${half} 8 ${width} 0`, darken(colour, 0.2), 2, {
        opacity: 0.5,
      })
    }
  })
}
