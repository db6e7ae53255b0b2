import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { openLoginWithReason } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { objectTypeOf } from '#/analytics/context/loggingContext'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { PaymentLocation, PaywallReason } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { countAppRun } from '#/domain/apps/countAppUse'
import type { HeldRun } from '#/domain/apps/likeGuide/useLikeGuideBeforeGenerate'
import { getAbilityName, IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { openSubscriptionHalfPopup } from '#/domain/plans/purchasePopupDispatcher'
import type { RunSource } from '#/domain/runs/model/RunSource'
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { GenerateRunOptions, RunOutcome } from '#/domain/runs/start/GenerateRunOptions'
import { guideToPhoto } from '#/domain/runs/start/guideToPhoto'
import { pickPhoto } from '#/domain/runs/start/pickPhoto'
import { useGenerate } from '#/domain/runs/start/useGenerate'
import { useAppDetailStore } from '#/features/app-detail/stores/useAppDetailStore'
import { useIsFormDue } from '#/features/app-detail/stores/useIsFormDue'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { GenerateButtonView } from './GenerateButtonView'
import { openRunResult } from './openRunResult'
import { trackGenerateIntention } from './trackGenerateIntention'
import { useIsCovered } from './useIsCovered'

/** What the opener of a screen adds to each run. */
export type GenerateOptions = Partial<GenerateRunOptions> & {
  /** Takes the place of the way to the result. */
  onSuccessSpecialCase?: () => void
}

/** Where the user came from. */
export type TrackInfo = { path?: string; tagId?: string }

export interface AppGenerateButtonProps {
  source?: RunSource
  generateOptions?: GenerateOptions
  /** A press opens the sheet with the form instead of running. */
  needOpenAppSlideDetailPopup?: boolean
  /** Stands on a full-screen film, or in its sheet. */
  isVideoFullscreen?: boolean
  /** Answers true to hold the run until `continueGenerate`. */
  onBeforeGenerate?: () => boolean
  trackInfo?: TrackInfo
  className?: string
  ref?: Ref<HeldRun>
}

/** Runs the app of the screen around it: one press, as many runs as results are wanted. */
export function AppGenerateButton({
  source,
  generateOptions,
  needOpenAppSlideDetailPopup = false,
  isVideoFullscreen = false,
  onBeforeGenerate,
  trackInfo,
  className,
  ref,
}: AppGenerateButtonProps) {
  const store = useAppDetailStore()
  const appDetail = useAppDetailStore(state => state.appDetail)
  const isSearch = useAppDetailStore(state => state.isSearch)
  const genCost = useAppDetailStore(state => state.getCost())
  const isLocked = useIsAppLocked(appDetail)
  const trackingParams = useTrackingParams()
  const { handleGenerate, handleQuickGenerate, getIsQuickGen } = useGenerate({ isSearch })
  const [loading, setLoading] = useState(false)
  const isFormDue = useIsFormDue()
  const [isWaiting, setIsWaiting] = useState(false)
  const isCovered = useIsCovered()
  const buttonRef = useRef<HTMLDivElement>(null)
  const hasLeft = useRef(false)

  useEffect(() => {
    hasLeft.current = false
    return () => {
      hasLeft.current = true
    }
  }, [])

  useImperativeHandle(ref, () => ({ continueGenerate }))

  const isVideo = getAbilityName(appDetail) === StudioTool.VideoGenerate
  const buttonText = i18n.get(
    isVideo && !isVideoFullscreen ? 'Generate_Video_Button 2' : 'Creator_Create_Action',
  )

  function press() {
    const state = store.getState()
    trackGenerateIntention(state, trackingParams)
    if (!useUserStore.getState().getIsLogin()) {
      reportLoginNeeded(state.appDetail)
      openLoginWithReason('create_click')
      return
    }
    if (!onBeforeGenerate?.()) continueGenerate()
  }

  // A press that comes before the form counts as soon as there is something to run, unless the user has gone on.
  const pressNow = useEffectEvent(press)
  useEffect(() => {
    if (!isWaiting || (isFormDue && !isCovered)) return
    setIsWaiting(false)
    if (!isCovered) pressNow()
  }, [isWaiting, isFormDue, isCovered])

  function continueGenerate() {
    const { appDetail: app, formNode, resultCount } = store.getState()
    if (!app) return
    if (resultCount !== 1 && !useCreditsStore.getState().isVIP) {
      openSubscriptionHalfPopup(PaywallReason.Result_Multiple, PaymentLocation.Result_Multiple)
      return
    }
    if (!isVideoFullscreen && getIsQuickGen(formNode)) {
      askForPhoto(app)
      return
    }
    if (needOpenAppSlideDetailPopup) {
      openStack(PopupId.AppSlideDetailPopup, { source: 'appCard', isVideoFullscreen, store })
      return
    }
    void runAll(app, formNode)
  }

  /** The form wants nothing but a photo: picking it is all there is to do. */
  function askForPhoto(app: Publication) {
    const pick = () => {
      setLoading(true)
      pickPhoto(
        app.id,
        image => runWithPhoto(app, image),
        () => setLoading(false),
      )
    }
    guideToPhoto(app, pick)
  }

  const runWithPhoto = (app: Publication, image: { src: string; path: string }) =>
    handleQuickGenerate({
      appDetail: app,
      formNode: store.getState().formNode,
      image,
      changeFormNode: store.getState().changeFormNode,
      handleGenerateFunc: run => runAll(run.appDetail, run.formNode),
    })

  /** All runs start in the same moment: the checks then speak once for the whole press. */
  async function runAll(app: Publication, formNode: FormItem[]): Promise<RunOutcome> {
    const { activeResolution, resultCount, getCost } = store.getState()
    const { onSuccessSpecialCase, ...options } = generateOptions ?? {}
    let hasLedOn = false

    function accept(traceId: TraceId) {
      countAppRun(app)
      options.successCallback?.(traceId)
      if (hasLedOn) return
      hasLedOn = true
      openRunResult({
        app,
        traceId,
        source,
        isVideoFullscreen,
        hasLeft: hasLeft.current,
        onSuccessSpecialCase,
      })
    }

    setLoading(true)
    const run: GenerateRunOptions = {
      appDetail: app,
      formNode,
      isIdxInfo: isFromFullFeed(trackInfo),
      videoResolution: activeResolution,
      genCost: getCost(),
      multiple: resultCount,
      animateStartPos: source === 'recommend' ? placeOf(buttonRef.current) : undefined,
      setEmptyIds: store.getState().setEmptyIds,
      ...options,
      successCallback: accept,
    }
    const outcomes = await Promise.all(Array.from({ length: resultCount }, () => handleGenerate(run)))
    setLoading(false)
    return outcomes.includes(true)
  }

  return (
    <div ref={buttonRef} className={className}>
      <GenerateButtonView
        buttonText={buttonText}
        genCost={genCost}
        isLocked={isLocked}
        loading={loading || isWaiting}
        onClick={() => (isFormDue ? setIsWaiting(true) : press())}
      />
    </div>
  )
}

const isFromFullFeed = ({ path, tagId }: TrackInfo = {}) =>
  path === 'search_result' || (path === 'explore' && tagId === 'All')

function placeOf(element: HTMLElement | null): [number, number] | undefined {
  if (!element) return undefined
  const { x, y } = element.getBoundingClientRect()
  return [x, y]
}

function reportLoginNeeded(app?: Publication): void {
  tracker.action.generate_failure({
    ability_name: IMAGE_ABILITY,
    app_id: app?.id ?? '',
    failure_reason: 'not_login',
    task_period: 'before_task',
    object_type: app ? objectTypeOf({ appCategory: app.resource.appCategory }) : '',
  })
}
