import { drawDoll } from '../people/dolls'
import { drawBackdrop, drawRoom } from '../places/rooms'
import { drawSofa } from '../things/furniture'
import { findPeople, type GuestScene, showGuest } from './showGuest'

/** A toy with somebody's hair, skin, glasses and clothes. Animals and things sit on the shelf as they are. */
export function makeToy(scene: GuestScene) {
  const [person] = findPeople(scene)
  if (person) return drawDoll(scene, { ...person, head: undefined })
  const { pen, width, height } = scene
  showGuest(
    scene,
    () => {
      drawBackdrop(scene)
      pen.rect(0, height * 0.8, width, height * 0.09, pen.linear(['#d9a269', '#b5793f']))
      pen.rect(0, height * 0.89, width, height, '#8a5a3a')
      pen.shadow(width / 2, height * 0.82, 110, 0.5)
    },
    { ground: 0.82 },
  )
}

/** Everybody's animal on one green sofa. */
export function shareSofa(scene: GuestScene) {
  const { pen, width, height, guests } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  drawSofa(pen, width / 2, height * 0.98, width * 0.92, '#3f8f6a')
  pen.startFigure()
  const shown = guests.filter(({ figure }) => figure).slice(0, 2)
  shown.forEach(({ figure }, index) => {
    if (!figure) return
    const { sheet } = figure
    const scale = Math.min((height * 0.62) / sheet.height, (width * 0.44) / sheet.width)
    const x = width * (shown.length > 1 ? [0.3, 0.7][index] : 0.5)
    const floor = height * 0.86
    pen.shadow(x, floor, (sheet.width * scale) / 2, 0.5)
    pen.picture(sheet, {
      x: x - (sheet.width * scale) / 2,
      y: floor - sheet.height * scale,
      width: sheet.width * scale,
      height: sheet.height * scale,
    })
  })
}
