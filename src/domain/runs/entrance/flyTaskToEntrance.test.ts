// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { ElementId } from '#/foundation/markers'
import { findLanding } from './flyTaskToEntrance'

const { taskEntrance, taskSidebarTop } = ElementId

// Boxes are x, y, width and height. A landing is the box's centre less 18: 900 + 20 - 18 = 902 and
// 12 + 20 - 18 = 14. The corner is 1024 - 40 = 984 across and 20 down.
test.each([
  ['the entrance', { [taskEntrance]: [900, 12, 40, 40] }, [902, 14]],
  ['the open column', { [taskEntrance]: [900, 12, 40, 40], [taskSidebarTop]: [940, 100, 80, 20] }, [962, 92]],
  ['the corner, while the entrance is hidden', { [taskEntrance]: [0, 0, 0, 0] }, [984, 20]],
  ['the corner, while the entrance is scrolled away', { [taskEntrance]: [900, -60, 40, 40] }, [984, 20]],
])('a new task flies to %s', (_, boxes, landing) => {
  Object.assign(window, { innerWidth: 1024, innerHeight: 768 })
  document.body.replaceChildren(
    ...Object.entries(boxes).map(([id, box]) => {
      const element = Object.assign(document.createElement('div'), { id })
      // The test DOM lays nothing out, so each element is told its box.
      vi.spyOn(element, 'getBoundingClientRect').mockReturnValue(new DOMRect(...box))
      return element
    }),
  )
  expect(findLanding()).toEqual(landing)
})
