// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'

test.each([
  ['nothing to ask', '', false],
  ['an answer', '/probe', false],
  ['no answer', 'http://localhost:1/probe', true],
])('with %s', async (_, address, isInChina) => {
  const server = await startServer((_request, response) => response.end())
  // The store lives as long as its module. Without fresh modules the second case would start with
  // the false that the first one left, and the check for true before the probe would fail.
  vi.resetModules()
  vi.stubEnv('VITE_REGION_PROBE_URL', address)
  const { probeChinaNetwork, useRegionStore } = await import('./probeChinaNetwork')
  expect(useRegionStore.getState().isInChina).toBe(true)
  await probeChinaNetwork()
  expect(useRegionStore.getState().isInChina).toBe(isInChina)
  server.close()
})
