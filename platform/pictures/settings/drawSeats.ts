/*
 * Draws a sample group with an invented portrait in each given box, on a football pitch or before
 * a sunset city, as the words ask. The backdrop comes first, then the people, and last the boards
 * or the wall, which cover whatever of them reaches that low. A snow globe is drawn without the
 * boxes.
 */
import type { Colour } from '../kit/colours'
import type { Scene } from '../kit/Scene'
import { drawPortrait } from '../people/faces'
import { inventPeople } from '../people/groups'
import { drawGlobe } from '../people/peopleScenes'
import { drawPitch } from '../places/pitch'
import { drawBulbs, drawSunsetCity } from '../places/sunsetRoof'
import { drawBandWall } from './drawBandWall'
import { drawBoards } from './drawBoards'

/** Where the face of a drawn portrait lies. */
const FACE = { x: 150, y: 92, width: 92, height: 146 }
const CLOTHES: Colour[] = ['#c9583f', '#2f6f7a', '#d9a441', '#6a4a8a', '#3f7f5c']

/** The group picture in which people choose their places: somebody has their face in each of the boxes. */
export function drawSeats(scene: Scene, boxes: number[][]) {
  const { pen, words } = scene
  if (/snow globe/.test(words)) return drawGlobe(scene)
  const isTeam = /football/.test(words)
  if (isTeam) drawPitch(scene)
  else {
    drawSunsetCity(scene)
    drawBulbs(scene)
  }
  pen.startFigure()
  const people = inventPeople(boxes.length * 7, boxes.length, CLOTHES[0], 'tee')
  // Indexes are sorted, not the boxes, so people in lower boxes cover those above while each keeps
  // the cloth and seat of their own box.
  const order = Array.from(boxes.keys()).toSorted((a, b) => boxes[a][1] - boxes[b][1])
  for (const index of order) {
    const [x = 0, y = 0, across = 0, down = 0] = boxes[index]
    // The tighter side decides: a box of 46 by 146 gives 0.5, not 1.
    const scale = Math.min(across / FACE.width, down / FACE.height)
    const cloth = CLOTHES[index % CLOTHES.length]
    // Centres the face across the box and lays its top on the box's upper edge: with x 100, across
    // 46 and scale 0.5, the portrait starts at 123 - 75 = 48.
    pen.place({ x: x + across / 2 - FACE.x * scale, y: y - FACE.y * scale, scale }, () =>
      drawPortrait(pen, { ...people[index], cloth }),
    )
  }
  if (isTeam)
    drawBoards(
      scene,
      scene.height * 0.76,
      boxes.map(([x = 0, , across = 0], seat) => ({ x: x + across / 2, seat })),
    )
  else drawBandWall(scene, Array.from(boxes.keys()))
}
