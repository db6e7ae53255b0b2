/*
 * Lets a user pick several of their apps from a paged list and send them in. A store made for each
 * user holds the pages and the begin date, while the choice itself is local state. Loading starts
 * on mount, and PagedItems asks for further pages through the same loadMore. Submitting reports
 * each chosen app, closes the popup and shows a toast.
 */
import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { AppCardMedia } from '#/domain/apps/cards/AppCardMedia'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import type { AppCardData } from '#/domain/apps/model/appCards'
import type { ApplicationId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createContestApps } from './createContestApps'
import styles from './SubmitFilterPopup.module.css'
import { SubmittedToast } from './SubmittedToast'

declare global {
  // Optional because it exists only while the popup is mounted; TypeScript also requires that for
  // the delete below.
  interface Window {
    /** For testers: when the contest began. There while apps are chosen for it. */
    CREATOR_BEGIN_CONFIG?: { beginDate: string; setBeginDate: (date: string) => void }
  }
}

const MARK_PX = 24
const SKELETON = (
  <div className={styles.wall} aria-busy>
    {repeat(4, index => (
      <Skeleton key={index} shape="picture" className={styles.picture} />
    ))}
  </div>
)

const close = () => void popStack(PopupId.SubmitFilterPopup)

/** A creator chooses which of their apps take part in the contest. */
export function SubmitFilterPopup() {
  const userId = useUserStore(({ userState }) => userState.userId ?? '')
  // A change of user remounts Choice, which drops the old store, the loaded apps and the ticks
  // together.
  return <Choice key={userId} userId={userId} />
}

function Choice({ userId }: { userId: string }) {
  // The initializer runs once per mount and ignores a later userId, so this relies on the key set
  // by the parent.
  const [store] = useState(() => createContestApps(userId))
  const { apps, beginDate, loadMore, setBeginDate } = useStore(store)
  const hasApps = apps.items.length > 0
  // Holds resource ids, in the order of choosing. The list's React keys use app.id instead, so the
  // two must not be mixed.
  const [chosen, setChosen] = useState<ApplicationId[]>([])
  // An empty list counts as an answer only when no page is left; before that it may just not have
  // loaded.
  const isKnown = hasApps || !apps.hasMore
  const hasReported = useRef(false)

  // The void keeps the promise from being returned to React, which expects a cleanup function or
  // nothing.
  useEffect(() => void loadMore(), [loadMore])

  useEffect(() => {
    // The ref limits the report to one per mount, even if hasApps changes later.
    if (!isKnown || hasReported.current) return
    hasReported.current = true
    tracker.action.choose_filter_show({ type: hasApps ? 'have_filter' : 'no_filter' })
  }, [isKnown, hasApps])

  // Runs again when the date changes, so the object on window shows the current beginDate and not
  // the one from mounting.
  useEffect(() => {
    window.CREATOR_BEGIN_CONFIG = {
      beginDate,
      setBeginDate: date => {
        console.log('The creator contest takes apps from', date)
        void setBeginDate(date)
      },
    }
    return () => {
      delete window.CREATOR_BEGIN_CONFIG
    }
  }, [beginDate, setBeginDate])

  function toggle(id: ApplicationId) {
    // Builds a new array so that React sees a change: with a and b chosen, toggling a leaves b,
    // and toggling it again gives b, a.
    setChosen(chosen.includes(id) ? chosen.filter(other => other !== id) : [...chosen, id])
  }

  function submit() {
    // The button has interactiveDisabled, so a press with nothing chosen is counted here and goes
    // no further.
    if (chosen.length === 0) {
      tracker.action.submit_filter_disabled_click({ type: 'Unchecked' })
      return
    }
    // Two chosen apps give two events with the same user_id.
    for (const app_id of chosen) tracker.action.submit_filter({ app_id, user_id: userId })
    close()
    Toast.custom(<SubmittedToast />)
  }

  return (
    <div className={styles.sheet}>
      <div className={styles.head}>
        <SheetHeader title={i18n.get('Creator_Event_Page_Choosefilter')} onClose={close} />
      </div>
      <div className={styles.scroller}>
        <PagedItems
          list={apps}
          loadMore={loadMore}
          skeleton={SKELETON}
          empty={<ErrorView type={ErrorViewType.ACTIVITY_SUBMIT_EMPTY} />}
        >
          {items => (
            <div className={styles.wall}>
              {items.map(app => (
                <AppChoice
                  key={app.id}
                  app={app}
                  isChosen={chosen.includes(app.resource.id)}
                  onToggle={() => toggle(app.resource.id)}
                />
              ))}
            </div>
          )}
        </PagedItems>
      </div>
      {hasApps && (
        <footer className={styles.end}>
          <Button size="large" block disabled={!chosen.length} interactiveDisabled onClick={submit}>
            {i18n.get('Creator_Event_Page_Submit1')}
            {chosen.length > 0 && ` (${chosen.length})`}
          </Button>
        </footer>
      )}
    </div>
  )
}

interface AppChoiceProps {
  app: AppCardData
  isChosen: boolean
  onToggle: () => void
}

/**
 * Keeps no state of its own: the parent's list decides isChosen, and aria-pressed tells screen
 * readers the same as the icon. The bdi element keeps a name in a right-to-left script from
 * disturbing the text around it.
 */
const AppChoice = ({ app, isChosen, onToggle }: AppChoiceProps) => (
  <button type="button" aria-pressed={isChosen} className={styles.app} onClick={onToggle}>
    <span className={styles.picture}>
      <AppCardMedia image={app.samples[0]} data={app} width={window.innerWidth / 2} />
    </span>
    <SvgIcon
      icon={isChosen ? 'base-checkBox-select' : 'base-checkBox-normal'}
      size={MARK_PX}
      className={styles.mark}
    />
    <bdi className={styles.name}>{app.name}</bdi>
  </button>
)
