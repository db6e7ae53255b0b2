// @vitest-environment happy-dom
import { beforeAll, expect, test, vi } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'

const reports: Record<string, unknown>[] = []

beforeAll(async () => {
  const server = await startServer(async (request, response) => {
    let body = ''
    for await (const part of request) body += part
    reports.push(JSON.parse(body))
    response.end('{}')
  })
  // The reporter decides while loading whether it is enabled, so the address has to be set before
  // the test imports it.
  vi.stubEnv('VITE_ERROR_REPORT_URL', `${server.url}/errors`)
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Vitest runs a function returned from `beforeAll` as the cleanup after the tests.
  return server.close
})

test('only the reported categories leave the page, without secrets and without noise', async () => {
  const { LogCategory, logger } = await import('./logger')
  const { errorReporter } = await import('./errorReporter')
  // Dropped because `init` has not run yet; nothing is kept for later sending.
  logger.error(LogCategory.GLOBAL, 'too early', new Error('early'))
  errorReporter.init()
  errorReporter.setUser({ userId: '7', userName: 'Ada' })
  logger.error(LogCategory.BUSINESS_ERROR, 'not reported', new Error('business'))
  // The reporter itself drops this one and the next; the `ResizeObserver` one is stopped earlier,
  // by the logger's list of noise.
  logger.error(LogCategory.GLOBAL, 'dropped', 'Timeout')
  logger.error(LogCategory.GLOBAL, 'dropped', new Error('NETWORK_ERROR_500'))
  logger.error(LogCategory.GLOBAL, 'dropped', new Error('ResizeObserver loop limit exceeded'))
  const body = { password: 'hunter2', code: '123456', list: [{ credential: 'abc' }] }
  // The numeric `code: 5` is an answer code and stays, while the text `'123456'` under the same
  // name is redacted.
  logger.error(LogCategory.GLOBAL, 'PROMISE_ERROR', { status: 500, body: { code: 5, ...{ data: body } } })

  await vi.waitFor(() => expect(reports).toHaveLength(1))
  expect(reports[0]).toMatchObject({ user: { id: '7' }, breadcrumbs: [{ message: 'PROMISE_ERROR' }] })
  const text = JSON.stringify(reports[0])
  for (const secret of ['hunter2', '123456', 'abc']) expect(text).not.toContain(secret)
  expect(text).toContain('500')

  errorReporter.setUser()
  const error = new Error('x')
  // An `ErrorEvent` is no plain object, so redaction passes it on as it is, and the reporter takes
  // the stack from its inner error.
  logger.error(LogCategory.BASIC, 'after logout', new ErrorEvent('error', { message: 'Uncaught x', error }))
  await vi.waitFor(() =>
    expect(reports[1]).toMatchObject({ user: { id: 'anonymous' }, exception: { stack: error.stack } }),
  )
})
