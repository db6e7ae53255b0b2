import { useRef } from 'react'
import { placeOf } from '#/domain/runs/entrance/placeOf'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useRunPress } from '#/domain/runs/session/useRunPress'
import type { AppRun, RunSource } from '#/domain/runs/start/AppRun'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { showWaiting } from '#/domain/runs/start/showWaiting'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'

/** Sources whose results invite to comment on the app. */
const COMMENTING_SOURCES: (RunSource | undefined)[] = ['appDetail', 'followAppCard']

/** What the opener of a screen adds to the runs that start there. */
interface RunOptions extends Pick<AppRun, 'postParam'> {
  /** Hears what comes of each run. */
  onAnswer?: (answer: RunAnswer) => void
  /** Takes the place of the way to the result. */
  showResult?: () => void
  /** The result will appear on this screen. */
  staysHere?: boolean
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

/** The phone's run button: a press runs the app of the screen around it, and leads on to where the result will appear. */
export function useRunButton(options: RunButtonOptions) {
  const { source, runOptions = {}, isVideoFullscreen = false, trackInfo, onBeforeGenerate } = options
  const store = useSessionStore()
  const buttonRef = useRef<HTMLDivElement>(null)

  function showTask(task: TraceId, hasLeft: boolean) {
    const { app } = store.getState()
    if (runOptions.showResult) runOptions.showResult()
    else if (app && !runOptions.staysHere && !hasLeft) openRunResult(task, app, source)
  }

  const { isBusy, press, goOn } = useRunPress({
    postParam: runOptions.postParam,
    onAnswer: runOptions.onAnswer,
    place: { isFullFeed: isFullFeed(trackInfo), isVideoFullscreen },
    hold: onBeforeGenerate,
    openForm: options.needOpenAppSlideDetailPopup
      ? () => openStack(PopupId.AppSlideDetailPopup, { source: 'appCard', isVideoFullscreen, store })
      : undefined,
    getStartPlace: () =>
      source === 'recommend' || runOptions.staysHere ? placeOf(buttonRef.current) : undefined,
    showTask,
  })
  return { buttonRef, isBusy, press, continueGenerate: goOn }
}

const isFullFeed = ({ path, tagId }: TrackInfo = {}) =>
  path === 'search_result' || (path === 'explore' && tagId === 'All')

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
