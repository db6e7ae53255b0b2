// @vitest-environment happy-dom
import { act } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { settings } from '#/foundation/config/settings'
import { renderView } from '#/foundation/renderView.fixture'
import { visit } from '#/foundation/testPage.fixture'
import { InstallGuideBanner } from './InstallGuideBanner'

// The region store outlives a single test, and the first one leaves it at true, which would hide
// the banner from the next.
beforeEach(() => useRegionStore.setState({ isInChina: false }))

test('the app is offered only where a store lists it', async () => {
  settings.playStoreUrl = ''
  const { host, render } = await renderView(<InstallGuideBanner lift={0} />)
  expect(host.childElementCount).toBe(0)
  // The new `key` below mounts the banner afresh with this address in place.
  settings.playStoreUrl = 'https://store.example/details?id=app.lunor.art'
  await render(<InstallGuideBanner key="listed" lift={0} />)
  expect(host.querySelector('button')).not.toBeNull()
  // No new render is asked for here: the banner listens to the region and goes away by itself.
  await act(async () => useRegionStore.setState({ isInChina: true }))
  expect(host.childElementCount).toBe(0)
})

test.each([
  ['/ar/ab12', 'open_url'],
  ['/ar/ab12?source=share&share_token=T1', 'share_info%3DT1'],
])('from %s the app opens at the same page', async (path, referrer) => {
  settings.playStoreUrl = 'https://store.example/details?id=app.lunor.art'
  visit(`https://site.example${path}`)
  // Keeps the page where it is and records the link that the tap would open.
  const open = vi.spyOn(window, 'open').mockReturnValue(null)
  const { host } = await renderView(<InstallGuideBanner lift={0} />)
  await act(async () => host.querySelector('button')?.click())
  const [link] = open.mock.lastCall ?? []
  expect(link).toMatch(/^intent:\/\/site\.example\/ar\/ab12#Intent;/)
  // The store address is encoded inside the link, so a single decoding leaves its own `%3D`
  // standing, as the second row expects.
  expect(decodeURIComponent(String(link))).toContain(referrer)
})
