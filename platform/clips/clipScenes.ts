/*
 * Fills a table that maps a name to a function painting one moment of a clip. A function gets a
 * scene and a time, keeps nothing between calls, and derives its movement from that time through
 * flow and sway. It paints from back to front, so the order of calls decides what covers what.
 * Steam and falling things share two helpers. The scenes written out here follow the two spread
 * tables and would replace entries of the same name.
 */
import { drawPool } from '../pictures/animals/animalScenes'
import { type Animal, drawSitting } from '../pictures/animals/drawAnimal'
import type { Scene } from '../pictures/kit/Scene'
import { drawGalaxy } from '../pictures/places/drawPlace'
import { drawCloud, drawHills, drawSky, drawStreaks, drawWater } from '../pictures/places/landscapes'
import { drawHillTown, drawNeonStreet, drawStreet } from '../pictures/places/towns'
import { findThings } from '../pictures/things/findThings'
import { drawLantern } from '../pictures/things/lanterns'

import { ACTORS } from './clipActors'
import { type DrawMoment, flow, sway } from './motion'
import { STAR_SCENES } from './starScenes'

const CAPYBARA: Animal = { kind: 'capybara', coat: '#a8714a', eye: '#3a2418', isSleepy: true }

/** Soft clouds of steam that rise, sway and vanish. */
function drawMist({ pen, width }: Scene, time: number, bottom: number, rise: number) {
  pen.times(9, index => {
    const share = flow(index / 9, time, 1)
    // Since 5 and 9 have no common divisor, the nine clouds take nine different columns, from 0.12
    // to 0.88 of the width, and successive ones don't rise side by side.
    const x = width * (0.12 + ((index * 5) % 9) * 0.095) + sway(time, 1, index / 9) * 14
    // The sine is 0 at both ends of the rise, so the jump from top back to bottom is not seen.
    pen.glow(x, bottom - share * rise, 40 + share * 34, '#ffffff', 0.55 * Math.sin(share * Math.PI))
  })
}

/**
 * Scatters things over the picture and lets them fall; the caller's `draw` decides what they look
 * like. Place, start and size don't depend on time, so a flake keeps its path only if the pen
 * repeats its numbers for each frame.
 */
function drawFalling(
  { pen, width, height }: Scene,
  time: number,
  count: number,
  draw: (x: number, y: number, size: number) => void,
) {
  pen.times(count, index => {
    const [x, start, size] = [pen.between(0, width), pen.between(0, height + 40), pen.between(0.6, 1.4)]
    // Even ones fall twice as fast as odd ones. The way is 40 longer than the picture and shifted
    // up by 20, so things turn over outside of it.
    draw(x + sway(time, 1, index / 7) * 6, flow(start, time * (index % 2 ? 1 : 2), height + 40) - 20, size)
  })
}

