// @vitest-environment happy-dom
import type { IncomingHttpHeaders, RequestListener } from 'node:http'
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'
import english from '../../../translations/en-US.json'

type Answer = { status?: number; body?: unknown; delayMs?: number }

/**
 * Shared between the tests and the server: a test sets it before its call, and beforeEach puts
 * back a plain success.
 */
let answer: Answer = {}
let requests: { method?: string; url?: string; headers: IncomingHttpHeaders; body: string }[] = []
/**
 * Records the request once its body has been read in full, then answers after the delay. Status
 * and delay are taken at that moment, but the body only when the timer fires.
 */
const respond: RequestListener = async (request, response) => {
  let body = ''
  for await (const part of request) body += part
  requests.push({ method: request.method, url: request.url, headers: request.headers, body })
  const { status = 200, delayMs = 0 } = answer
  setTimeout(() => {
    response.writeHead(status, { 'Content-Type': 'application/json', 'X-Request-Id': 'r1' })
    response.end(JSON.stringify(answer.body))
  }, delayMs)
}

/**
 * `more` is spread last, so a test can replace any member, for example `msg` or `data`.
 */
const reply = (code: number, more: object = {}) => ({
  code,
  msg: 'Sorry',
  msg_cn: '',
  key: null,
  data: null,
  ...more,
})

/**
 * The client is imported here and not at the top because it builds its fixed headers while
 * loading: the page address and the stored version must be in place first. Later calls set the
 * hook and the channel again, which undoes what a test has changed.
 */
async function load() {
  const { httpClient } = await import('./httpClient')
  const { serviceHooks } = await import('#/foundation/api/serviceHooks')
  const { errorText } = await import('./errorText')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { i18n } = await import('#/foundation/i18n/i18n')
  i18n.init('en-US', english)
  const { deliveryChannel } = await import('./deliveryChannel')
  serviceHooks.hasCredits = () => true
  deliveryChannel.name = 'meta'
  return { httpClient, serviceHooks, errorText, useToastStore }
}

beforeAll(async () => {
  const server = await startServer(respond, '/ja/app/1')
  // Lies outside the printable ASCII that getAppVersion accepts, so the version header has to
  // arrive empty.
  localStorage.setItem('app_version', '猫')
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // Vitest runs a function returned from beforeAll as the teardown, which closes the server.
  return server.close
})
beforeEach(() => {
  answer = { body: reply(0) }
  requests = []
})

test('a lost connection is said as such', async () => {
  const { errorText } = await load()
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
  expect(errorText()).toBe(english.Common_No_Connection_Toast)
  // Puts `onLine` back, or later tests would get the words for a lost connection in place of the
  // general text.
  vi.restoreAllMocks()
})

