/*
 * Draws one square tile of cloth from the words of a wish and returns it as a raster. The words
 * choose the dyes first, then the motif: clouds go before birds, and waves are what is left.
 * Ground, motif and wax dots are painted in that order, each over the last.
 */
import sharp from 'sharp'
import { type Colour, colourIn, lighten } from '../kit/colours'
import { Pen } from '../kit/Pen'
import { type Raster, readRaster } from '../kit/Raster'

const CREAM = '#f3e6c8'
const DYES: [RegExp, Colour][] = [
  [/indigo/, '#27356e'],
  [/soga/, '#7a4524'],
  [/turmeric/, '#d99a24'],
  [/cream/, CREAM],
]
const SIDE = 120

/** A repeat of cloth in wax lines: slanted waves, rain clouds or small birds. */
export function drawBatik(wish: string): Promise<Raster> {
  const dyes = DYES.filter(([pattern]) => pattern.test(wish)).map(([, colour]) => colour)
  // Dyes come in the order of the list, not of the wish: "cream and indigo" gives an indigo ground
  // with cream on it. A ground of cream alone takes brown, or its motif would not show.
  const [ground = colourIn(wish) ?? '#27356e', second = ground === CREAM ? '#7a4524' : CREAM] = dyes
  const wax = ground === CREAM ? '#7a4524' : lighten(second, 0.3)
  const pen = new Pen(4, SIDE, SIDE)
  pen.cover(ground)
  if (/cloud/.test(wish))
    for (const [x, y] of [
      [30, 34],
      [90, 94],
    ]) {
      for (const ring of [0, 5, 10])
        pen.line(
          `M${x - 26 + ring} ${y + 8}a10 10 0 0 1 8 -${16 - ring}a14 14 0 0 1 26 ${-2 + ring * 0.4}a10 10 0 0 1 12 ${18 - ring}`,
          wax,
          2,
        )
      pen.line(`M${x - 14} ${y + 16}l-4 9M${x} ${y + 16}l-4 9M${x + 14} ${y + 16}l-4 9`, second, 2)
    }
  else if (/bird/.test(wish))
    for (const [x, y] of [
      [30, 34],
      [90, 94],
    ]) {
      pen.path(
        `M${x - 22} ${y}Q${x - 4} ${y - 16} ${x + 12} ${y - 4}L${x + 24} ${y - 8}L${x + 14} ${y + 2}Q${x} ${y + 16} ${x - 22} ${y}Z`,
        second,
      )
      pen.line(`M${x - 12} ${y}q10 -8 18 0M${x - 20} ${y + 1}l-10 8M${x - 20} ${y}l-12 0`, ground, 1.8)
    }
  else
    for (let x = -SIDE; x < SIDE * 2; x += 30) {
      const isBroad = x % 60 === 0
      // Each wave begins where the one beside it is highest.
      const places = Array.from({ length: 25 }, (_, step) => {
        const way = (step / 24) * SIDE
        // Four whole swings fit into a side, and 120 further in `x` adds two more, so the waves
        // meet at the edges of the tile.
        const swing = Math.sin(((way + x / 2) / SIDE) * 8 * Math.PI) * 4
        return `${x + way + swing} ${SIDE - way + swing}`
      })
      pen.line(`M${places.join('L')}`, isBroad ? second : wax, isBroad ? 7 : 2.4)
    }
  for (let x = 0; x < SIDE; x += 20) for (let y = 0; y < SIDE; y += 20) pen.circle(x + 10, y + 10, 1.3, wax)
  return readRaster(sharp(pen.svg('all', SIDE, SIDE)))
}
