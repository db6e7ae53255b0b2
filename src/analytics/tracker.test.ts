// @vitest-environment happy-dom
import { beforeAll, beforeEach, expect, expectTypeOf, test, vi } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import type { UserInfo } from '#/foundation/api/records/people'
import { startPlatform } from '../../platform/startPlatform'
import { trackAppClick, trackGenerateButtonClick } from './actionReports'
import { getTraceInfo, updateLogging } from './context/loggingContext'
import { trackRecorder } from './context/trackRecorder'
import { reportPostExposure } from './exposure/exposureReports'
import { loggingEvent } from './loggingEvent'
import { commercialEventCache, setPurchaseContext } from './purchases/commercialEventCache'
import { EventLogger } from './queue/EventLogger'
import { tracker } from './tracker'
import { AdConversions } from './visitor/AdConversions'

/**
 * Reads the newest record at the moment of the call, so look before reporting the next event. An
 * empty queue fails the test at once.
 */
const lastRecord = () => EventLogger.getEventQueue().at(-1) ?? expect.fail('nothing was queued')
/**
 * Replaces the whole userState, so an empty object signs the user out.
 */
const signIn = (user: Partial<UserInfo>) => useUserStore.setState({ userState: user })

// Some events are sent at once.
beforeAll(async () => (await startPlatform()).close)
// Resets the user and the two locations. The event queue and the commercial cache are not cleared
// here, so tests look at the last record or compare lengths.
beforeEach(() => {
  signIn({})
  Object.assign(trackRecorder.source, { location1: '', location2: '' })
  vi.spyOn(console, 'error').mockImplementation(() => {})
})

test('a record names the visitor, or the user once somebody is signed in', () => {
  tracker.action.tabbar_click({ current_tab: 'home' })
  expect(lastRecord()).toMatchObject({
    action: 'tabbar_click',
    theme: 'behaviour',
    user_id: '',
    uniqueId: expect.stringMatching(/^[\w-]{24}$/),
    properties: { current_tab: 'home', product: 'lunor', user_version: 'non_app', device_type: 'PC' },
  })
  // A signed-in guest: even with tourist set, is_visitor stays out, because visitorProperty also
  // wants a device id.
  signIn({ userId: '7', tourist: true })
  tracker.action.tabbar_click({ current_tab: 'home' })
  expect(lastRecord()).toMatchObject({ user_id: '7', uniqueId: '' })
  // A browser has no device id and so no guests.
  expect(lastRecord().properties).not.toHaveProperty('is_visitor')
})

// The spread order in send decides this: product stands before the caller's properties, the common
// properties after them. So 'other' replaces the product, while app_version '9' gives way to the
// empty stored one.
test('callers may name the product, but not who the user is', () => {
  const given = { product: 'other', vip_status: 'plus', app_version: '9' }
  tracker.action.tabbar_click({ current_tab: 'home', ...given })
  expect(lastRecord().properties).toMatchObject({ product: 'other', app_version: '' })
  expect(lastRecord().properties.vip_status).not.toBe('plus')
})

// The context holds both locations, yet try_it_button_click is expected to receive location1
// alone.
test('locations come from the context, for the events that have them', () => {
  Object.assign(trackRecorder.source, { location1: 'discover', location2: 'like' })
  tracker.action.try_it_button_click({})
  expect(lastRecord().properties.location1).toBe('discover')
  expect(lastRecord().properties).not.toHaveProperty('location2')
  tracker.action.video_function_click({ location2: 'own' })
  // The post-processor's answer is spread over the caller's properties, so fillLocations must not
  // return the context's 'like' when the caller gave 'own'.
  expect(lastRecord().properties.location2).toBe('own')
  // The visit group is defined without a post-processor, so the context's locations do not reach
  // it.
  tracker.visit.page_exposure({ before: 'a', after: 'b' })
  expect(lastRecord().properties).not.toHaveProperty('location1')
})

test('a commercial event carries what the earlier ones knew, the post only once', () => {
  commercialEventCache.setCacheKey('function_type', 'generate')
  setPurchaseContext('app1', 'post1')
  tracker.commercial.pricing_popup({ chatbot_id: 'bot', pricing_plan_type: 'pricing_premium_page' })
  expect(lastRecord()).toMatchObject({
    theme: 'commercial',
    properties: { app_id: 'app1', post_id: 'post1' },
  })
  // After this switch the next event is expected without app_id as well as without the post.
  commercialEventCache.setCacheKey('function_type', 'chatbot_conversation')
  // An explicit undefined must not hide the remembered plan type; the cache's answer is spread
  // last and restores it.
  tracker.commercial.pay_result({ pricing_plan_type: undefined })
  expect(lastRecord().properties).toMatchObject({
    chatbot_id: 'bot',
    pricing_plan_type: 'pricing_premium_page',
  })
  expect(lastRecord().properties).not.toHaveProperty('post_id')
  expect(lastRecord().properties).not.toHaveProperty('app_id')
})

