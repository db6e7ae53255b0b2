import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { confirmRepeatedPhoto } from '#/domain/forms/run/images/confirmRepeatedPhoto'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useIsFormDue } from '#/domain/runs/session/useIsFormDue'
import type { AppRun, RunSource } from '#/domain/runs/start/AppRun'
import { guideToPhoto, pickPhoto } from '#/domain/runs/start/pickPhoto'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { showWaiting } from '#/domain/runs/start/showWaiting'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { useIsCovered } from '#/navigation/useIsCovered'
import { reportLoginNeeded, trackGenerateIntention } from './trackGenerateIntention'

/** Sources whose results invite to comment on the app. */
const COMMENTING_SOURCES: (RunSource | undefined)[] = ['appDetail', 'followAppCard']

/** What the opener of a screen adds to the runs that start there. */
interface RunOptions extends Pick<AppRun, 'postParam'> {
  /** Hears what comes of each run. */
  onAnswer?: (answer: RunAnswer) => void
  /** Takes the place of the way to the result. */
  showResult?: () => void
}

/** Where the user came from. */
export type TrackInfo = { path?: string; tagId?: string }

export interface RunButtonOptions {
  source?: RunSource
  runOptions?: RunOptions
  /** A press opens the sheet with the form instead of running. */
  needOpenAppSlideDetailPopup?: boolean
  /** Stands on a full-screen film, or in its sheet. */
  isVideoFullscreen?: boolean
  /** Answers true to hold the run until `continueGenerate`. */
  onBeforeGenerate?: () => boolean
  trackInfo?: TrackInfo
}

/** Runs the app of the screen around it: one press, as many runs as results are wanted. */
export function useRunButton(options: RunButtonOptions) {
  const { source, runOptions = {}, isVideoFullscreen = false, trackInfo } = options
  const store = useSessionStore()
  const trackingParams = useTrackingParams()
  const [isRunning, setIsRunning] = useState(false)
  const [isWaiting, pressWhenReady] = usePressWhenReady(press)
  const buttonRef = useRef<HTMLDivElement>(null)
  const hasLeft = useRef(false)

  useEffect(() => {
    hasLeft.current = false
    return () => {
      hasLeft.current = true
    }
  }, [])

  function press() {
    const state = store.getState()
    trackGenerateIntention(state, trackingParams)
    if (!useUserStore.getState().getIsLogin()) {
      reportLoginNeeded(state.app)
      openLoginWithReason('create_click')
      return
    }
    if (!options.onBeforeGenerate?.()) continueGenerate()
  }

  function continueGenerate() {
    const { app, formNode, resultCount } = store.getState()
    if (!app) return
    if (resultCount !== 1 && !useCreditsStore.getState().isVIP) {
      openSubscriptionHalfPopup(PaywallReason.Result_Multiple, PaymentLocation.Result_Multiple)
      return
    }
    const { cNetNode: photo } = getQuickUploadCnet(formNode)
    const isFilled = photo?.imgData && photo.path
    if (!isVideoFullscreen && photo && !isFilled && !imageHistoryStore.getState().hasHistory) {
      runWithPhoto(app, photo.id)
    } else if (options.needOpenAppSlideDetailPopup) {
      openStack(PopupId.AppSlideDetailPopup, { source: 'appCard', isVideoFullscreen, store })
    } else void confirmRepeatedPhoto(store.getState(), () => void runAll(app))
  }

  /** The form wants nothing but a photo: picking it is all there is to do. */
  function runWithPhoto(app: Publication, id: string) {
    guideToPhoto(app, () => {
      setIsRunning(true)
      pickPhoto(
        app.id,
        ({ src, path }) => {
          store.getState().changeFormNode({ id, imgData: src, path, isUploading: false })
          return runAll(app)
        },
        () => setIsRunning(false),
      )
    })
  }

  async function runAll(app: Publication) {
    let isShown = false
    function follow(answer: RunAnswer) {
      runOptions.onAnswer?.(answer)
      const { task } = answer
      if (!task || isShown) return
      isShown = true
      if (runOptions.showResult) runOptions.showResult()
      // After leaving, the user finds the result behind the task's entrance.
      else if (!hasLeft.current) openRunResult(task, app, source)
    }

    setIsRunning(true)
    await store.getState().run({
      place: { ...trackingParams, isFullFeed: isFullFeed(trackInfo), isVideoFullscreen },
      animateStartPos: source === 'recommend' ? placeOf(buttonRef.current) : undefined,
      postParam: runOptions.postParam,
      onAnswer: follow,
    })
    setIsRunning(false)
  }

  return { buttonRef, isBusy: isRunning || isWaiting, press: pressWhenReady, continueGenerate }
}

/** A press that comes before the form counts as soon as there is something to run, unless the user has gone on. */
function usePressWhenReady(press: () => void): [isWaiting: boolean, pressWhenReady: () => void] {
  const isFormDue = useIsFormDue()
  const isCovered = useIsCovered()
  const [isWaiting, setIsWaiting] = useState(false)
  const pressNow = useEffectEvent(press)

  useEffect(() => {
    if (!isWaiting || (isFormDue && !isCovered)) return
    setIsWaiting(false)
    if (!isCovered) pressNow()
  }, [isWaiting, isFormDue, isCovered])

  return [isWaiting, () => (isFormDue ? setIsWaiting(true) : press())]
}

const isFullFeed = ({ path, tagId }: TrackInfo = {}) =>
  path === 'search_result' || (path === 'explore' && tagId === 'All')

function placeOf(element: HTMLElement | null): [number, number] | undefined {
  if (!element) return undefined
  const { x, y } = element.getBoundingClientRect()
  return [x, y]
}

/** Leads on from an accepted run to where its result will appear. */
function openRunResult(task: TraceId, app: Publication, source?: RunSource): void {
  switch (source) {
    case 'task':
    case 'recommend':
      void popStack(PopupId.AppDetail)
      return
    case 'emojiAppGenerateResult':
      void popStack(PopupId.AppDetail)
      contentEvents.emit('emojiRunStarted', { trackId: task })
      return
    default:
      showWaiting(
        app,
        task,
        COMMENTING_SOURCES.includes(source)
          ? { postPublishCommentOptions: { relatedResourceId: app.id } }
          : {},
      )
  }
}
