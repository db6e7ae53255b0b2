/*
 * Checks that moved and resized clips stay within a film of 20 seconds.
 */
import { expect, test } from 'vitest'
import { moveClip, resizeClip } from './clipRange'

/**
 * Eight seconds long, so it can start at 12 at the latest.
 */
const CLIP = { start: 4, end: 12 }

test.each([
  ['start', -9, [0, 12]],
  ['start', 6, [7, 12]],
  ['end', 30, [4, 20]],
  ['end', -6, [4, 9]],
  ['all', 30, [12, 20]],
  ['all', -30, [0, 8]],
] as const)('of 20 seconds, "%s" moved by %d', (part, by, [start, end]) =>
  expect(moveClip(CLIP, part, by, 20)).toEqual({ start, end }),
)

test.each([
  [5, [4, 9]],
  [18, [2, 20]],
  [25, [0, 20]],
])('a length of %d', (length, [start, end]) => expect(resizeClip(CLIP, length, 20)).toEqual({ start, end }))
