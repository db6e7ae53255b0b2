/*
 * Shows a new user up to three apps as slides that change by themselves, and tries the selected
 * one at the press of a button. A chosen app and a running try both stop the slides. The press may
 * first lead through a paywall, whose closing either goes on with the try or ends the onboarding,
 * depending on an experiment. The code for the try is fetched early, in the background. A close by
 * gesture is recorded too, unless a button has already accounted for it.
 */
import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react'
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { useUserStore } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { getOnboardingOpVariant } from '#/analytics/experiments/abVariableReader'
import { OnboardingOpVariant } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { isAfterUtc } from '#/domain/plans/offers/isAfterUtc'
import { hasPlayWeeklyDiscount } from '#/domain/plans/store/hasPlayWeeklyDiscount'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { getCachedDominantColor, readCachedDominantColor } from '#/foundation/media/dominantColor'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { useSecondsLeft } from '#/ui-kit/hooks/useSecondsLeft'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { markAsSkipped, markAsUsed, skipOnboarding } from './endOnboarding'
import type { OnboardingApp } from './fetchOnboardingApps'
import styles from './Onboarding.module.css'
import { OnboardingMedia } from './OnboardingMedia'
import { bannerPictureUrl, type OnboardingItem, toOnboardingItem } from './onboardingItem'
import type { TryOptions } from './tryApp'

const SHOWN_APPS = 3
/**
 * With three apps, a full round takes nine seconds.
 */
const SLIDE_MS = 3000
/** Until the button may be pressed: the pictures come first. */
const WAIT_S = 6
/**
 * Kept outside the component so that the context value stays the same object between renders.
 */
const TRACKING = { location1: 'onboard_first', location2: 'onboard_first', location: 'onboard_first' }
const TEST_COUNTRIES = [COUNTRY_IDS.india, COUNTRY_IDS.indonesia]
const TEST_ACCOUNTS_SINCE = '2026-04-02T17:00:00'

interface OnboardingOptions {
  /** The try goes on once the paywall before it has closed. */
  needGenerate: boolean
  /**
   * Passed on to tryApp. The close button of this page is there either way.
   */
  canSkip: boolean
}

/**
 * Holds until the variant is known, for everybody outside the test, and for variants without an
 * entry below.
 */
const DEFAULT_OPTIONS: OnboardingOptions = { needGenerate: true, canSkip: false }
const TEST_OPTIONS: Partial<Record<OnboardingOpVariant, OnboardingOptions>> = {
  [OnboardingOpVariant.TEST_A]: { needGenerate: false, canSkip: true },
  [OnboardingOpVariant.TEST_B]: { needGenerate: true, canSkip: true },
}

/**
 * Starts with the defaults and may switch once, when the variant arrives. The user is read a
 * single time on mount, so later changes to the account are not followed. An account without a
 * creation date or country stays out of the test.
 */
function useOnboardingOptions(): OnboardingOptions {
  const [options, setOptions] = useState(DEFAULT_OPTIONS)
  useEffect(() => {
    const { annex, createDate } = useUserStore.getState().userState
    const isInTest = !!createDate && isAfterUtc(TEST_ACCOUNTS_SINCE, createDate)
    if (!isInTest || !TEST_COUNTRIES.includes(annex?.countryId ?? '')) return
    getOnboardingOpVariant().then(variant => setOptions(TEST_OPTIONS[variant] ?? DEFAULT_OPTIONS))
  }, [])
  return options
}

/**
 * Shared by the early fetch and the real try: once loaded, the module comes from the cache.
 */
const loadTry = () => import('./tryApp')

/**
 * A failed import ends in a toast, since the user is waiting for something to happen.
 */
async function tryApp(item: OnboardingItem, options: TryOptions): Promise<void> {
  const code = await loadTry().catch(() => undefined)
  if (code) code.tryApp(item, options)
  else Toast.error(i18n.get('Module_Loading_Failed_Toast'))
}

/**
 * Waits for the first screen so that the reporting code doesn't compete with it. Failures reach
 * the caller, which logs them.
 */
async function reportApps(items: OnboardingItem[]): Promise<void> {
  await firstScreenShown()
  const { reportOnboarding } = await import('./reportOnboarding')
  reportOnboarding(items)
}

