/*
 * Fills the screen while a task runs: a header, the waiting show with the progress it is handed,
 * and, if the caller passes onViewLater, a button to leave the task running. A click on that
 * button notes where it stood in the task store, starts the flight to the entrance, tells the
 * caller, and last considers a popup about notifications. That suggestion reads the stores
 * directly and outlives the screen, since its timer belongs to no component.
 */
import type { MouseEvent, ReactNode } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { flyTaskToEntrance } from '../entrance/flyTaskToEntrance'
import { useTaskStore } from '../tasks/useTaskStore'
import styles from './GenerateStatusScreen.module.css'
import type { GenerateWaitMaskProps } from './GenerateWaitMask'
import { WaitingShow } from './WaitingShow'

const GUIDE_DELAY_MS = 1000

/** There is always a way to leave. */
type WaysOut =
  { onBack: () => void; onViewLater?: () => void } | { onBack?: () => void; onViewLater: () => void }

type GenerateStatusScreenProps = WaysOut &
  GenerateWaitMaskProps & {
    /** Stands at the end of the header. */
    headerEnd?: ReactNode
    /** Something to do meanwhile. */
    children?: ReactNode
  }

/** The whole screen while something is made. */
export function GenerateStatusScreen({
  onBack,
  onViewLater,
  headerEnd,
  children,
  ...progress
}: GenerateStatusScreenProps) {
  function viewLater({ currentTarget }: MouseEvent) {
    // Measured first, while the button is still on the page: onViewLater may take this screen
    // away.
    const { left, top } = currentTarget.getBoundingClientRect()
    useTaskStore.setState({ animateStartPos: [left, top] })
    flyTaskToEntrance()
    onViewLater?.()
    suggestNotifications()
  }

  return (
    <div className={styles.screen} data-tone="night">
      <Header onBack={onBack} end={headerEnd} className={styles.header} />
      <WaitingShow {...progress}>{children}</WaitingShow>
      {onViewLater && (
        <div className={styles.leave}>
          <p>{i18n.get('Generate_Result_Minimize_Desc')}</p>
          <Button type="dark_secondary" size="large" block onClick={viewLater}>
            {i18n.get('Generate_Result_Minimize_Button')}
          </Button>
        </div>
      )}
    </div>
  )
}

/** Suggests notifications, at most once a day, to who would miss them. */
function suggestNotifications() {
  const { areNotificationsEnabled, checkAreNotificationsEnabled } = useUserOriginStore.getState()
  const canAsk = platform.isInApp && platform.bridgeCapabilities.isGetNotificationsEnabledAvailable
  // The cheap reasons to stay silent come first, so the fresh check below runs only for somebody
  // who could really be asked today.
  if (!canAsk || useCreditsStore.getState().isVIP || areNotificationsEnabled) return
  const today = new Date().toDateString()
  // Compares local calendar dates, not 24 hours: a popup at 23:59 does not prevent one at 00:01.
  if (localStorage.getItem(STORAGE_KEYS.VIEW_LATER_GUIDE_POPUP_DATE) === today) return
  // They may have been turned on in the system's settings meanwhile.
  if (checkAreNotificationsEnabled()) return
  // Written before the popup opens, so that a second click within the delay finds today's date and
  // starts no second timer.
  localStorage.setItem(STORAGE_KEYS.VIEW_LATER_GUIDE_POPUP_DATE, today)
  setTimeout(() => openStack(PopupId.ViewLaterGuidePopup), GUIDE_DELAY_MS)
}
