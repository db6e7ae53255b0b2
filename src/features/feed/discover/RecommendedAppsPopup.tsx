/*
 * Shows recommended apps as an endless row of slides, with a loading sign while there are none.
 * Mounting starts the load, the apps are read from the entry store, and each new list that is not
 * empty is reported as shown. A slide stays for the length of its film once that is known, and
 * otherwise for a fixed time. Trying an app goes through `requireLogin`, whose callback closes
 * this popup and opens the detail page.
 */
import { type SyntheticEvent, useEffect, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useEntryStore } from '#/account/useEntryStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { useIsCovered } from '#/navigation/useIsCovered'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { LoadingIndicator } from '#/ui-kit/feedback/LoadingIndicator'
import { SlideTrack } from '#/ui-kit/lists/SlideTrack'
import { loadRecommendedApps } from '../inserts/loadRecommendedApps'
import styles from './RecommendedAppsPopup.module.css'

const APP_SOURCE = 'onboarding_old'
/**
 * For pictures, and for films whose length is not known yet.
 */
const PICTURE_MS = 3000

const close = () => popStack(PopupId.RecommendAppPopup)

/**
 * Runs once for the whole list and not slide by slide, so the report also names apps whose slide
 * has not come up.
 */
function reportShow(apps: AppCardData[]): void {
  useUserBehaviorStore.getState().setAppCommendPopupExposed(true)
  tracker.action.is_read({ scene: 'app_commend_popup' })
  tracker.visit.page_exposure_direct({ app_source: APP_SOURCE })
  const exposureList = apps.map(app => ({
    app_id: app.resource.id,
    trace_info: app.resource.aiRecTraceInfo ?? '',
    user_scene: userSceneName(app),
    ability_name: getAbilityName(app),
    app_source: APP_SOURCE,
    commend_label: app.resource.source,
  }))
  tracker.exposure.app_exposure_direct({ exposureList })
}

function tryApp(app: AppCardData): void {
  const { id, resource } = app
  // Counted before the login, so a tap that gets no further is in the numbers as well.
  tracker.action.try_it_button_click({ app_source: APP_SOURCE, commend_label: resource.source })
  requireLogin('create_click', () => {
    // Not awaited: the detail page is opened without waiting for this popup to be gone.
    void close()
    openStack(PopupId.AppDetailPage, { pubId: resource.shortId || id, preloadData: app })
  })
}

/** A few apps for somebody who comes back, one after the other. */
export function RecommendedAppsPopup() {
  const apps = useEntryStore(state => state.recommendApps) as AppCardData[]
  // Position of the slide that the track last reported as seen; it decides whose film length sets
  // the pace.
  const [shownAt, setShownAt] = useState(0)
  /** How long the films among the samples are. */
  const [filmMs, setFilmMs] = useState<Record<string, number>>({})
  const isCovered = useIsCovered()

  // An effect may return only a clean-up function, so `void` drops the promise.
  useEffect(() => void loadRecommendedApps(), [])
  useEffect(() => {
    if (apps.length > 0) reportShow(apps)
  }, [apps])

  function renderApp(at: number) {
    const app = apps[at]
    // Only the first sample is shown, and each app must have at least one, or taking it apart
    // throws.
    const [{ sampleImg, coverImage }] = app.samples
    const noteLength = ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) => {
      // Taken out at once, because React clears `currentTarget` after the handler, and the updater
      // below may run later. The value is in seconds: 7.5 becomes 7500 ms.
      const { duration } = currentTarget
      // Builds on the latest state, so the lengths of two films that report together are both
      // kept.
      setFilmMs(known => ({ ...known, [app.id]: duration * 1000 }))
    }
    return (
      <article className={styles.app}>
        <HeaderButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          className={styles.close}
          onClick={close}
        />
        <p className={styles.label}>
          {i18n.get(
            app.resource.source === 'For you' ? 'Common_Commend_Popup_Label1' : 'Common_Commend_Popup_Label2',
          )}
        </p>
        <h2 dir="auto" className={styles.name}>
          {app.name}
        </h2>
        <CoverMedia
          src={sampleImg}
          poster={coverImage}
          videoProps={{ onLoadedMetadata: noteLength }}
          className={styles.picture}
        />
        <Button block size="large" onClick={() => tryApp(app)}>
          {i18n.get('Atomic_Try_Button')}
        </Button>
      </article>
    )
  }

  // Stands below the hooks, which must run in each render, and keeps the track from being drawn
  // with no slides.
  if (apps.length === 0) {
    return (
      <div className={styles.loading}>
        <LoadingIndicator text="" size={28} />
      </div>
    )
  }
  // `apps[shownAt]?.` allows for a new list that is shorter than the old position. With `||` a
  // length that is unknown, 0 or NaN falls back on `PICTURE_MS`.
  return (
    <SlideTrack
      isEndless
      ids={apps.map(({ id }) => id)}
      slideMs={filmMs[apps[shownAt]?.id] || PICTURE_MS}
      isCovered={isCovered}
      onSeen={setShownAt}
      renderSlide={renderApp}
      className={styles.popup}
    />
  )
}
