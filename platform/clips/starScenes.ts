/*
 * Holds small looping plays with invented people, found by name in one record. Each gets a scene
 * and a time, and paints a whole frame from back to front: the place, then light or shadow, then
 * the figure, and last whatever falls in front. The person is described anew for every frame,
 * since lean, turn and mood depend on the time. No scene keeps anything between frames, so all
 * motion has to follow from `time` and the index of a thing.
 */
import { describePerson, type Person } from '../pictures/people/describePerson'
import { drawPortrait } from '../pictures/people/faces'
import { drawFigure } from '../pictures/people/figures'
import { drawCloud, drawMeadow, drawSky, drawWater } from '../pictures/places/landscapes'
import { drawLibrary } from '../pictures/places/rooms'
import { drawNeonStreet, drawStreet } from '../pictures/places/towns'
import { type DrawMoment, flow, sway } from './motion'

/**
 * Whatever stands in `part` wins over what the words yield, so a scene can fix the clothes and
 * move the body.
 */
const play = (words: string, part: Partial<Person> = {}): Person => ({
  ...describePerson(words, ''),
  ...part,
})

/**
 * Both the disco and the kites walk through this list, with places and phases reckoned for four
 * entries; a fifth would land beyond the right edge.
 */
const LIGHTS = ['#ff5d73', '#ffd23f', '#3fd0c9', '#8370ff']