/** Weather, water and fire. */
export const CLIP_SCENES: Record<string, DrawMoment> = {
  ...ACTORS,
  ...STAR_SCENES,
  spa(scene, time) {
    const { pen, width, height } = scene
    drawSky(scene)
    drawHills(scene, { from: 0.4, layers: 4 })
    // The fruit is drawn within the same place as the animal, so it bobs along and adds a small
    // sway of its own.
    pen.place({ x: width / 2, y: height * 0.93 + sway(time) * 3, scale: 1.35 }, () => {
      drawSitting(pen, { ...CAPYBARA, isSleepy: true })
      pen.circle(sway(time) * 1.5, -210, 16, '#f4902f')
    })
    drawPool(scene, height * 0.9)
    pen.times(6, index =>
      pen.circle(
        width * (0.1 + index * 0.16),
        height * (0.82 + (index % 3) * 0.05) + sway(time, 1, index / 6) * 3,
        12,
        '#f4902f',
      ),
    )
    drawMist(scene, time, height * 0.86, height * 0.5)
  },
  galaxy(scene, time) {
    const { pen, width, height } = scene
    drawGalaxy(scene)
    pen.times(40, index => {
      // Negative sway becomes 0, which leaves a star dark for a while; its place is still drawn
      // from the pen, so the later numbers stay in order.
      const glint = Math.max(0, sway(time, 1 + (index % 2), index / 13))
      pen.glow(pen.between(0, width), pen.between(0, height * 0.6), 5 + glint * 6, '#fffbe6', glint)
    })
    // Runs from 0 to 1 between time 0.4 and about 0.54, and is clamped outside. At 0.47 it is
    // 0.49: the shooting star is halfway and at its brightest.
    const fall = Math.min(1, Math.max(0, (time - 0.4) * 7))
    if (fall > 0 && fall < 1)
      pen.line(`M${width * (0.8 - fall * 0.5)} ${height * (0.1 + fall * 0.2)}l34 -14`, '#fffdf2', 2.2, {
        opacity: Math.sin(fall * Math.PI),
      })
    pen.times(11, index => {
      const [x, y] = [width * (0.04 + index * 0.09), height * 0.93 - (index % 3) * 6]
      pen.path(`M${x - 12} ${height}V${y}l12 -12l12 12V${height}Z`, '#0a1026')
      pen.rect(x - 4, y + 6, 7, 8, '#ffd07a', { opacity: 0.75 + sway(time, 2, index / 5) * 0.2 })
    })
  },
  wok(scene, time) {
    const { pen, width, height } = scene
    drawStreet(scene)
    // The dark veil lies over the street only; lanterns and flames come later and keep their
    // colours.
    pen.rect(0, 0, width, height, '#2a1233', { opacity: 0.45 })
    pen.times(5, index =>
      drawLantern(
        pen,
        width * (0.1 + index * 0.2) + sway(time, 1, index / 5) * 4,
        height * 0.16 + (index % 2) * 14,
        14,
        '#ff8a3d',
        60,
      ),
    )
    pen.rect(0, height * 0.84, width, height, '#5c3424')
    pen.times(11, index => {
      const tall = 44 + sway(time, 3, index / 4) * 16
      // Each flame is 16 wide and starts 16 after the one before, so eleven of them reach from 88
      // left of the middle to 88 right of it.
      pen.path(
        `M${width / 2 - 88 + index * 16} ${height * 0.85}q-8 ${-tall * 0.5} 8 ${-tall}q16 ${tall * 0.5} 8 ${tall}Z`,
        index % 2 ? '#ffb02e' : '#ff6a2b',
      )
    })
    pen.place(
      { x: width / 2, y: height * 0.84 + sway(time, 2) * 3, scale: 1.15, turn: sway(time, 2) * 3 },
      () => findThings('a wok')[0]?.draw(pen),
    )
    drawMist(scene, time, height * 0.58, height * 0.5)
  },
  harbour(scene, time) {
    const { pen, width, height, light } = scene
    const horizon = height * 0.5
    drawSky(scene, width * 0.62)
    pen.place({ x: sway(time) * 12 }, () => drawStreaks(scene, 6))
    pen.ridge(pen.wave(14), horizon - 18, light.far, horizon)
    drawWater(scene, horizon, width * 0.62)
    pen.times(30, index => {
      const [x, y] = [pen.between(0, width), pen.between(horizon + 8, height)]
      pen.rect(x + sway(time, 1, index / 9) * 9, y, pen.between(14, 44), 1.8, light.sun, {
        rx: 1,
        opacity: 0.3 + sway(time, 1, index / 5) * 0.26,
      })
    })
    const [x, y] = [width * 0.46, height * 0.76 + sway(time) * 4]
    // The reflection is the boat upside down and flattened, painted first so that the boat covers
    // it. Both share x and y and therefore bob together.
    pen.place({ x, y: y + 2, scale: 1, scaleY: -0.45, opacity: 0.24 }, () =>
      findThings('a red boat')[0]?.draw(pen),
    )
    pen.place({ x, y, scale: 1, turn: sway(time, 1, 0.2) * 3.4 }, () =>
      findThings('a red boat')[0]?.draw(pen),
    )
    pen.times(4, index => {
      // The extra 80 and the shift by 40 let a bird leave and enter beyond the edges, as its wings
      // reach only 11 to each side.
      const [left, top] = [flow(index * 90, time, width + 80) - 40, height * (0.12 + index * 0.05)]
      const wing = sway(time, 6, index / 4) * 6
      pen.line(
        `M${left - 11} ${top - wing}Q${left - 4} ${top - 6} ${left} ${top}Q${left + 4} ${top - 6} ${left + 11} ${top - wing}`,
        '#34405a',
        2,
      )
    })
  },
  clouds(scene, time) {
    const { pen, width, height, light } = scene
    drawSky(scene, width * 0.7)
    pen.times(5, index => {
      const span = width + 300
      // A cloud turns over 150 outside the picture; a wider cloud needs a larger margin here and
      // in `span`.
      const x = flow(index * 130, time, span) - 150
      drawCloud(
        pen,
        x,
        height * (0.3 + (index % 3) * 0.13),
        0.5 + (index % 3) * 0.2,
        '#fffdf8',
        light.sky[1] ?? light.far,
      )
    })
    drawHills(scene, { from: 0.64, layers: 5 })
  },
  lanterns(scene, time) {
    const { pen, width, height } = scene
    drawHillTown(scene)
    pen.times(14, index => {
      const near = (index % 4) / 4
      // Subtracting the flow makes lanterns rise, from 1.1 of the height to 0.15 above the upper
      // edge.
      const y = height * 1.1 - flow(index * 41, time, height * 1.25)
      drawLantern(
        pen,
        width * (0.08 + ((index * 5) % 14) * 0.065) + sway(time, 1, index / 5) * 8,
        y,
        8 + near * 15,
        '#ffae4d',
        0,
      )
    })
  },
  snow(scene, time) {
    // Only the copy gets other words; the snow is drawn with the scene as it came.
    drawStreet({ ...scene, words: 'snow at night' })
    drawFalling(scene, time, 120, (x, y, size) =>
      scene.pen.circle(x, y, size * 2.3, '#ffffff', { opacity: 0.85 }),
    )
  },
  rain(scene, time) {
    const { pen } = scene
    drawNeonStreet({ ...scene, words: '' })
    pen.place({ x: scene.width / 2, y: scene.height * 0.93, scale: 0.95 }, () =>
      findThings('a vending machine')[0]?.draw(pen),
    )
    // Tripled time speeds up fall and sway alike; the factor is whole, like those in the helper.
    drawFalling(scene, time * 3, 90, (x, y, size) =>
      pen.line(`M${x} ${y}l-3 ${size * 20}`, '#dff0ff', 1.1, { opacity: 0.5 }),
    )
  },
}
