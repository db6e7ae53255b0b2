/*
 * Checks that an unfilled member throws when called, not when read, and that filling reaches a
 * handle already held.
 */
import { expect, test } from 'vitest'
import { createHandle } from './createHandle'

test('a handle says what nobody has filled, and answers everybody who holds it from then on', () => {
  const popups = createHandle<{ count: () => number; close?: () => void }>('popups')
  const { count } = popups
  expect(count).toThrow('Nobody has filled popups.count')
  // A member filled with undefined counts as filled and reads as undefined.
  popups.fill({ count: () => 2, close: undefined })
  expect([popups.count(), popups.close]).toEqual([2, undefined])
})
