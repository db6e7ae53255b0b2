import type { RunSource } from '#/domain/runs/start/AppRun'
import type { Publication } from '#/foundation/api/records/apps'
import type { TraceId } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'

/** Sources whose results invite to comment on the app. */
const COMMENTING_SOURCES: (RunSource | undefined)[] = ['appDetail', 'followAppCard']

/** Leads on from an accepted run to where its result will appear. */
export function openRunResult(task: TraceId, app: Publication, source?: RunSource): void {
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
      openStack(PopupId.AppResult, {
        trackId: task,
        ...(COMMENTING_SOURCES.includes(source) && {
          postPublishCommentOptions: { relatedResourceId: app.id },
        }),
      })
  }
}
