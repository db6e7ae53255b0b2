/*
 * Prints a photo with three inks on tinted paper. Two colour screens take their strength from the
 * light missing in the channels, the dark one from deep tones and contours. The second ink is read
 * from a shifted place, which puts it out of register, and wear thins the two coloured inks.
 * screen turns a wanted share into dots, and the loop multiplies the inks onto the paper.
 */
import { channelsOf } from '../../pictures/kit/colours'
import { type ColourPlanes, joinColours, readLight, splitColours, strengthen } from '../plane/colourPlanes'
import { createGrain } from '../plane/createGrain'
import { drawContours } from '../plane/drawContours'
import { dropSpecks } from '../plane/dropSpecks'
import { findFlow } from '../plane/findFlow'
import { flattenColours } from '../plane/flattenColours'
import { mixShapes } from '../plane/paintShapes'
import { rise } from '../plane/rise'
import type { Treatment } from './Treatment'

const PAPER = [0.99, 0.965, 0.905]
/**
 * The order counts: the first ink follows missing green and blue, the second mostly missing red,
 * the third shadows and lines. A palette replaces them by position.
 */
const INKS = ['#ff6a4d', '#1d6fa5', '#1b1a33']
/** How much of the surfaces is printed in planes of one tone each. */
const PLANES = 0.6

/** Two coloured inks and a dark one as dots, slightly out of register; faces get a finer screen. */
export const print: Treatment = (photo, seen, palette = INKS) => {
  const { width, height } = photo
  const { fine, figure } = seen
  const unit = Math.max(width, height) / 1024
  const colours = strengthen(mixShapes(photo, seen, PLANES), 1.55)
  const light = readLight(colours)
  const pen = { width: 1.2, ink: 24, least: 0.14, sharpness: 4, length: 7 }
  // Tones on a cheek have no outlines.
  const own = readLight(splitColours(photo))
  const [surface] = flattenColours([own, own, own], width, 3, 0.001)
  const drawn = drawContours(surface, width, findFlow(surface, width, 3), pen)
  const lines = dropSpecks(drawn, width, { from: 0.15, least: 90 * unit, keep: fine })
  const wear = createGrain(width, height, 2, 6)
  const inks = INKS.map((ink, index) => channelsOf(palette[index] ?? ink).map(value => value / 255))
  // Equal steps right and down in one index: at unit 1 the slip is 2 rows and 2 columns.
  const slip = Math.round(1.6 * unit) * (width + 1)
  const result = colours.map(plane => new Float32Array(plane.length)) as ColourPlanes
  for (let pixel = 0; pixel < light.length; pixel++) {
    const x = pixel % width
    const y = (pixel - x) / width
    const cell = (fine[pixel] > 0.5 ? 4.2 : 7) * unit
    const beside = Math.max(0, pixel - slip)
    const warm = 1 - (colours[1][pixel] * 0.6 + colours[2][pixel] * 0.4)
    const cool = 1 - (colours[0][beside] * 0.72 + colours[1][beside] * 0.28)
    const worn = 0.96 - rise(0.75, 1, wear[pixel]) * 0.3
    const covers = [
      screen(x, y, 0.26, cell, warm * 1.05) * worn,
      screen(x, y, 1.3, cell, cool * 1.05) * worn,
      Math.max(
        screen(x, y, 0.8, cell, (0.5 - light[pixel]) * 1.9),
        lines[pixel] * (0.5 + 0.5 * figure[pixel]),
      ),
    ]
    // Inks act as filters, so the order of multiplying makes no difference: under full cover the
    // paper's value is multiplied by the ink's.
    for (let channel = 0; channel < 3; channel++) {
      let value = PAPER[channel]
      for (const [index, ink] of inks.entries()) value *= 1 - covers[index] * (1 - ink[channel])
      result[channel][pixel] = value
    }
  }
  return joinColours(result, width)
}

/** How much ink lies here when this share of the paper is to be covered. */
function screen(x: number, y: number, angle: number, cell: number, share: number): number {
  const u = ((x * Math.cos(angle) + y * Math.sin(angle)) / cell) * 2 * Math.PI
  const v = ((y * Math.cos(angle) - x * Math.sin(angle)) / cell) * 2 * Math.PI
  // The waves add up to between -0.5 and 0.5, highest at a dot's centre. A share of 0.5 inks half
  // the paper, and from -0.125 down there is no ink, so the dark screen stops at a light of about
  // 0.57.
  return Math.min(1, Math.max(0, (share - 0.5 + (Math.cos(u) + Math.cos(v)) / 4) * 4 + 0.5))
}
