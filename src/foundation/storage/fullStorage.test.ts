// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

test('a storage that fills up while the page is open gives up its largest copy', async () => {
  // Taken before the spy replaces it, for the spy's own writes. The spy in turn must stand before
  // the import, which picks up `setItem` as it loads.
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    const names = Array.from({ length: this.length }, (_, index) => this.key(index) ?? '')
    const others = names.filter(name => name !== key)
    const used = others.reduce((sum, name) => sum + (this.getItem(name) ?? '').length, text.length)
    if (used > 2_000_000) throw new DOMException('The disk is full', 'QuotaExceededError')
    write.call(this, key, text)
  })
  await import('./provideStorage')
  localStorage.setItem('user', 'A')
  localStorage.setItem('feed', 'x'.repeat(1_999_990))
  // 1 + 1,999,990 + 10 characters are one too many. `feed` is removed, the probe then fits, and
  // the write is repeated.
  localStorage.setItem('paidOn', '2027-01-01')
  expect(Object.keys(localStorage).sort()).toEqual(['paidOn', 'user'])
})