test('only a payment that succeeds is a conversion, and it leaves earlier failures behind', () => {
  // The spy still runs the real method. It counts calls, not conversions sent, since the
  // once-per-browser check sits inside subscribeTrack.
  const count = vi.spyOn(AdConversions, 'subscribeTrack')
  commercialEventCache.dataWareHandle('pay_result', { is_success: false, failure_reason: 'No funds' })
  expect(count).not.toHaveBeenCalled()
  // No failure_reason is passed here, so finding one in the last record would mean that 'No funds'
  // had leaked from the failed payment.
  commercialEventCache.dataWareHandle('pay_result', { is_success: true })
  expect(count).toHaveBeenCalledOnce()
  expect(lastRecord().properties).not.toHaveProperty('failure_reason')
})

test('the report wrappers fill in what the feeds have told', async () => {
  // Awaited, so that the trace of app1 is known before it is looked up.
  await loggingEvent('app_exposure_direct', { arrList: [{ app_id: 'app1', trace_info: 'why' }] })
  expect(getTraceInfo('app1')).toBe('why')
  trackAppClick({ app_id: 'app1' })
  expect(lastRecord().properties).toMatchObject({ trace_info: 'why', is_banner: false })
  // An empty trace counts as given; 'why' is filled in only when the trace is left out.
  trackAppClick({ app_id: 'app1', trace_info: '' })
  expect(lastRecord().properties.trace_info).toBe('')

  const run = {
    generate_location: 'create',
    short_id: 'ab12',
    app_id: 'app1',
    origin: 'home',
    ability_name: 'orvo',
  }
  trackGenerateButtonClick({
    ...run,
    object_type: 'image',
    button_type: 'normal',
    trace_info: '',
    credit: 0,
  })
  // A credit of 0 and a left-out multiple both become 1.
  expect(lastRecord().properties).toMatchObject({ credit: 1, multiple: 1 })

  // With no items to describe the post, its topic falls back to 'no_topic' and the tag to 'All'.
  reportPostExposure(['p1'], 'discover', [])
  expect(lastRecord().properties).toMatchObject({
    exposureList: [{ post_id: 'p1', topic_id: 'no_topic' }],
    tag_id: 'All',
  })
})

test('the logger completes events and refuses those that lack something', async () => {
  updateLogging({ userLocation: 'rank_page' })
  await loggingEvent('profile_enter', { userId: '8' })
  expect(lastRecord().properties).toMatchObject({ userId: '8', location: 'rank_page' })
  // The location set by updateLogging serves one event; the same call again falls back to 'other'.
  await loggingEvent('profile_enter', { userId: '8' })
  expect(lastRecord().properties.location).toBe('other')

  const before = EventLogger.getEventQueue().length
  // Nobody is signed in and save_app is among the actions that require a login, so a visitor id is
  // not enough. Refusal shows as undefined, not as an exception.
  expect(await loggingEvent('save_app', { app_id: 'app1' })).toBeUndefined()
  // The cast gets the missing value past the compiler, to show that a gap inside the properties
  // also stops the event.
  expect(await loggingEvent('new_feature_confirm', { origin: undefined as never })).toBeUndefined()
  expect(EventLogger.getEventQueue()).toHaveLength(before)
})

test('a new account reports who invited it, before the account itself is posted', async () => {
  // Without an answer the text is empty and JSON.parse throws, so a register event that was not
  // posted fails the test.
  const text =
    (await loggingEvent('register', { user_id: '9', method: 'email', is_visitor: false }))?.data ?? ''
  expect(JSON.parse(text)).toMatchObject({
    user_id: '9',
    uniqueId: expect.stringMatching(/./),
    properties: { isShared: false, appDownloadOrigin: 'none', inviter: '', location: 'none' },
  })
})

// These are checks for the compiler. At run time the proxy behind tracker.action answers to any
// name, so a misspelt event would go unnoticed there.
test('the catalogue decides what compiles', () => {
  expectTypeOf(tracker.action).not.toHaveProperty('tabbar_clicked')
  expectTypeOf(tracker.visit).not.toHaveProperty('like')
  // Optional keys count in keyof too, so adding even an optional property to tabbar_click breaks
  // this line.
  expectTypeOf<keyof Parameters<typeof tracker.action.tabbar_click>[0]>().toEqualTypeOf<'current_tab'>()
  expectTypeOf(tracker.action.like).parameter(0).toHaveProperty('state').toEqualTypeOf<1 | -1>()
  // A page alone must not satisfy back_click, which keeps its other properties compulsory.
  expectTypeOf<{ page: string }>().not.toExtend<Parameters<typeof tracker.action.back_click>[0]>()
  expectTypeOf<'leaving'>().not.toExtend<Parameters<typeof loggingEvent>[0]>()
})
