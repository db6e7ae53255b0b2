import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useLoginPopupStore } from '#/account/useLoginPopupStore'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { confirmRepeatedPhoto } from '#/domain/forms/run/images/confirmRepeatedPhoto'
import type { TraceId } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { platform } from '#/foundation/platform/platform'
import { useIsCovered } from '#/navigation/useIsCovered'
import type { RunPlace } from '../start/AppRun'
import { findRefusal } from '../start/findRefusal'
import type { PressPlace } from '../start/pressPlace'
import type { RefusalReason } from '../start/RunAnswer'
import { guideToPhoto, uploadPhoto } from '../start/uploadPhoto'
import type { SessionRunOptions } from './AppSession'
import { reportIntention } from './reportIntention'
import { useSessionStore } from './useAppSession'
import { useIsFormDue } from './useIsFormDue'

/** Said before anything else is asked of the user. */
const SAID_FIRST: (RefusalReason | undefined)[] = ['install', 'login']
/** What no photo and no answer can change is said before the photos open. */
const SAID_BEFORE_PHOTO = [...SAID_FIRST, 'resultCount']

interface RunPressOptions extends Pick<SessionRunOptions, 'postParam' | 'onAnswer'> {
  /** Where the button stands, beyond what the views around it say. */
  place?: RunPlace
  /** Answers true to hold the run until `goOn`. */
  hold?: () => boolean
  /** The form stands elsewhere: a press leads there. */
  openForm?: () => void
  /** Where on the page the new task flies off. */
  getStartPlace?: () => [x: number, y: number] | undefined
  /** Leads on from the first task of a press. Who has left finds its result behind the tasks' entrance. */
  showTask: (task: TraceId, hasLeft: boolean) => void
}

/** What a run button does with the app of the screen around it: one press, as many runs as results are wanted. */
export function useRunPress(options: RunPressOptions) {
  const { postParam, onAnswer, place, openForm } = options
  const session = useSessionStore()
  const trackingParams = useTrackingParams()
  const [isRunning, setIsRunning] = useState(false)
  const [isWaiting, pressWhenReady] = usePressWhenReady(press)
  const hasLeft = useRef(false)

  useEffect(() => {
    hasLeft.current = false
    return () => {
      hasLeft.current = true
    }
  }, [])

  function findReason() {
    const planned = session.getState().getRun()
    return planned && findRefusal(planned)?.reason
  }

  function press() {
    reportIntention(session.getState(), trackingParams)
    const reason = findReason()
    // One signs in over a wide page, and finds it as it was. On phones the next press begins anew.
    if (reason === 'login' && platform.isWideLayout)
      useLoginPopupStore.getState().onChangeSet({ onSuccess: press })
    if (SAID_FIRST.includes(reason)) void run()
    else if (!options.hold?.()) goOn()
  }

  function goOn() {
    const { app, formNode } = session.getState()
    const { cNetNode: photo } = getQuickUploadCnet(formNode)
    const hasPhoto = photo && (photo.isUploading || (photo.imgData && photo.path))
    const wantsPhoto = photo && !hasPhoto && !imageHistoryStore.getState().hasHistory
    if (SAID_BEFORE_PHOTO.includes(findReason())) void run()
    else if (app && wantsPhoto && !place?.isVideoFullscreen) guideToPhoto(app, () => runWithPhoto(photo.id))
    else if (openForm) openForm()
    // What is missing is said before anything is asked.
    else if (findReason()) void run()
    else void confirmRepeatedPhoto(session.getState(), () => void run())
  }

  /** The form wants nothing but a photo: picking it is all there is to do. */
  function runWithPhoto(id: string) {
    const { app, changeFormNode } = session.getState()
    if (!app) return
    setIsRunning(true)
    const fill = ({ filename, path }: StoredFile, pressedAt: PressPlace) => {
      changeFormNode({ id, imgData: filename, path, isUploading: false })
      return run(pressedAt)
    }
    uploadPhoto(app.id, fill, () => setIsRunning(false))
  }

  async function run(pressedAt?: PressPlace) {
    let isShown = false
    setIsRunning(true)
    await session.getState().run({
      postParam,
      place: { ...trackingParams, ...place },
      pressedAt,
      animateStartPos: options.getStartPlace?.(),
      onAnswer(answer) {
        onAnswer?.(answer)
        if (!answer.task || isShown) return
        isShown = true
        options.showTask(answer.task, hasLeft.current)
      },
    })
    setIsRunning(false)
  }

  return {
    isBusy: isRunning || isWaiting,
    // Who clicks twice out of habit pays once, also where the first run was accepted in between.
    press: (click?: { detail: number }) => (click?.detail ?? 0) < 2 && pressWhenReady(),
    goOn,
  }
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
