// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { choosePlanKeys } from './choosePlanKeys'

// The empty annex stands for an account without a country: choosePlanKeys turns that into '' and
// treats it like a country other than India.
test.each([
  ['India', { countryId: COUNTRY_IDS.india }, 'standard-subscribe-week-399-price-india'],
  ['a country that nobody knows', {}, 'standard-subscribe-week-3lowprice-others'],
])('who lives in %s is offered the week that is sold there', async (_where, annex, week) => {
  // Without a createDate, or with inited still false, no choice starts and the wait below runs
  // out. The expected key doubles as the user id, which gives each case its own user.
  useUserStore.setState({ userState: { userId: week, annex, createDate: '2026-01-01 08:00:00' } })
  useCreditsStore.setState({ inited: true })
  const stop = choosePlanKeys()
  await vi.waitUntil(() => commercialStore.getState().isSVipSubscribeFinal)
  expect(commercialStore.getState().subscribeForSVIP.standardWeekSubscribeKey).toBe(week)
  stop()
})
