/*
 * Enlarges groups of each face's landmarks about their middle, fills the outlines and merges them
 * into one mask with a byte per pixel; without faces it stays all 0.
 */
import { fillShape } from '../../sight/fillShape'
import { middleOf } from '../../sight/middleOf'
import type { Point, Seen } from '../../sight/Seen'

/** Eyes, nostrils and mouths have light and dark spots of their own. */
export function markFeatures({ width, height, faces }: Pick<Seen, 'width' | 'height' | 'faces'>): Uint8Array {
  const marked = new Uint8Array(width * height)
  for (const { points } of faces)
    for (const [first, last, more] of [
      [36, 42, 1.3],
      [42, 48, 1.3],
      [31, 36, 1.3],
      [48, 60, 1],
    ]) {
      const shape = points.slice(first, last)
      const [x0, y0] = middleOf(shape)
      // With 1.3 a point 10 pixels from the middle moves to 13; with 1 the outline stays.
      const wider = shape.map(([x, y]): Point => [x0 + (x - x0) * more, y0 + (y - y0) * more])
      // Nostrils lie on one line.
      if (first === 31) wider.push([x0, y0 - Math.abs(shape[4][0] - shape[0][0]) * 0.4])
      // Any share above 0 marks the whole pixel.
      for (const [pixel, share] of fillShape(wider, { width, height }).entries()) if (share) marked[pixel] = 1
    }
  return marked
}
