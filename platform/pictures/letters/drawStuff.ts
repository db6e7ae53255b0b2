/*
 * Draws a pattern as vector shapes and returns it as pixels. `drawStuff` chooses one of four
 * painters by the words, and each first covers the whole surface, so no gap stays empty between
 * its shapes.
 */
import sharp from 'sharp'
import type { Colour } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster } from '../kit/Raster'

const SHORT_SIDE = 300

/** A surface full of whatever letters are to be made of. */
export function drawStuff(words: string, width: number, height: number): Promise<Raster> {
  // Patterns are laid out for a short side of 300, so they look equally coarse at any size: 1200
  // by 600 gives a unit of 2 and a pen of 600 by 300.
  const unit = Math.min(width, height) / SHORT_SIDE
  const pen = new Pen(9, width / unit, height / unit, 'round')
  // The first match wins, so "golden light" becomes pipes, not sunlight.
  if (/brass|pipe|metal|gold/.test(words)) drawPipes(pen)
  else if (/paper/.test(words)) drawFolds(pen)
  else if (/sun|light|shadow/.test(words)) drawSunlight(pen)
  else if (/fruit|berr|lemon|food/.test(words)) drawFruit(pen)
  else drawFolds(pen, ['#e5484d', '#f2b632', '#2f8f8a', '#5b3fd6'])
  return readRaster(sharp(pen.svg('all', width, height)))
}

function drawFruit(pen: Pen) {
  pen.cover('#c9303a')
  for (let y = -6; y < pen.height + 12; y += 15)
    for (let x = -6 + ((y / 15) % 2) * 9; x < pen.width + 12; x += 18) {
      const [left, top] = [x + pen.between(-3, 3), y + pen.between(-3, 3)]
      const colour = pen.pick<Colour>(['#e5303f', '#f2762f', '#d92a6a', '#8fbf3f', '#7a3fb0', '#f25c7a'])
      pen.circle(left, top, pen.between(9, 12.5), colour)
      pen.ellipse(left - 3.4, top - 4, 2.4, 1.6, '#ffffff', { opacity: 0.8 })
      pen.path(`M${left} ${top - 9}q5 -7 10 -3q-4 6 -10 3Z`, '#2f8f4a')
    }
}

function drawPipes(pen: Pen) {
  pen.cover('#7a4a14')
  const brass = ['#7a4a14', '#f6d98a', '#e0a93c', '#fff3c4', '#b8842f', '#6a3d10']
  for (let y = 0; y < pen.height; y += 13) {
    pen.rect(0, y, pen.width, 12, pen.linear(brass))
    // The start changes with the row (0, 31, 2 and so on), which keeps the joints from lining up.
    for (let x = (y * 7) % 60; x < pen.width; x += 74)
      pen.rect(x, y - 1.4, 9, 14.8, pen.linear(brass), { rx: 2 })
  }
}

function drawFolds(pen: Pen, colours: Colour[] = ['#fffaf0', '#f2e6cf', '#ffffff', '#e0d2b6']) {
  pen.cover(colours[0])
  for (let y = 0; y < pen.height; y += 22)
    for (let x = 0; x < pen.width; x += 22) {
      pen.path(`M${x} ${y}h22l-22 22Z`, pen.pick(colours))
      pen.path(`M${x + 22} ${y}v22h-22Z`, pen.pick(colours))
    }
}

function drawSunlight(pen: Pen) {
  pen.cover(pen.linear(['#fff3b0', '#ffb03a', '#f2663a'], 1, 1))
  // Stripes drift right on their way down, so they start far left of the edge to reach the lower
  // left corner too.
  for (let x = -pen.height; x < pen.width; x += 34)
    pen.path(`M${x} 0h15l${pen.height * 0.6} ${pen.height}h-15Z`, '#6a1f3a', { opacity: 0.42 })
}