/** The first thing that a new user sees: three apps in motion, and one button that tries the one on the screen. */
export function Onboarding({ onboardingApps }: { onboardingApps: OnboardingApp[] }) {
  // Computed on the first render only, so later props are ignored and the effects that depend on
  // items run once per mount. The list must hold at least one app, because the colour below reads
  // items[0].
  const [items] = useState(() => onboardingApps.slice(0, SHOWN_APPS).map(toOnboardingItem))
  const [index, setIndex] = useState(0)
  const [hasChosen, setHasChosen] = useState(false)
  // A cached colour is there for the very first render; without one the page starts white, and the
  // effect below fills the colour in.
  const [themeColor, setThemeColor] = useState(() => {
    const { videoSrc, videoPoster } = items[0]
    return `#${readCachedDominantColor(bannerPictureUrl(videoSrc, videoPoster)) ?? 'FFF'}`
  })
  // Handed to tryApp, which can halt the slides through it.
  const [isIdle, setIsIdle] = useState(true)
  const [isBusy, setIsBusy] = useState(false)
  const options = useOnboardingOptions()
  const { secondsLeft } = useSecondsLeft(WAIT_S)
  const popupKey = useInPopup()
  const selected = items[index]

  useEffect(() => {
    // What somebody has chosen stays: the button below would try another app.
    if (!isIdle || hasChosen || items.length < 2 || wantsLessMotion()) return
    // A single timeout, set again each time index changes. The remainder wraps round: with three
    // apps, 2 leads to (2 + 1) % 3 = 0.
    const timer = setTimeout(() => setIndex((index + 1) % items.length), SLIDE_MS)
    return () => clearTimeout(timer)
  }, [isIdle, hasChosen, index, items.length])

  useEffect(() => {
    // Colours arrive late and in any order. Without this flag, the colour of a slide already left
    // could overwrite that of the current one.
    let isCurrent = true
    getCachedDominantColor(bannerPictureUrl(selected.videoSrc, selected.videoPoster)).then(color => {
      if (isCurrent) setThemeColor(`#${color}`)
    })
    return () => {
      isCurrent = false
    }
  }, [selected])

  // A failure stays silent here, because tryApp imports again and shows the toast itself.
  useEffect(() => {
    // It comes while the user looks at the apps.
    firstScreenShown()
      .then(loadTry)
      .catch(() => {})
  }, [])

  useEffect(() => {
    tracker.visit.page_exposure({ location1: 'onboarding' })
    reportApps(items).catch(error =>
      logger.error(LogCategory.EVENT_LOGGER, 'the onboarding is not recorded', error),
    )
    // Clears the source on leaving, so that it doesn't stick to what is tracked next.
    return () => {
      trackRecorder.source.location = ''
    }
  }, [items])

  // Every way out counts: the back gesture says nothing by itself.
  const noteWayOut = useEffectEvent(({ key }: { key: string }) => {
    // Read from the store when the event comes, not at render. Closings of other popups are
    // ignored by key, and a recorded skip or generate click means that this way out is already
    // counted.
    const { skipButtonClickIsRead, generateButtonClickIsRead } = useUserBehaviorStore.getState()
    if (key !== popupKey || skipButtonClickIsRead || generateButtonClickIsRead) return
    // Leaving while a try is running counts as use, not as a skip.
    if (isBusy) markAsUsed()
    else markAsSkipped('gesture_swipe')
  })
  // Subscribes once. The effect event still sees the latest isBusy and popup key, and the function
  // returned by on serves as the cleanup.
  useEffect(() => {
    const handleClose = (event: { key: string }) => noteWayOut(event)
    return contentEvents.on('popupClosed', handleClose)
  }, [])

  // Nothing sets hasChosen back, so one tap stops the slides for good.
  function choose(at: number) {
    setHasChosen(true)
    setIndex(at)
  }

  // Tracks the intention, then starts the try at once or puts the paywall in between. The paywall
  // needs a weekly discount and is shown only if the storage flag isn't set.
  function pressTry() {
    // What comes in between takes time, and this is the app that will be tried.
    setHasChosen(true)
    tracker.action.generate_intention({
      ability_name: 'orvo',
      object_type: 'image',
      search_method: '',
      generate_location: 'create',
      origin: 'onboarding',
    })
    tracker.action.try_it_button_click({ location1: 'onboarding' })
    // Captures the app and options of this press, so a paywall that closes much later still starts
    // the same try.
    const start = () => void tryApp(selected, { canSkip: options.canSkip, setIsBusy, setIsIdle })
    const hasSeenPaywall = localStorage.getItem(STORAGE_KEYS.ONBOARDING_PURCHASE_SHOW) === 'true'
    if (hasSeenPaywall || !hasPlayWeeklyDiscount()) {
      start()
      return
    }
    // Set before the paywall opens, so it counts as seen however it ends.
    localStorage.setItem(STORAGE_KEYS.ONBOARDING_PURCHASE_SHOW, 'true')
    // In variant A needGenerate is false, so closing the paywall ends the onboarding instead of
    // starting the try.
    openStack(PopupId.AppPurchasePageOnboarding, {
      infoType: 'onboard_first',
      onClose: options.needGenerate ? start : skipOnboarding,
    })
  }

  // While the countdown runs, the label carries the rest, such as "(4s)", and the button is
  // disabled.
  const tryText = i18n.get('Onboarding_Generate_Button')
  // WAIT_S also goes to the stylesheet as --wait, which keeps styles and countdown on one number.
  // All slides stay mounted, but only the one at index plays.
  return (
    <TrackingParamsProvider value={TRACKING}>
      <div
        className={styles.page}
        style={{ '--themeColor': themeColor, '--wait': `${WAIT_S}s` } as CSSProperties}
      >
        <div className={styles.slides}>
          {items.map((item, at) => (
            <div key={item.appDetail.id} className={classNames(styles.slide, at === index && styles.shown)}>
              <OnboardingMedia src={item.videoSrc} poster={item.videoPoster} isPlaying={at === index} />
            </div>
          ))}
        </div>
        <button
          type="button"
          className={styles.skip}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={skipOnboarding}
        >
          <SvgIcon icon="base-close" size={20} />
        </button>
        <section className={styles.bottom}>
          <h1 className={styles.title}>{i18n.get('Onboarding_Title')}</h1>
          <div className={styles.thumbs}>
            {items.map((item, at) => (
              <button
                key={item.appDetail.id}
                type="button"
                className={classNames(styles.thumb, at === index && styles.selected)}
                aria-pressed={at === index}
                onClick={() => choose(at)}
              >
                <span className={styles.thumbPicture}>
                  <OnboardingMedia src={item.videoPoster} poster={item.videoPoster} isPlaying={false} />
                </span>
                <bdi className={styles.thumbTitle}>{item.title}</bdi>
              </button>
            ))}
          </div>
          <Button
            block
            size="large"
            type="dark_primary"
            className={styles.try}
            disabled={secondsLeft > 0}
            loading={isBusy}
            onClick={pressTry}
          >
            {secondsLeft > 0 ? `${tryText} (${secondsLeft}s)` : tryText}
          </Button>
        </section>
      </div>
    </TrackingParamsProvider>
  )
}
