/*
 * Composes pictures around the animals a prompt names: one animal in a place or as a portrait, or
 * two pets on a sofa. Painting goes from the background forwards, so water drawn last covers the
 * legs of whoever stands in it. The words choose the animal and its pose, while the wish can also
 * call for a portrait.
 */
import type { Colour } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { drawPlace } from '../places/drawPlace'
import { drawRadiator } from '../places/homes'
import { drawBackdrop, drawRoom } from '../places/rooms'
import { drawSofa } from '../things/furniture'
import {
  drawAnimalPortrait,
  drawAntlers,
  drawLying,
  drawSitting,
  findAnimal,
  findAnimals,
} from './drawAnimal'
import { drawStanding } from './standing'

export function drawAnimalScene(scene: Scene) {
  const { pen, width, height, words, wish } = scene
  const animal = findAnimal(words)
  // Without a known animal the scene is left untouched, not even a background.
  if (!animal) return
  const isGrand = /oil portrait of the animal|admiral|duchess|throne|armour|lace collar/.test(words)
  if (isGrand)
    drawBackdrop(
      scene,
      /storm/.test(words)
        ? ['#3f5a6f', '#8fa6b0']
        : pen.pick<[Colour, Colour]>([
            ['#3a4a3c', '#7f8f6a'],
            ['#5c2f33', '#b5785a'],
            ['#2f3a5a', '#8a93b0'],
          ]),
    )
  else drawPlace(scene, words)
  pen.startFigure()
  // Antlers need room.
  const scale = Math.min(width / 300, height / 300) * (animal.kind === 'deer' ? 0.8 : 1)
  if (isGrand || /portrait|under lanterns|window seat|same person|avatar/.test(wish)) {
    // A portrait is 300 units wide around x = 150. Its chest ends at 420, but only 404 units fit
    // above the lower edge, so the picture's border cuts it off without a gap.
    const size = Math.min(height / 400, width / 280) * 1.04
    pen.place({ x: width / 2 - 150 * size, y: height - 404 * size, scale: size }, () =>
      drawAnimalPortrait(pen, animal, wish),
    )
    return
  }
  const ground = height * (/radiator/.test(words) ? 0.74 : 0.92)
  const isLying = animal.isSleepy || /cushion|asleep|sleeping|upside/.test(words)
  // In profile the head is far to one side: it comes to the middle.
  const isProfile = /profile/.test(words)
  const place = {
    x: width / 2 - (isProfile ? 64 * scale : 0),
    y: ground,
    scale: scale * (isLying ? 1.25 : 1.22),
  }
  // The shadow and what the animal lies on go among the props; the pen returns to the figure
  // before the animal itself. Both use the same place, so they stay aligned.
  pen.startProps()
  pen.shadow(width / 2, ground, 100 * scale)
  if (isLying)
    pen.place(place, () => {
      if (/radiator/.test(words)) drawRadiator(pen)
      else pen.path('M-112 6C-124 -30 -80 -34 0 -32C80 -34 124 -30 112 6C90 16 -90 16 -112 6Z', '#e8a04a')
    })
  pen.startFigure()
  pen.place(place, () => {
    if (isLying) {
      // The cushion's top is at -32 in the middle, so lying at -22 lets the body sink 10 units
      // into it.
      pen.place({ y: /radiator/.test(words) ? -14 : -22 }, () => drawLying(pen, animal))
    } else if (isProfile || /on a beach/.test(words)) drawStanding(pen, animal)
    else drawSitting(pen, animal)
    if (animal.kind === 'deer') drawAntlers(pen, 0, -186, 0.62, /lantern/.test(words))
    if (/orange on|full of oranges|pool/.test(words)) pen.circle(0, -208, 17, '#f4902f')
  })
  if (/spring|pool|water/.test(words)) drawPool(scene, ground)
}

export function drawPool({ pen, width, height }: Scene, ground: number) {
  // With a height of 400 and the ground at 368, the surface is at 288, hiding the lowest 80. The
  // rectangle runs on past the lower edge.
  pen.rect(
    0,
    ground - height * 0.2,
    width,
    height,
    pen.linear([
      ['#a5dde0', 0.92],
      ['#3f8fa0', 0.98],
    ]),
  )
  pen.times(16, () =>
    pen.line(
      `M${pen.between(0, width)} ${pen.between(ground - height * 0.17, height)}q14 -5 28 0`,
      '#ffffff',
      1.8,
      { opacity: 0.6 },
    ),
  )
  pen.times(9, () => {
    const [x, y] = [pen.between(0, width), pen.between(ground - height * 0.16, height * 0.98)]
    pen.circle(x, y, 11, '#f4902f')
    pen.ellipse(x - 3, y - 4, 3, 2, '#ffd9a0')
  })
  // Dividing by 5 spreads six glows from edge to edge, both included.
  pen.times(6, index => pen.glow(width * (index / 5), ground - height * 0.24, height * 0.16, '#ffffff', 0.5))
}

export function drawTwoPets(scene: Scene) {
  const { pen, width, height, words } = scene
  drawRoom({ ...scene, wish: 'lot of plants' })
  pen.startFigure()
  drawSofa(pen, width / 2, height * 0.98, width * 0.92, '#3f8f6a')
  // Either place may stay empty when fewer animals are found; further ones are ignored.
  const [left, right] = findAnimals(words)
  const scale = (width / 400) * 0.82
  if (left) pen.place({ x: width * 0.33, y: height * 0.84, scale }, () => drawSitting(pen, left))
  if (right) pen.place({ x: width * 0.67, y: height * 0.84, scale }, () => drawSitting(pen, right))
}
