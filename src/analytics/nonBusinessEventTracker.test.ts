// @vitest-environment happy-dom
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import type { LoginReply } from '#/foundation/api/records/people'
import { serviceHooks } from '#/foundation/api/serviceHooks'
import type { ApiExchange } from '#/foundation/net/ApiExchange'
import { startPlatform } from '../../platform/startPlatform'
import { nonBusinessEventTracker } from './nonBusinessEventTracker'
import { EventLogger } from './queue/EventLogger'

const reportAppVisit = vi.fn()
// The tracker looks the hook up on this shared object at each visit, so replacing the property is
// enough.
serviceHooks.reportAppVisit = reportAppVisit

/**
 * Hands a successful reply straight to the tracker, without any request. The method is GET even
 * for sign-ins, since the tracker checks it only for visits.
 */
function answer(url: string, data: unknown, isUnseen = false): void {
  const body = { code: 0, msg: '', msg_cn: '', key: null, data }
  const exchange: ApiExchange = {
    method: 'GET',
    url,
    data: undefined,
    status: 200,
    headers: new Headers({ 'x-request-id': 'r1' }),
    body,
    isUnseen,
  }
  nonBusinessEventTracker(exchange)
}

// Some events are sent at once.
beforeAll(async () => (await startPlatform()).close)

let reported = 0
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The queue may already hold events of earlier tests; newEvents skips that many.
  reported = EventLogger.getEventQueue().length
})
afterEach(() => vi.useRealTimers())
/**
 * Adds the type to login_success, so that a login and a sign-up can be told apart.
 */
const newEvents = () =>
  EventLogger.getEventQueue()
    .slice(reported)
    .map(({ action, properties }) => (action === 'login_success' ? `${action} ${properties.type}` : action))

test('a visit is reported for the detail of an app, neither for lists nor for what nobody sees', () => {
  const detail = '/api/community/v1/publications/ab12'
  for (const path of [
    detail,
    '/api/community/v1/publications/123',
    '/api/community/v1/publications/labels',
  ]) {
    answer(path, { id: path })
  }
  // ab12 has four characters with a digit and 123 is all digits, so both count as details. The
  // word labels has a fitting length but holds letters only, which the pattern rejects.
  expect(reportAppVisit).toHaveBeenCalledTimes(2)
  answer(detail, {}, true)
  expect(reportAppVisit).toHaveBeenCalledTimes(2)
})

test('recommended apps learn which request recommended them', () => {
  const list = [{ resource: { aiRecTraceInfo: 'own' } }, { resource: {} }]
  // The trace is written into the given objects themselves, so the list can be checked afterwards.
  // An app that has a trace keeps it.
  answer('/api/community/v1/publications/applications', { list })
  expect(list.map(({ resource }) => resource)).toEqual([
    { aiRecTraceInfo: 'own' },
    { aiRecTraceInfo: '{"requestId":"r1"}' },
  ])
})

// Each row gives a label, the end of the path, the reply and the expected events in order. Only
// the guest lacks registration_pop_up, as that is skipped for the tourist method. A reply with a
// code other than zero stops the tracker before it reports any sign-in.
test.each<[string, string, Partial<LoginReply>, string[]]>([
  [
    'a sign-in',
    'google/login',
    { register: false },
    ['autologin', 'registration_pop_up', 'login_success login'],
  ],
  ['a guest', 'tourist/login', { register: false, tourist: true }, ['autologin', 'login_success login']],
  ['a new account', 'google/login', { register: true }, ['registration_pop_up', 'login_success sign_up']],
  ['an unknown e-mail', 'email/login', { code: 110008 }, []],
  ['a guest that can’t be bound', 'google/login', { register: false, code: 110023 }, []],
])('%s reports its events', async (_, path, reply, events) => {
  answer(`/api/user/v1/accounts/${path}`, { userId: '5', ...reply })
  // A sign-up is reported by a timer after 2000 ms, which this just reaches. The async form also
  // lets promises settle, which events with awaited properties need.
  await vi.advanceTimersByTimeAsync(2000)
  expect(newEvents()).toEqual(events)
})
