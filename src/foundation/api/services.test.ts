// @vitest-environment happy-dom
import type { RequestListener } from 'node:http'
import { beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { startServer } from '#/foundation/testPage.fixture'
import type { Publication } from './records/apps'

/** The last request: its query and body in one, with the texts of a form. */
let sent: { method?: string; path?: string; data: Record<string, unknown> } = { data: {} }

/**
 * Stands in for the backend: records each request in `sent` and answers success with null data,
 * whatever was asked. The tests therefore judge what the services send, not what they make of a
 * reply.
 */
const answer: RequestListener = async (request, response) => {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk)
  // Joined before decoding, so that a character whose bytes fall into two chunks stays whole.
  const body = Buffer.concat(chunks).toString()
  const { pathname, searchParams } = new URL(request.url ?? '', 'http://localhost')
  const isForm = request.headers['content-type']?.startsWith('multipart')
  // In a form, only a name directly followed by a blank line matches. File parts have more after
  // the name and are skipped, which leaves the one-line text fields. A request without a body
  // counts as {}.
  const fields = isForm
    ? Object.fromEntries(
        [...body.matchAll(/name="(\w+)"\r\n\r\n(.*)\r\n/g)].map(([, name, text]) => [name, text]),
      )
    : JSON.parse(body || '{}')
  // A body field wins over a query field of the same name. Query values are always text, which is
  // why the tables below expect 'true' and '10' for requests that use the query.
  sent = { method: request.method, path: pathname, data: { ...Object.fromEntries(searchParams), ...fields } }
  response.writeHead(200, { 'Content-Type': 'application/json' })
  response.end(JSON.stringify({ code: 0, msg: '', msg_cn: '', key: null, data: null }))
}

let apis: Awaited<ReturnType<typeof load>>

/**
 * Imports the services only when called, after the server has started, and merges their exports
 * into one object. The `serviceHooks` in it is the module's single instance, so a hook set by a
 * test reaches the services too.
 */
async function load() {
  return {
    ...(await import('./accountApi')),
    ...(await import('./chatbotApi')),
    ...(await import('./commentApi')),
    ...(await import('./publicationApi')),
    ...(await import('./serviceHooks')),
    ...(await import('./taskPendApi')),
    ...(await import('./userSceneApi')),
  }
}

beforeAll(async () => {
  const server = await startServer(answer)
  apis = await load()
  // Vitest runs a function returned from `beforeAll` once the tests are over, so this shuts the
  // server down.
  return server.close
})
beforeEach(() => {
  // Without a `path`, an unchanged `sent` also proves that no request was made.
  sent = { data: {} }
  Object.assign(apis.serviceHooks, { getDeviceId: () => '', logEvent: () => {} })
})

describe('requests carry what the services add', () => {
  // Each row has a title, a call and the fields expected. The calls are wrapped in functions
  // because the table is built before `beforeAll` has filled `apis`.
  test.each<[string, () => Promise<unknown>, Record<string, unknown>]>([
    [
      'apps of an unknown label, the most run first',
      () => {
        // Set inside the call, hence before the request: the label 'abc' is then replaced by '77',
        // and sort type 111 goes out as an empty text.
        apis.serviceHooks.getDefaultLabelId = () => '77'
        return apis.publicationApi.getAppsApi({ labelId: 'abc', sortType: 111, keyword: 'a&b' })
      },
      { labelId: '77', sortType: '', keyword: 'a&b', needPostData: 'true', appOrigin: '100000' },
    ],
    [
      'apps of a label',
      () => apis.publicationApi.getAppsApi({ labelId: '12', sortType: 1, keyword: 'x' }),
      { labelId: '12', sortType: '1' },
    ],
    [
      'comments, two of them on top',
      () => apis.commentApi.getCommentList({ objId: '5', objType: 5, topId: ['1', '2'], lastValue: '' }),
      { topId: '1,2', pageSize: '10', lastValue: undefined },
    ],
    [
      'a conversation, always the newest first',
      () => apis.chatbotApi.getChatbotHistory('9', { sortType: 3 } as object),
      { conversationId: '9', sortType: '15' },
    ],
    ['one task to delete', () => apis.taskPendApi.deletePendingTasks('4'), { taskIds: ['4'] }],
    [
      'a composite without its size',
      () => apis.userSceneApi.compositeGenerate({ id: '3' }),
      { width: '0', height: '0', md5: '' },
    ],
    [
      'a phone number for a code',
      () => apis.accountApi.postSendPhoneCode('139', 'register_and_login'),
      { phone: '+86 139' },
    ],
  ])('%s', async (_what, call, data) => {
    await call()
    // Other fields may be sent as well. An undefined value in the table means that the field must
    // be absent: `defined` takes it out of this comparison, and the loop below checks that it was
    // not sent.
    expect(sent.data).toEqual(expect.objectContaining(defined(data)))
    for (const name of Object.keys(data))
      if (data[name] === undefined) expect(sent.data).not.toHaveProperty(name)
  })
})

const MD5_OF_SECRET = '5ebe2294ecd0e0f08eab7690d2a6ee69'

describe('a login on a device that the host knows', () => {
  // The last column names fields that must not be sent. A google login without `operate` gets 1,
  // while a given 0 has to survive, so the default may not replace every falsy value.
  test.each([
    ['tourist', {}, { deviceId: 'd1' }, ['operate']],
    ['google', { credential: 'c' }, { deviceId: 'd1', operate: 1, credential: 'c' }, []],
    ['google', { credential: 'c', operate: 0 as const }, { deviceId: 'd1', operate: 0 }, []],
    ['email', { email: 'a@b.c', password: 'secret' }, { password: MD5_OF_SECRET }, []],
  ] as const)('%s %o', async (type, body, data, missing) => {
    // `beforeEach` has just emptied the device id, so it has to be set anew for each row.
    apis.serviceHooks.getDeviceId = () => 'd1'
    await apis.accountApi.postLogin(body, type)
    expect(sent.path).toBe(`/api/user/v1/accounts/${type}/login`)
    expect(sent.data).toMatchObject(data)
    for (const name of missing) expect(sent.data).not.toHaveProperty(name)
  })
})

test('an app that came with the page needs no request, any other does', async () => {
  const reportAppVisit = vi.fn()
  apis.serviceHooks.reportAppVisit = reportAppVisit
  const preloaded = { id: '1', resource: { shortId: 'ab12' } } as Publication
  window.appDetailData = preloaded
  const reply = await apis.publicationApi.getUserApplication('ab12')
  // Three things at once: the preloaded app is returned, no request reached the server, and the
  // visit was reported exactly once, with that app.
  expect([reply.data, sent.path, reportAppVisit.mock.calls]).toEqual([preloaded, undefined, [[preloaded]]])
  await apis.publicationApi.getUserApplication('../cd34')
  // The slash in the id is escaped, so "../cd34" stays a single path segment and cannot lead to
  // another address.
  expect(sent.path).toBe('/api/community/v1/publications/..%2Fcd34')
  window.appDetailData = undefined
})

/**
 * Drops only undefined; empty texts stay, so an expected '' is still compared.
 */
function defined(data: Record<string, unknown>): Record<string, unknown> {
  return Object.fromEntries(Object.entries(data).filter(([, value]) => value !== undefined))
}
