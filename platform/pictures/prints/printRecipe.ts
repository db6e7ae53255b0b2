/*
 * Lays out a recipe card with the writing on the left and a tilted photo on the right. The texts
 * are cut into a title and steps; the title is written first because its real height decides where
 * the steps begin. One letter size is then sought for all steps together, and a running y carries
 * each step below the one before.
 */
import { drawInside } from '../formats'
import { coverWith } from '../guests/placeGuest'
import { breakLines, writeText } from '../letters/writeText'
import { fitFrame, layOnTable } from './layOnTable'
import type { PrintScene } from './PrintScene'
import { writeBlock } from './writeBlock'

/** Steps have letters of one size, and the same air between them. */
const [LARGEST, SMALLEST, LINE, AIR] = [17, 9, 1.16, { least: 9, most: 20 }]

/** A heading, the steps with their numbers, and the picture taped into the corner. */
export function printRecipe(scene: PrintScene) {
  const { pen, width, height, texts, guests } = scene
  const [title = '', ...lines] = texts.flatMap(text => text.split('\n')).filter(Boolean)
  // Cuts after a closing mark that white space follows, and keeps the mark: "Mix. Add 1.5 cups."
  // gives two steps, as no space follows the point in 1.5.
  const steps = lines.flatMap(line => line.split(/(?<=[.!?])\s+(?=\S)/))
  const [left, top, wide, tall] = [width * 0.035, height * 0.05, width * 0.93, height * 0.9]
  pen.startFigure()
  layOnTable(scene, '#9a6f48', { x: left, y: top, width: wide, height: tall, colour: '#fdf5e0' })
  const [x, text] = [left + 18, wide * 0.54]
  const titleHeight = writeBlock(pen, title, '#b23a2e', {
    ...{ x, y: top + 13, width: text - 34, height: tall * 0.26 },
    ...{ size: 30, typeface: 'lobster', align: 'start' },
  })
  let y = top + 20 + titleHeight
  pen.line(`M${x} ${y}h${text - 20}`, '#d9a441', 2)
  y += 8
  const space = top + tall - 14 - y
  const room = text - 48
  // Wraps with the same typeface and line height as writeBlock, so the heights found here match
  // what it needs later.
  const measure = (size: number) =>
    steps.map(step => breakLines(step, 'kalam', room / size).length * size * LINE)
  const sum = (heights: number[]) => heights.reduce((all, height) => all + height, 0)
  let size = LARGEST
  // Shrinks by 4% a round until the steps fit with the least air. The check comes before the cut,
  // so the last size can be about 8.85, just under SMALLEST.
  while (sum(measure(size)) + AIR.least * steps.length > space && size > SMALLEST) size *= 0.96
  const heights = measure(size)
  // With space 300, heights of 240 and 4 steps, air is 60 / 4 = 15; the 15 left after three gaps
  // is halved, and y moves down by 7.5. The 1 guards against a card without steps.
  const air = Math.min(AIR.most, (space - sum(heights)) / Math.max(1, steps.length))
  y += Math.max(0, space - sum(heights) - air * (steps.length - 1)) / 2
  // Counted apart from index: a line without a closing mark gets a bare dot and uses up no number.
  let count = 0
  for (const [index, step] of steps.entries()) {
    // Ingredients are no sentence, and no step.
    const mark = /[.!?。！？।\p{Script=Thai}]$/u.test(step) ? `${++count}` : ''
    pen.circle(x + 9, y + 9, 9, '#b23a2e')
    pen.label(() => writeText(pen, mark, '#fdf5e0', { x: x + 9, y: y + 13.5, size: 13, weight: 600 }))
    writeBlock(pen, step, '#3a2a22', {
      ...{ x: x + 25, y, width: room, height: heights[index] + 1 },
      ...{ size, typeface: 'kalam', align: 'start' },
    })
    y += heights[index] + air
  }
  const frame = { width: wide * 0.385, height: tall * 0.84 }
  // An upright frame leaves no half of the card empty.
  const [across, down] = fitFrame(guests[0]?.whole ?? { width: 5, height: 6 }, frame, 0.74)
  const [photoX, photoY] = [left + wide * 0.975 - across, top + (tall - down) * 0.5]
  // Everything inside is measured from the frame's own corner, so shadow, white border, photo and
  // tape tilt as one.
  pen.place({ x: photoX, y: photoY, turn: 2.5 }, () => {
    pen.rect(2, 4, across, down, '#2a1a12', { opacity: 0.25 })
    pen.rect(0, 0, across, down, '#ffffff')
    drawInside(scene, 6, 6, across - 12, down - 12, inner => {
      const [guest] = guests
      if (guest) coverWith(inner, guest)
      else scene.drawSubject(inner)
    })
    // Each tape is centred on an upper corner and turned about it; corner 0 is falsy and so takes
    // the -34.
    for (const corner of [0, across])
      pen.rect(corner - 17, -7, 34, 13, '#f2e3a8', {
        opacity: 0.82,
        transform: `rotate(${corner ? 34 : -34} ${corner} 0)`,
      })
  })
}