/** Parts for somebody who is invented; whoever lends their photo plays in `liveScenes`. */
export const STAR_SCENES: Record<string, DrawMoment> = {
  captain(scene, time) {
    const { pen, width, height } = scene
    const horizon = height * 0.44
    pen.cover(pen.linear(['#ffd9a0', '#f59f7c', '#b9748f']))
    pen.circle(width * 0.24, horizon - 34, 30, '#fff2c9')
    // The way is 180 longer than the picture is wide and begins 90 before it, so that clouds come
    // and go out of sight.
    pen.times(3, index =>
      drawCloud(
        pen,
        flow(index * 150, time, width + 180) - 90,
        height * (0.12 + index * 0.07),
        0.5,
        '#fff3df',
        '#f0b48f',
      ),
    )
    pen.place({ y: sway(time) * 7 }, () => drawWater(scene, horizon, width * 0.24))
    pen.times(4, index => {
      const [x, y] = [
        flow(index * 100, time, width + 80) - 40,
        height * (0.1 + index * 0.06) + sway(time, 1, index / 4) * 6,
      ]
      // Only the tips of the wings follow this; the body stays at `y`. A positive value lifts them
      // above it, a negative one lowers them.
      const wing = sway(time, 6, index / 4) * 6
      pen.line(
        `M${x - 11} ${y - wing}Q${x - 4} ${y - 6} ${x} ${y}Q${x + 4} ${y - 6} ${x + 11} ${y - wing}`,
        '#5b3a52',
        2,
      )
    })
    const captain = play('a woman in her fifties with grey hair', {
      outfit: 'suit',
      cloth: '#24345c',
      hat: 'captain',
      lean: sway(time) * 4,
      turn: sway(time, 1, 0.25) * 0.7,
    })
    pen.place({ x: width / 2 - 150, y: height - 392 + sway(time) * 5, scale: 1 }, () =>
      drawPortrait(pen, captain),
    )
  },
  disco(scene, time) {
    const { pen, width, height } = scene
    pen.cover(pen.linear(['#180d33', '#3a1a5c']))
    pen.rect(0, height * 0.8, width, height, '#241042')
    LIGHTS.forEach((colour, index) => {
      const from = width * (0.14 + index * 0.24)
      // The beam widens from 10 units at the ceiling to 124 at the floor, where the ellipse has
      // the same half width of 62.
      const to = from + sway(time, 2, index / 4) * 90
      pen.path(`M${from - 5} 0H${from + 5}L${to + 62} ${height * 0.94}H${to - 62}Z`, colour, {
        opacity: 0.24,
      })
      pen.ellipse(to, height * 0.92, 62, 13, colour, { opacity: 0.5 })
    })
    pen.line(`M${width / 2} 0V34`, '#d9d6ee', 2)
    pen.circle(width / 2, 58, 25, '#c9c6e6')
    pen.times(26, index => {
      const [row, column] = [Math.floor(index / 6) - 2, ((index % 6) + flow(0, time * 4, 1) - 3) / 3]
      // Half the width of the ball at this row, from its radius of 25 (625 is its square), drawn
      // in a little. Row 0 gives 21.5, row 2 about 14.9, so the tiles crowd together towards the
      // top and bottom.
      const reach = Math.sqrt(Math.max(0, 625 - (row * 9) ** 2)) * 0.86
      pen.rect(
        width / 2 + column * reach - 3,
        55 + row * 9,
        6,
        6,
        index % 3 ? '#f6f4ff' : LIGHTS[index % 4],
        { rx: 1 },
      )
    })
    const beat = Math.abs(sway(time, 4))
    pen.shadow(width / 2, height * 0.93, 76)
    const dancer = play('a young man with a big laugh', { lean: sway(time, 4) * 5, mood: 'laugh' })
    // The sign turns the dancer round at each quarter of the film. `scaleY` is given apart, so
    // that the mirroring leaves him upright.
    pen.place(
      {
        x: width / 2 + sway(time, 2) * 26,
        y: height * 0.93 - beat * 12,
        scale: (Math.floor(time * 4) % 2 ? -1 : 1) * 1.22,
        scaleY: 1.22,
        turn: sway(time, 2) * 4,
      },
      () => drawFigure(pen, dancer, 'dance'),
    )
  },
  snowday(scene, time) {
    const { pen, width, height } = scene
    drawStreet({ ...scene, words: 'snow' })
    // This pale veil comes before the walker, so it dulls the street and not her coat.
    pen.rect(0, 0, width, height, '#dbe8ff', { opacity: 0.28 })
    const walker = play('a girl with two braids, laughing', {
      outfit: 'coat',
      cloth: '#c9383f',
      hat: 'beret',
      mood: time > 0.35 && time < 0.75 ? 'laugh' : 'smile',
      lean: sway(time) * 5,
      turn: sway(time, 1, 0.1),
    })
    // 153 is the 150 of the other portraits times the scale of 1.02, which keeps her in the
    // middle.
    pen.place({ x: width / 2 - 153, y: height - 400 + sway(time, 2) * 2, scale: 1.02 }, () =>
      drawPortrait(pen, walker),
    )
    pen.times(90, index => {
      // Drawn afresh in each frame: the snow falls smoothly only if the pen gives the same numbers
      // in the same order every time.
      const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(0.7, 1.7)]
      const y = flow(start, time * (index % 2 ? 1 : 2), height + 40) - 20
      pen.circle(x + sway(time, 1, index / 7) * 8, y, size * 2.2, '#ffffff', { opacity: 0.9 })
    })
  },
  neonwalk(scene, time) {
    const { pen, width, height } = scene
    drawNeonStreet({ ...scene, words: '' })
    // Eight steps in a film: she stands until 0.125, walks until 0.25, and so on.
    const step = Math.floor(time * 8) % 2
    pen.shadow(width / 2, height * 0.95, 70)
    const walker = play('a woman in her thirties with short black hair', {
      outfit: 'coat',
      cloth: '#e0b23c',
      lean: sway(time, 4) * 2,
    })
    pen.place(
      {
        x: width / 2 - 8,
        y: height * 0.95 - Math.abs(sway(time, 4)) * 6,
        scale: 0.98,
        turn: sway(time, 4),
      },
      () => {
        drawFigure(pen, walker, step ? 'walk' : 'stand')
        // The umbrella is drawn inside the same placing as the figure, so it bobs and tilts with
        // her. The canopy comes second and hides the end of the stick.
        pen.line('M56 -124L44 -330', '#2a2340', 4)
        pen.path(
          'M-66 -306C-56 -366 4 -392 44 -390C92 -388 146 -358 154 -298C134 -312 118 -312 100 -300C84 -314 62 -316 44 -304C26 -316 4 -316 -12 -304C-30 -316 -50 -316 -66 -306Z',
          '#e5484d',
        )
      },
    )
    pen.times(80, index => {
      const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(0.6, 1.4)]
      const y = flow(start, time * (index % 2 ? 3 : 6), height + 40) - 20
      pen.line(`M${x} ${y}l-3 ${size * 20}`, '#dff0ff', 1.1, { opacity: 0.5 })
    })
  },
  kites(scene, time) {
    const { pen, width, height } = scene
    drawSky(scene, width * 0.7)
    drawMeadow({ ...scene, words: '' })
    LIGHTS.forEach((colour, index) => {
      const x = width * (0.14 + index * 0.25) + sway(time, 1, index / 4) * 16
      const y = height * (0.12 + (index % 2) * 0.11) + sway(time, 2, index / 4) * 9
      const [toX, toY] = [width / 2 + 60, height * 0.6]
      // All strings end at one fixed point. They start 26 below the middle of a kite whose tip
      // reaches 28, so the kite, drawn after, covers the knot.
      pen.line(`M${x} ${y + 26}Q${x + 20} ${(y + toY) / 2 + 30} ${toX} ${toY}`, '#fff6e3', 1)
      pen.path(`M${x} ${y - 26}L${x + 18} ${y}L${x} ${y + 28}L${x - 18} ${y}Z`, colour)
    })
    // One value drives shadow, height and pose, which keeps them together: at 0.5 the shadow
    // shrinks from 80 to 65, the child is 31 units up, and the pose is the jump.
    const hop = Math.abs(sway(time, 2))
    pen.shadow(width / 2, height * 0.93, 80 - hop * 30)
    const child = play('a boy of ten with freckles, laughing', {
      mood: 'laugh',
      lean: sway(time, 2) * 6,
    })
    pen.place({ x: width / 2, y: height * 0.93 - hop * 62, scale: 1.12, turn: sway(time, 2, 0.25) * 6 }, () =>
      drawFigure(pen, child, hop > 0.3 ? 'jump' : 'stand'),
    )
  },
  crown(scene, time) {
    const { pen, width, height } = scene
    drawLibrary({ ...scene, words: '' })
    // The room is darkened before the two glows are added, or they would be dimmed as well.
    pen.rect(0, 0, width, height, '#2a0f2b', { opacity: 0.34 })
    const flicker = 0.42 + sway(time, 5) * 0.08
    pen.glow(width * 0.14, height * 0.42, 120, '#ffcf7a', flicker)
    pen.glow(width * 0.86, height * 0.42, 120, '#ffcf7a', flicker)
    const ruler = play('an old man with a white beard', {
      outfit: 'suit',
      cloth: '#7a2036',
      hat: 'crown',
      lean: sway(time) * 5,
      turn: sway(time, 1, 0.2) * 0.9,
      mood: time > 0.55 && time < 0.85 ? 'laugh' : 'calm',
    })
    pen.place({ x: width / 2 - 150, y: height - 384 + sway(time, 2) * 1.5, scale: 1 }, () =>
      drawPortrait(pen, ruler),
    )
  },
}
