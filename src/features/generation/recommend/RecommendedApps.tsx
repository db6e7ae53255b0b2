/*
 * Shows recommended apps in a carousel and opens the pressed one or, in quick mode, runs it
 * straight away. Each press goes through `press`, which lets one action proceed at a time and then
 * loads the app's details. Apart from presses, `useShownReport` waits until the list has settled,
 * then records and reports the cards and preloads their details. `SOURCE` marks exposures, clicks
 * and the stored visit with the same origin.
 */
import { type MouseEvent, useEffect, useEffectEvent, useState } from 'react'
import { trackAppClick } from '#/analytics/actionReports'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { tracker } from '#/analytics/tracker'
import { recordAppSourceHistory } from '#/domain/apps/model/appSourceHistory'
import type { RecommendedAppCard, SimilarStyles } from '#/foundation/api/records/tasks'
import { VideoResolution } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { failureText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import styles from './RecommendedApps.module.css'
import { RecommendedCard } from './RecommendedCard'
import { loadRecommended, preloadRecommended } from './recommendedDetails'
import { runRecommended } from './runRecommended'
import { StackedCarousel } from './StackedCarousel'

/** What events name as the way to these apps. */
const SOURCE = 'generate_wait'
/** A list that changes again at once is reported once. */
const SETTLE_MS = 1000

interface RecommendedAppsProps {
  similar: SimilarStyles
  /** Stands among the results, not on the screen that a run opens. */
  isInTask?: boolean
}

/** Apps to look at, or to run as well, while something is made. */
export function RecommendedApps({ similar, isInTask = false }: RecommendedAppsProps) {
  const { recommends, abTestGroup, canGeneration } = similar
  const tracking = useTrackingParams()
  const [busyId, setBusyId] = useState<string>()
  // Quick mode holds for the whole list or not at all: a single card from another source or
  // without `componentFilter` makes all of them open their app instead.
  const isQuick =
    abTestGroup === 'TestB' &&
    recommends.every(({ source, componentFilter }) => source === 'recommend' && componentFilter)
  useShownReport(recommends)

  async function openApp(card: RecommendedAppCard, position: number) {
    trackAppClick({
      app_id: card.appId,
      exposure_ratio: '1',
      sort: position + 1,
      recommendAppId: card.recommendAppId,
      app_source: SOURCE,
      trace_info: card.aiRecTraceInfo ?? '',
    })
    // Stored before the details are loaded, so it is kept even if loading fails.
    if (abTestGroup === 'TestB') encryptedLocalStorage.setItem(STORAGE_KEYS.APP_SOURCE_VISIT, SOURCE)
    const data = await loadForPress(card)
    // The toast has been shown by `loadForPress`, so there is nothing left to say here.
    if (!data) return
    openStack(PopupId.AppDetail, {
      data,
      source: isInTask ? 'task' : 'recommend',
      aiRecTraceInfo: card.aiRecTraceInfo,
      initResolution: VideoResolution.SD,
      ...tracking,
    })
  }

  async function runApp(card: RecommendedAppCard, { currentTarget }: MouseEvent) {
    // Measured before the wait: React clears `currentTarget` once the handler has returned, and
    // the card may have moved by the time the app is loaded.
    const { left, top } = currentTarget.getBoundingClientRect()
    const app = await loadForPress(card)
    if (app)
      await runRecommended(app, { place: tracking, animateStartPos: isInTask ? undefined : [left, top] })
  }

  /** One press at a time: each may lead to a run that is paid for. */
  async function press(card: RecommendedAppCard, action: () => Promise<void>) {
    if (busyId) return
    // Also marks the card with this id as busy in the carousel.
    setBusyId(card.appId)
    // The catch makes sure that the next line runs. Without it a rejected action would leave
    // `busyId` set and block further presses.
    await action().catch(() => {})
    setBusyId(undefined)
  }

  return (
    <section className={styles.offer}>
      <h3>{i18n.get(canGeneration ? 'Common_Commend_Generate_Title2' : 'Common_Commend_Generate_Title1')}</h3>
      <p>{i18n.get(canGeneration ? 'Common_Commend_Generate_Text2' : 'Common_Commend_Generate_Text1')}</p>
      <div className={styles.cards}>
        <StackedCarousel
          items={recommends}
          getKey={({ appId }) => appId}
          isFilm={({ sampleImage }) => isVideoFileName(sampleImage.image)}
          renderItem={(card, { isFront, isShown, position, film }) => (
            <RecommendedCard
              card={card}
              isFront={isFront}
              isShown={isShown}
              isBusy={busyId === card.appId}
              film={film}
              onOpen={isQuick ? undefined : () => void press(card, () => openApp(card, position))}
              onCreate={isQuick ? event => void press(card, () => runApp(card, event)) : undefined}
            />
          )}
        />
      </div>
    </section>
  )
}

/**
 * Shared by both kinds of press, so a failed load gives the same toast. Callers have to check for
 * an empty result.
 */
async function loadForPress({ shortId }: RecommendedAppCard) {
  const app = await loadRecommended(shortId)
  if (!app) Toast.error(failureText('Common_Please_Retry_Toast'))
  return app
}

/** Remembers and reports what was shown, and fetches the apps ahead. */
function useShownReport(cards: RecommendedAppCard[]) {
  // One string stands for the set of ids, so a new array with the same cards does not start the
  // effect again. Sorting makes order irrelevant: b, a and a, b both give `a,b`. `map` has made a
  // new array, so `sort` leaves `cards` alone.
  const shown = cards
    .map(({ appId }) => appId)
    .sort()
    .join()
  // An effect event sees the `cards` of the latest render, though the effect depends on `shown`
  // alone.
  const report = useEffectEvent((signal: AbortSignal) => {
    const shortIds = cards.map(({ shortId }) => shortId)
    recordAppSourceHistory(
      cards.map(({ appId }) => appId),
      shortIds,
    )
    tracker.exposure.app_exposure_direct({ exposureList: cards.map(describe) })
    // Cards without a short id are left out of the preload, though the history above still gets
    // them. `void` means that nobody waits for it.
    void preloadRecommended(shortIds.filter(Boolean), signal)
  })
  useEffect(() => {
    // An empty list joins to an empty string and is not reported.
    if (!shown) return
    const stop = new AbortController()
    const timer = setTimeout(() => report(stop.signal), SETTLE_MS)
    // Covers both stages: before the delay is over the timer is cleared and nothing is reported;
    // afterwards the signal aborts a preload still under way. A list replaced after 400 ms is thus
    // not reported, and the new one waits its full 1000 ms.
    return () => {
      clearTimeout(timer)
      stop.abort()
    }
  }, [shown])
}

/**
 * Builds one entry of the exposure report. The type follows the card's own `componentFilter`, not
 * quick mode, so a mixed list can report both types.
 */
const describe = ({ appId, componentFilter, recommendAppId, aiRecTraceInfo }: RecommendedAppCard) => ({
  app_id: appId,
  user_scene: '',
  ability_name: '',
  app_source: SOURCE,
  type: componentFilter ? 'fast_generation' : 'regular_generation',
  recommendAppId,
  trace_info: aiRecTraceInfo ?? '',
})
