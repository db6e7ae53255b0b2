/*
 * Shows the reward of the day's check-in and lets the user collect it or go on to the plans. Once
 * it is mounted, the moon fills and the newest night gets its tick. Both buttons and a tap beside
 * the card go through one leaving routine, which plays the flight and then closes the popup. The
 * shared check-in state is updated when the component unmounts, so that part doesn't depend on how
 * it was closed.
 */
import { type MouseEvent, useEffect, useRef, useState } from 'react'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { useCheckInStore } from '#/domain/plans/useCheckInStore'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import { getI18nImage } from '#/foundation/i18n/getI18nImage'
import { i18n } from '#/foundation/i18n/i18n'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { MoonPhase } from '#/ui-kit/feedback/MoonPhase'
import { NightTiles } from '../NightTiles'
import styles from './CheckInPopup.module.css'
import { flyIntoBalance } from './flyIntoBalance'
import { readTodaysCredits } from './readTodaysCredits'

const WEEK = 7
const MOON_PX = 164
/** The card has landed by then. */
const FILL_DELAY_MS = 350
const FILL_MS = 900

/** What the day's check-in has brought. Any tap sends the credits on their way into the balance. */
export function CheckInPopup() {
  const log = useRewardStore(state => state.log)
  const screenRef = useRef<HTMLDivElement>(null)
  // A ref rather than state, because a second tap may come before the next render and must already
  // see that the popup is leaving.
  const isLeaving = useRef(false)
  const filled = useFilling()
  const { continuousDays } = log

  // The log is read straight from the store, so the exposure is tracked on mount and not again
  // when the log changes. The returned function is the cleanup that books the credits on unmount.
  useEffect(() => {
    const { continuousDays: number, totalNumber: total_number } = useRewardStore.getState().log
    tracker.exposure.check_in_new({ number, total_number })
    return landInBalance
  }, [])

  async function leave(): Promise<void> {
    if (isLeaving.current) return
    isLeaving.current = true
    // The flight animates the popup's own card, so it has to end before popStack takes the popup
    // away.
    if (screenRef.current) await flyIntoBalance(screenRef.current)
    await popStack(PopupId.CheckInPopup)
  }

  function collect() {
    tracker.action.check_in_v3_button_click({ button: 'check_in' })
    void leave()
  }

  async function showPlans() {
    tracker.action.check_in_v3_button_click({ button: 'pricing' })
    // The popup is closed first, so that the paywall doesn't open underneath it or get popped in
    // its place.
    await leave()
    openPurchasePopup(PaymentLocation.CheckInPopup)
  }

  function leaveByMask({ target, currentTarget }: MouseEvent) {
    // Clicks on the card and its buttons bubble up to the screen as well; only one that hits the
    // screen itself counts.
    if (target === currentTarget) void leave()
  }

  // Tonight's tick waits until the moon begins to fill. On day 3 the tiles first show 2 nights,
  // then 3, while the moon goes from 2/7 to 3/7. The lower bound keeps a log with 0 days from
  // showing -1.
  const shownLog = { ...log, continuousDays: filled > 0 ? continuousDays : Math.max(0, continuousDays - 1) }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: the button in it does the same.
    <div ref={screenRef} className={styles.screen} onClick={leaveByMask}>
      <section className={styles.card} data-card>
        <div className={styles.top}>
          <MoonPhase phase={(continuousDays - 1 + filled) / WEEK} size={MOON_PX} className={styles.moon} />
          <img src={getI18nImage('Daily_Check_Top')} alt="" />
        </div>
        <h2 className={styles.words}>{i18n.getHtml('Checkin_V3_Popup_Desc', { day: continuousDays })}</h2>
        <NightTiles log={shownLog} tick="base-success-normal" />
        <Button size="large" block onClick={collect}>
          {i18n.get('Checkin_V3_Checkin_Button')}
        </Button>
        <Button type="ghost" onClick={showPlans}>
          {i18n.get('Checkin_V3_Try_Button')}
        </Button>
      </section>
    </div>
  )
}

/** However the popup was closed, the headers count today's credits. */
function landInBalance(): void {
  useCheckInStore.setState({ isSettled: true, unannounced: 0, collected: readTodaysCredits() })
}

/** From 0 to 1 while tonight's part of the moon fills. */
function useFilling(): number {
  const [filled, setFilled] = useState(() => (wantsLessMotion() ? 1 : 0))
  useEffect(() => {
    if (wantsLessMotion()) return
    // Frame timestamps run on the same clock as performance.now(). Frames before the start give a
    // negative part, which is clamped to 0. Halfway through, part 0.5 eases to 1 - 0.125 = 0.875.
    const start = performance.now() + FILL_DELAY_MS
    let frame = requestAnimationFrame(function fill(now) {
      const part = Math.min(1, Math.max(0, (now - start) / FILL_MS))
      // Slower towards the end.
      setFilled(1 - (1 - part) ** 3)
      if (part < 1) frame = requestAnimationFrame(fill)
    })
    // Each frame stores the id of the next one in this variable, so the cleanup cancels the
    // pending frame and not just the first.
    return () => cancelAnimationFrame(frame)
  }, [])
  return filled
}
