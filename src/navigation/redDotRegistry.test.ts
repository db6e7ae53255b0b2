// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { contentEvents } from '#/foundation/events/contentEvents'
import { hasRedDot } from './redDotRegistry'

test('the way to remixing is news until somebody has gone it', () => {
  // Importing `hasRedDot` already subscribes the registry to both events. This dot lives in memory
  // only, not in localStorage.
  contentEvents.emit('remixOffered')
  expect(hasRedDot('profile.remix')).toBe(true)
  contentEvents.emit('appPublished')
  expect(hasRedDot('profile.remix')).toBe(false)
})
