// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

test('where nothing can be written, the page goes on with what is stored and leaves it alone', async () => {
  // The import puts a `PageStorage` in the place of `window.localStorage`; this still reaches the
  // real one.
  const stored = localStorage
  stored.setItem('user', 'A')
  stored.setItem('feed', 'x'.repeat(2_000_000))
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('The disk is full', 'QuotaExceededError')
  })
  // `feed` is taken out first; when even one character fails after that, the removing stops and
  // `user` stays.
  await import('./provideStorage')
  localStorage.setItem('guide', 'seen')
  expect([localStorage.getItem('user'), localStorage.getItem('guide')]).toEqual(['A', 'seen'])
  expect(stored.getItem('user')).toBe('A')
})
