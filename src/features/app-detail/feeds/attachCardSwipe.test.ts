// @vitest-environment happy-dom
import { afterEach, expect, test } from 'vitest'
import { attachCardSwipe, type SwipeDirection } from './attachCardSwipe'

/**
 * Does nothing at first, so the afterEach hook has something to call even before a stack was
 * attached.
 */
let detach = () => {}
afterEach(() => detach())

/** A finger goes down, moves through the points and lets go, or whatever `last` says. */
function move(points: [number, number][], last: Event = point('pointerup'), canMove = true) {
  // A new element for each gesture starts without a drag value from the one before.
  const stack = document.body.appendChild(document.createElement('div'))
  const swipes: SwipeDirection[] = []
  detach = attachCardSwipe(stack, { canMove: () => canMove, onSwipe: direction => swipes.push(direction) })
  stack.dispatchEvent(point('pointerdown'))
  for (const [x, y] of points) window.dispatchEvent(point('pointermove', x, y))
  // Must be read before the last event, because letting go sets the drag back to 0.
  const drag = stack.style.getPropertyValue('--drag')
  window.dispatchEvent(last)
  return { swipes, drag, rest: stack.style.getPropertyValue('--drag') || '0' }
}

/**
 * The press starts at 0, 0, so a point's coordinates are also the distance moved. The shared
 * pointer id matters: moves of another pointer are ignored.
 */
const point = (type: string, clientX = 0, clientY = 0) =>
  new PointerEvent(type, { bubbles: true, isPrimary: true, pointerId: 1, clientX, clientY })

// The moves run while this table is built; the tests only compare results. 81 px throws and 80
// doesn't, as the threshold must be exceeded. In the scroll case the first point is 6 up and 2
// across, which gives up the press, so the later -200 has no effect.
test.each<[string, ReturnType<typeof move>, SwipeDirection[], string]>([
  ['far enough to the left brings the next card', move([[-81, 4]]), ['next'], '-81'],
  ['far enough to the right brings the one before', move([[90, 0]]), ['previous'], '90'],
  ['that stops short springs back', move([[-80, 0]]), [], '-80'],
  ['that begins upwards scrolls', move([[2, -6], [-200, -6]]), [], ''], // biome-ignore format: one line a case
  ['ends with the page out of sight', move([[-81, 0]], new Event('blur')), ['next'], '-81'],
  [
    'moves no card where there is none to come, and is told',
    move([[-200, 0]], undefined, false),
    ['next'],
    '0',
  ],
])('a move %s', (_, { swipes, drag, rest }, wanted, followed) => {
  expect([swipes, drag, rest]).toEqual([wanted, followed, '0'])
})
