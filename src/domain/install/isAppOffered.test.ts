// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { settings } from '#/foundation/config/settings'
import { platform } from '#/foundation/platform/platform'
import { isRunDiverted } from './isAppOffered'
import { openGenerateInterceptPanel } from './openInstallPanel'

// The steps share settings and localStorage, so their order counts. Opening the panel stamps the
// present time, which blocks the next run. The stamp set back by 86,400,000 ms is exactly 24 hours
// old, no longer under a day, so the last check diverts again.
test("a run in a phone's browser is diverted once a day, and only to an app that is listed", () => {
  platform.isMobile = true
  useRegionStore.setState({ isInChina: false })
  expect(isRunDiverted()).toBe(false)
  settings.playStoreUrl = 'https://store.example/details?id=app.lunor.art'
  expect(isRunDiverted()).toBe(true)
  openGenerateInterceptPanel()
  expect(isRunDiverted()).toBe(false)
  localStorage.setItem('openImportModalKey', new Date(Date.now() - 86_400_000).toString())
  expect(isRunDiverted()).toBe(true)
})
