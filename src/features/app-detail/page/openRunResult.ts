import { resetNextCost } from '#/account/hasCredits'
import { tagContext } from '#/analytics/context/loggingContext'
import { currentLocations, trackRecorder } from '#/analytics/context/trackRecorder'
import type { RunSource } from '#/domain/runs/model/RunSource'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'

/** Sources whose results invite to comment on the app. */
const COMMENTING_SOURCES: (RunSource | undefined)[] = ['appDetail', 'followAppCard']

interface AcceptedRun {
  app: Publication
  traceId: TraceId
  source?: RunSource
  isVideoFullscreen: boolean
  /** The user didn't wait for the answer: what is open now is something else. */
  hasLeft: boolean
  /** Takes the place of the way to the result. */
  onSuccessSpecialCase?: () => void
}

/** Leads on from an accepted run to where its result will appear. */
export function openRunResult(run: AcceptedRun): void {
  goOn(run)
  resetNextCost()
  if (!run.traceId) return
  const { generateLocation, isRegenerate } = trackRecorder.source
  trackRecorder.setTask(run.traceId, {
    ...currentLocations(),
    tag_id: tagContext().labelId || 'none',
    generateLocation,
    isRegenerate,
    is_slide_view: String(run.isVideoFullscreen),
  })
}

function goOn({ app, traceId, source, hasLeft, onSuccessSpecialCase }: AcceptedRun): void {
  if (onSuccessSpecialCase) {
    onSuccessSpecialCase()
    return
  }
  // The task's entrance leads to the result.
  if (hasLeft) return
  if (source === 'task' || source === 'recommend') {
    void popStack(PopupId.AppDetail)
    return
  }
  if (source === 'emojiAppGenerateResult') {
    void popStack(PopupId.AppDetail)
    if (traceId) contentEvents.emit('emojiRunStarted', { trackId: traceId })
    return
  }
  openStack(PopupId.AppResult, {
    trackId: traceId,
    ...(COMMENTING_SOURCES.includes(source) && {
      postPublishCommentOptions: { relatedResourceId: app.id },
    }),
  })
}
