// @vitest-environment happy-dom
import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { emptyBucket } from '#/account/model/billing'
import { useCreditsStore } from '#/account/useCreditsStore'
import { TrackClickClass } from '#/foundation/markers'
import { renderView } from '#/foundation/renderView.fixture'
import { dataWareHouse } from './context/loggingContext'
import { GlobalClickTracker } from './GlobalClickTracker'

const { SUBSCRIBE_GENERATE, SUBSCRIBE_TOP, LOGIN_GENERATE } = TrackClickClass

// `look` notes the location during the element's own click handler, so each entry shows what the
// tracker had recorded by then.
test('a click inside a marked element tells where it was, before the element reacts', async () => {
  const seen: string[] = []
  const look = () => seen.push(dataWareHouse.subscribeLocation)
  await renderView(
    <GlobalClickTracker watchAddress={() => () => {}}>
      <button type="button" id="plain" onClick={look} />
      <button type="button" className={SUBSCRIBE_TOP} onClick={look}>
        <i id="icon" />
      </button>
      <button type="button" id="run" className={`${SUBSCRIBE_GENERATE} ${LOGIN_GENERATE}`} onClick={look} />
    </GlobalClickTracker>,
  )
  // The click effects come by a dynamic import; until it is done no element counts as marked.
  await vi.dynamicImportSettled()
  const click = (id: string) => act(async () => document.getElementById(id)?.click())

  await click('plain')
  await click('icon')
  // With 5 free credits the generate click leads to no purchase, so `'top'` stays from the click
  // before.
  useCreditsStore.setState({ isKnown: true, freeCredit: { ...emptyBucket('free'), effective: 5 } })
  await click('run')
  useCreditsStore.setState({ freeCredit: emptyBucket('free') })
  await click('run')
  // Plain, icon, generate with credits, generate without: the last one replaces `'top'`. The login
  // class on the same button sets `location` both times.
  expect(seen).toEqual(['none', 'top', 'top', 'generate'])
  expect(dataWareHouse.location).toBe('generate')
})
