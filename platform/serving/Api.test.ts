/*
 * Starts one platform, signs a client in, and checks how requests are answered when their input is
 * odd, too large or incomplete, when texts hold markup, and when a fault was ordered. The tests
 * share the platform and the client, so what one of them writes to the world is still there for
 * the next. Bare `fetch` stands in for the client where a test picks its own content type or reads
 * a page.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { TestClient } from './testClient'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('plus@example.com')
})
afterAll(() => started.close())

/**
 * Where a handler pages a list by these fields, `pageSize: -3` is raised to 1, and `'99_x'` fits
 * the pattern of a cursor: with no item called "x" the page starts at place 99.
 */
const ODD = {
  id: '__proto__',
  appId: '1820000000000000028',
  cnet: [null, { id: {}, imageUrl: '../../package.json', path: '../' }],
  description: 'no list',
  content: { $text: 1 },
  resources: [null, 3, {}],
  imageParamList: [{ path: [], imageUrl: null }],
  lineItem: null,
  pageSize: -3,
  lastValue: '99_x',
  md5: '__proto__',
}

test.each([
  'POST /api/resources/v1/images/generate',
  'POST /api/resources/v1/images/atomic-power/generate',
  'POST /api/resources/v1/posts/create',
  'POST /api/interaction/v1/comment/create',
  'POST /api/community/v2/search',
  'POST /api/assets/integral/v1/user/cashier',
  'POST /api/common/v1/upload/check',
  'POST /api/resources/statistic/v1/user-behaviour',
  'POST /warehouse/events',
  'PATCH /api/resources/v1/applications',
  'DELETE /api/resources/v1/images/__proto__',
  'GET /api/community/v1/publications/constructor',
  'GET /assets/%E0%A4%A',
])('%s answers odd input with a code and a message', async address => {
  const bodies = address.startsWith('GET') ? [undefined] : [ODD, [1, null], {}]
  for (const body of bodies) {
    const { code, msg } = await client.ask(address, body)
    // 500 is the code that `answerFailure` gives to an error nobody foresaw. Any other code
    // passes, even success.
    expect(code).not.toBe(500)
    expect(msg).not.toBe('')
  }
})

test.each([
  ['POST /api/resources/v1/images/optimize', { imageId: '1' }],
  ['POST /api/resources/v1/images/optimize', { imageId: '1', async: false, newDag: true }],
  ['POST /api/community/v1/publications/felt3/favorite', { addition: true }],
])('%s refuses %o, which lacks a field or has it in the wrong place', async (address, body) => {
  // For a required field that belongs in the query, `Call` puts the query's value over the body's,
  // even when the query has none.
  expect((await client.ask(address, body)).code).toBe(-2)
})

test('what is nested without end or too large is refused, and the world can still be written', async () => {
  // Only 10,000 characters, far below the size limit, so it is the depth that gets this refused.
  const deep = `${'['.repeat(5000)}${']'.repeat(5000)}`
  const event = `{"action":"a","distinct_id":"deep","properties":{"a":${deep}}}`
  const post = async (path: string, body: string, type: string) => {
    const request = { method: 'POST', body, headers: { 'content-type': type } }
    return (await (await fetch(`${started.url}${path}`, request)).json()).code
  }
  const large = JSON.stringify('x'.repeat(5_000_000))
  expect(await post('/warehouse/errors', deep, 'application/json')).toBe(-2)
  expect(await post('/warehouse/events', event, 'application/json')).toBe(-2)
  expect(await post('/warehouse/errors', large, 'application/json')).toBe(-2)
  // Plain text passes the JSON parser by. The long text is cut to stay under the 4 MB limit and
  // reach the handlers.
  for (const body of [deep, event, large.slice(0, 1_000_000)]) {
    await post('/warehouse/errors', body, 'text/plain')
    await post('/warehouse/events', body, 'text/plain')
  }
  const { events, reports } = started.platform.world
  expect(JSON.stringify([events, reports]).length).toBeLessThan(100_000)
})

test('what people write is never markup on a page', async () => {
  const objId = started.platform.world.apps['1820000000000000014'].publication?.id
  const sent = { objId, objType: 11, content: '<img src=x onerror=alert(1)> &lt;3' }
  type Reply = { comment: { content: string } }
  const { data } = await client.ask<Reply>('POST /api/interaction/v1/comment/create', sent)
  // The `&lt;` that was typed stays as it is and does not become `&amp;lt;`.
  expect(data.comment.content).toBe('&lt;img src=x onerror=alert(1)&gt; &lt;3')
  await fetch(`${started.url}/warehouse/errors`, { method: 'POST', body: '<script>alert(1)</script>' })
  const page = await fetch(`${started.url}/platform/reports`, { headers: { accept: 'text/html' } })
  expect(await page.text()).not.toContain('<script>')
})

test('a fault on order meets the next request only', async () => {
  const address = 'GET /api/resources/v2/vavuze?productId=1&pageId=1'
  // An order without `times` counts once, so the second request below is answered as usual.
  await client.ask('POST /platform/faults', { path: 'vavuze', code: 7, msg: 'Later' })
  expect(await client.ask(address)).toMatchObject({ code: 7, msg: 'Later' })
  expect((await client.ask(address)).code).toBe(0)
  await client.ask('POST /platform/faults', { path: 'vavuze', isSilent: true })
  await expect(client.ask(address)).rejects.toThrow()
})
