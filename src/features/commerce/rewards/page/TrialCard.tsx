/*
 * Counts down the free trial and asks for the account's state anew when it runs out. The page
 * picks this card by the trial flag in the same store, so a fresh answer there can replace it with
 * the usual cards.
 */
import { Fragment, useEffect } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { i18n } from '#/foundation/i18n/i18n'
import { secondsToHms } from '#/foundation/util/DateTime'
import { useTimeLeft } from '#/ui-kit/hooks/useTimeLeft'
import cards from './cards.module.css'
import { useDeviceTime } from './useDeviceTime'

/** As long as a free trial runs, nothing else counts. */
export function TrialCard() {
  // Without a member record the deadline is 0, a moment long past, so the card counts as over and
  // fetches at once.
  const endDate = useCreditsStore(state => state.currentMember?.userMemberRecord.endDate ?? 0)
  const secondsLeft = useTimeLeft(useDeviceTime(endDate))
  const isOver = secondsLeft === 0

  // Depends on the boolean, not on the seconds: it fetches when the countdown reaches zero, not at
  // every tick.
  useEffect(() => {
    if (isOver) void useCreditsStore.getState().fetchProperty()
  }, [isOver])

  return (
    <section className={cards.trial}>
      <h2>{i18n.getHtml('Checkin_Free_Membership_Text')}</h2>
      <p>
        {i18n.get('Checkin_Expiresin_Text')}
        <bdi className={cards.clock}>
          {secondsToHms(secondsLeft).map((part, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: hours, minutes and seconds keep their places.
            <Fragment key={index}>
              {index > 0 && ':'}
              <b>{part}</b>
            </Fragment>
          ))}
        </bdi>
      </p>
    </section>
  )
}
