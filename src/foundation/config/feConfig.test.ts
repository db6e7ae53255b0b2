// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'

/**
 * The server reads this for each request, so a test sets it before calling `settle`.
 */
let answer = { status: 200, text: '' }
let requestCount = 0

beforeAll(async () => {
  const server = await startServer((_request, response) => {
    requestCount++
    response.writeHead(answer.status).end(answer.text)
  })
  // Stubbed before `settle` first imports the module, because `env` is fixed on import and
  // `findChanges` asks the server only in production.
  vi.stubEnv('VITE_ENVIRONMENT', 'orvo-tencent-zprod')
  return server.close
})
// `resolveFeConfig` leaves its result in `window.feConfig`. Unless that is cleared, the next test
// would take it for a host's document and send no request.
beforeEach(() => {
  requestCount = 0
  window.feConfig = undefined
  window.testConfig = undefined
})

/**
 * The module is loaded once and shared by the tests; only `resolveFeConfig` runs anew.
 * `module.feConfig` must be read after it, since the export is reassigned.
 */
async function settle() {
  const module = await import('./feConfig')
  await module.resolveFeConfig()
  expect(window.feConfig).toBe(module.feConfig)
  return { feConfig: module.feConfig, defaults: module.DEFAULT_FE_CONFIG }
}

// `showR18Warning` is false remotely and true for testers, so true wins. `pageConfig` is merged
// key by key: the empty `urlMatch` replaces the built-in list, and its neighbours stay.
test('the remote document is laid over the built-in one, and testers over both', async () => {
  const pageConfig = { urlMatch: [] }
  const data = { showR18Warning: false, weekPriceExperimentKey: 'k', appSpec: { lunor: { pageConfig } } }
  answer = { status: 200, text: JSON.stringify({ code: 0, data }) }
  window.testConfig = { showR18Warning: true }
  const { feConfig, defaults } = await settle()
  expect(feConfig).toMatchObject({ showR18Warning: true, weekPriceExperimentKey: 'k' })
  expect(feConfig.labelBlock).toEqual(defaults.labelBlock)
  expect(feConfig.appSpec.lunor?.pageConfig).toEqual({ ...defaults.appSpec.lunor?.pageConfig, urlMatch: [] })
})

// The refused answer carries a usable body, so there the status alone must rule it out. In the
// last case each value is of another kind than the built-in one, such as a list for `labelBlock`,
// and is passed over.
test.each([
  ['refused', 500, '{"code":0,"data":{"showR18Warning":true}}'],
  ['no JSON', 200, '<html>'],
  ['without data', 200, '{"code":0,"data":null}'],
  [
    'of other kinds',
    200,
    '{"code":0,"data":{"appSpec":null,"labelBlock":[],"pageConfig":{"pageEnum":"all"}}}',
  ],
])('the built-in document stands in: %s', async (_, status, text) => {
  answer = { status, text }
  const { feConfig, defaults } = await settle()
  expect(feConfig).toEqual(defaults)
})

// The count proves the saving; the value alone wouldn't show that no request was sent.
test('a host that brings the document saves the request', async () => {
  window.feConfig = { showR18Warning: true }
  const { feConfig } = await settle()
  expect(feConfig.showR18Warning).toBe(true)
  expect(requestCount).toBe(0)
})
