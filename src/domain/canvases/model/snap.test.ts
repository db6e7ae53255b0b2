/*
 * Drags boxes towards others and checks where they come to rest and which guides they get. Boxes
 * measure 100 by 100 unless told otherwise. The table checks the place alone, the last test the
 * guides.
 */
import { expect, it } from 'vitest'
import { snap } from './snap'

const box = (x: number, y: number, width = 100, height = 100) => ({ x, y, width, height })
const artboard = box(0, 0, 1024, 1024)
const far = box(400, 700, 50, 50)

it.each([
  ['an edge that is 7 away', box(507, 300), [box(400, 100)], { x: 500, y: 300 }],
  ['an edge that is 10 away', box(510, 300), [box(400, 100)], { x: 500, y: 300 }],
  ['nothing that is further away', box(510.5, 300), [box(400, 100)], { x: 510.5, y: 300 }],
  ['the middle of the artboard', box(466, 458), [far, artboard], { x: 462, y: 462 }],
  ['the nearest', box(203, 300), [box(100, 600, 94), box(50, 800, 151), artboard], { x: 201, y: 300 }],
  [
    'the lower one of two that are equally near',
    box(205, 300),
    [box(0, 600, 200), box(210, 800, 33)],
    { x: 200 },
  ],
])('what is dragged catches %s', (_, dragged, others, place) => {
  expect(snap(dragged, others)).toMatchObject(place)
})

it('shows along which lines it stands', () => {
  // The dragged right-hand neighbour moves to x = 500. The guide there runs from the other's top
  // at 100 to its own bottom at 400, so it spans both.
  expect(snap(box(507, 300), [box(400, 100)]).guides).toEqual([[500, 100, 500, 400]])
  expect(snap(box(300, 300), [artboard]).guides).toEqual([])
  // As large as the other and exactly over it: with both edges and the middle, in both directions.
  expect(snap(box(404, 96), [box(400, 100)]).guides).toHaveLength(6)
})