describe('what the caller sees', () => {
  // Columns: name, what the server answers, how the call settles, and what errorText makes of the
  // result. A 500 hides the server's "Sorry" behind the general text, while a 403 still shows it.
  // A 202 passes without a code and rejects with one.
  test.each<[string, Answer, 'resolves' | 'rejects', string]>([
    ['success', { body: reply(0, { data: 5 }) }, 'resolves', english.Common_Try_Later_Toast],
    ['refusal with the server’s words', { body: reply(5) }, 'resolves', 'Sorry'],
    ['refusal with our words', { body: reply(411003) }, 'resolves', english.Common__BusyService_Toast],
    ['silent code', { body: reply(324004) }, 'resolves', 'Sorry'],
    ['message code', { body: reply(888888) }, 'rejects', 'Sorry'],
    ['other 2xx without code', { status: 202, body: {} }, 'resolves', english.Common_Try_Later_Toast],
    ['other 2xx with a code', { status: 202, body: reply(5) }, 'rejects', 'Sorry'],
    ['error status', { status: 500, body: reply(1) }, 'rejects', english.Common_Try_Later_Toast],
    ['refusal by status', { status: 403, body: reply(1) }, 'rejects', 'Sorry'],
    ['time-out', { delayMs: 400 }, 'rejects', english.Common_Try_Later_Toast],
  ])('%s', async (name, given, outcome, words) => {
    const { httpClient, errorText } = await load()
    answer = given
    const config = name === 'time-out' ? { timeout: 200 } : {}
    const call = httpClient.post({ url: '/api/x', data: { password: 'abc' }, config })
    // Both outcomes become a pair, so that a rejection can be compared instead of ending the test.
    const [seen, result] = await call.then(
      body => ['resolves', body] as const,
      (reason: unknown) => ['rejects', reason] as const,
    )
    expect(seen).toBe(outcome)
    if (name !== 'success') expect(errorText(result)).toBe(words)
    // The answer takes 400 ms and the call allows 200. Such a call rejects with no reason at all.
    if (name === 'time-out') expect(result).toBeUndefined()
    if (name === 'error status') {
      expect(result).toMatchObject({ status: 500, body: { code: 1 } })
      // What is thrown and logged holds the reply only, never the password that was sent.
      expect(JSON.stringify(result)).not.toContain('abc')
    }
  })

  test('a message code shows its message', async () => {
    const { httpClient, useToastStore } = await load()
    answer = { body: reply(888888, { msg: 'Back at noon' }) }
    // The code rejects the call after the notice has been shown, so the rejection is swallowed
    // here.
    await httpClient.get({ url: '/api/x' }).catch(() => {})
    expect(useToastStore.getState().notices.at(-1)).toMatchObject({ kind: 'info', content: 'Back at noon' })
  })

  test('a cancelled call rejects as cancelled', async () => {
    const { httpClient } = await load()
    answer = { delayMs: 300 }
    const controller = new AbortController()
    const call = httpClient.get({ url: '/api/x', config: { signal: controller.signal } })
    // Aborted at 50 ms, well before the answer at 300. Only an abort by the caller's own signal
    // gives an AbortError; the timer's gives an empty rejection.
    setTimeout(() => controller.abort(), 50)
    await expect(call).rejects.toMatchObject({ name: 'AbortError' })
  })

  test.each([
    ['the same user', 'u1', 1],
    ['the next user', 'u2', 0],
  ])('a list is kept for %s', async (_name, userId, times) => {
    const { httpClient } = await load()
    const { requestCache } = await import('./requestCache')
    const { currentUser } = await import('#/foundation/state/currentUser')
    // Finding nothing in the cache sends the call to the server, the only way that leads to a
    // write.
    vi.spyOn(requestCache, 'read').mockResolvedValue(undefined)
    // The reset drops the calls counted in the row before.
    const write = vi.spyOn(requestCache, 'write').mockReset().mockResolvedValue()
    answer.delayMs = 200
    currentUser.id = 'u1'
    const list = httpClient.get({ url: '/api/x', config: { cache: true } })
    // The user may change only after the request has reached the server; the delay of 200 ms
    // leaves time for that before the reply comes.
    await vi.waitFor(() => expect(requests).toHaveLength(1))
    currentUser.id = userId
    await list
    expect(write).toHaveBeenCalledTimes(times)
  })

  test('the end of the session is told', async () => {
    const { httpClient } = await load()
    const { authEvents } = await import('#/foundation/events/authEvents')
    const clearUser = vi.fn()
    authEvents.on('sessionEnded', clearUser)
    answer = { body: reply(100008) }
    // Needs no catch: with status 200 this code resolves like other refusals, and the event is
    // sent on the way.
    await httpClient.get({ url: '/api/x' })
    expect(clearUser).toHaveBeenCalledOnce()
  })
})

describe('what is sent', () => {
  test('headers, and the language where content depends on it', async () => {
    const { httpClient } = await load()
    // The `&` must arrive encoded and the undefined value not at all. The language comes from the
    // page address, which begins with /ja/.
    await httpClient.get({
      url: '/api/resources/v1/posts/list',
      data: { labelId: 'a&b', lastValue: undefined },
    })
    await httpClient.post({
      url: '/api/resources/v1/images/generate',
      data: { language: 'en_US', cnet: [{ imageUrl: 'a' }, { imageUrl: '' }] },
    })
    // The path is a localized one, yet a PATCH must get no language added: its body stays `{}`.
    await httpClient.patch({ url: '/api/resources/v1/posts/list', data: {} })
    expect(requests[0]?.url).toBe('/api/resources/v1/posts/list?labelId=a%26b&language=ja_JP')
    expect(requests[0]?.headers).toMatchObject({
      'x-language': 'ja-JP',
      'x-app-version': '',
      'x-app-origin': '100000',
      'x-delivery-channel': 'meta',
    })
    expect(JSON.parse(requests[1]?.body ?? '')).toEqual({ language: 'ja_JP', cnet: [{ imageUrl: 'a' }] })
    expect(requests[2]?.body).toBe('{}')
  })

  test('no run without credits', async () => {
    const { httpClient, serviceHooks, errorText } = await load()
    serviceHooks.hasCredits = () => false
    const call = httpClient.post({ url: '/api/resources/v1/images/optimize', data: {} })
    await expect(call).rejects.toThrow('No credits left')
    // The same promise is awaited a second time, so there is still one call. errorText finds what
    // it needs in the error's `cause`.
    expect(errorText(await call.catch(reason => reason))).toBe(english.Svip_Toast_OutofCredits)
    expect(requests).toEqual([])
  })

  test('an enhancement carries its stored context once, and a damaged one stops nothing', async () => {
    const { httpClient } = await load()
    const { requestEvents } = await import('#/foundation/events/requestEvents')
    const report = vi.fn()
    requestEvents.on('enhancementRequested', report)
    const enhance = () =>
      httpClient.post({ url: '/api/resources/v1/images/optimize', data: { imageId: '7' } })
    localStorage.setItem('taskOptimize', '{"from":"result"}')
    await enhance()
    localStorage.setItem('taskOptimize', '{damaged')
    await enhance()
    // Exactly two reports: the first has the stored `from`, the second only the id, as the damaged
    // text gives nothing and must not stop the call.
    expect(report.mock.calls).toEqual([[{ imgId: '7', from: 'result' }], [{ imgId: '7' }]])
  })
})
