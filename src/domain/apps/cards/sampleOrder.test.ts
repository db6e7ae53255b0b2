/*
 * Checks the orders for few samples, and that nine give the same five steps as five.
 */
import { expect, test } from 'vitest'
import { sampleOrder } from './sampleOrder'

test.each([
  [1, [0]],
  [2, [0, 1, 0, 1, 0]],
  [3, [0, 1, 2, 1, 2, 1]],
  [4, [0, 1, 2, 3, 2]],
  [5, [0, 1, 2, 3, 4]],
  [9, [0, 1, 2, 3, 4]],
])('%i samples are shown in the order %j', (count, order) => expect(sampleOrder(count)).toEqual(order))
