/*
 * Gives an actor a standing form: its own drawing, scaled down, serves as the head, and a face is
 * painted over it.
 */
import type { Pen } from '../../kit/Pen'
import { findSymbol } from '../symbols'
import type { Actor } from './Actor'

const INK = '#20131f'

/** A cactus that dances has a face, arms and legs. */
export function personify(actor: Actor): Actor {
  const { draw, width, height, noun } = actor
  // The smaller ratio wins, so both sides fit: 300 wide and 380 high gives min(0.5, 0.6) = 0.5.
  const scale = Math.min(190 / height, 180 / width)
  return {
    ...actor,
    upright: {
      coat: findSymbol(noun.name)?.main ?? '#8fa05f',
      drawHead(pen: Pen) {
        pen.place({ x: 150, y: 264, scale }, () => draw(pen))
        for (const x of [126, 174]) {
          pen.ellipse(x, 176, 15, 17, '#fffdf6')
          pen.circle(x + 2, 178, 8, INK)
          pen.circle(x - 1, 174, 3, '#ffffff')
        }
        pen.path('M130 206Q150 212 170 206Q166 228 150 228Q134 228 130 206Z', '#7a2030')
      },
    },
  }
}
