// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { useCreatorActivityStore } from '#/domain/apps/contest/useCreatorActivityStore'
import { renderView } from '#/foundation/renderView.fixture'
import { CreatorActivityBanner } from './CreatorActivityBanner'

const { india, indonesia, philippines } = COUNTRY_IDS

// The first two rows meet all conditions. The others break one each: the country, the right to
// remix, the end date. The year 2999 keeps the contest open whenever the test runs.
test.each([
  { end: '2999-01-01', remixEnable: true, countryId: india, isShown: true },
  { end: '2999-01-01', remixEnable: true, countryId: indonesia, isShown: true },
  { end: '2999-01-01', remixEnable: true, countryId: philippines, isShown: false },
  { end: '2999-01-01', remixEnable: false, countryId: india, isShown: false },
  { end: '2020-01-01', remixEnable: true, countryId: india, isShown: false },
])('$end, may remix: $remixEnable, country $countryId', async ({ end, remixEnable, countryId, isShown }) => {
  // The stores outlive a single row, so each row sets all three values.
  useCreatorActivityStore.getState().setActivityEndDate(end)
  useUserBehaviorStore.setState({ remixEnable })
  useUserStore.setState({ userState: { curReqInfo: { countryId, countrySupportLanguageList: [] } } })
  const { host } = await renderView(<CreatorActivityBanner />)
  // The banner itself is the button, so no button means that nothing was rendered.
  expect(host.querySelector('button') !== null).toBe(isShown)
})
