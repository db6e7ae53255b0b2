// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

/** As after a reload: only what is stored is known. */
async function openPage() {
  vi.resetModules()
  return (await import('./sendOnce')).sendOnce
}

test('what a page had sent before it was left is awaited by the next one, not sent again', async () => {
  const first = await openPage()
  void first(
    'Hello',
    () => new Promise(() => {}),
    async () => undefined,
  )
  const next = await openPage()
  const send = vi.fn(async () => 'second')
  const find = vi.fn(async () => 'first' as string | undefined).mockResolvedValueOnce(undefined)
  expect(await next('Hello', send, find)).toBe('first')
  expect(send).not.toHaveBeenCalled()
  // From here on it is known: the same words are meant once more.
  expect(await next('Hello', send, find)).toBe('second')
})
