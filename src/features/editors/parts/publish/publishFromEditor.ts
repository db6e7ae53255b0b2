import type { FormDraft } from '#/domain/build/form/formDraft'
import { publishApp } from '#/domain/build/publishApp'
import { tellUnpublished } from '#/domain/build/tellUnpublished'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import type { Result } from '#/domain/runs/model/readResult'
import { path } from '#/foundation/api/path'
import type { PublishBody } from '#/foundation/api/records/apps'
import { loadPage } from '#/navigation/history/historySync'

interface Publishing {
  cover: Result
  post?: PublishBody['postReq']
  classify?: string
}

/** Publishes the open app and leads to its page. False if it stays unpublished: the user has been told. */
export async function publishFromEditor(
  draft: FormDraft | WorkflowDraft,
  { cover, post, classify }: Publishing,
): Promise<boolean> {
  const { id, url } = cover.enhanced ?? cover.plain
  const publishing = { cover: { id, url }, post, classify, facts: describe(draft) }
  try {
    const isDone =
      draft.kind.type === 'form'
        ? await publishApp(draft as FormDraft, publishing)
        : await publishApp(draft as WorkflowDraft, publishing)
    if (!isDone) return false
  } catch (error) {
    tellUnpublished(error)
    return false
  }
  const { app, isClosed } = draft.getState()
  // Whoever has left the editor meanwhile is not called back from where they are.
  if (!isClosed) await loadPage(path`/${app.shortId || app.id}`)
  return true
}

/** What the report says of the editor. */
function describe(draft: FormDraft | WorkflowDraft) {
  const { app, content } = draft.getState()
  const items = Array.isArray(content) ? content : []
  const makesVideo = findItem(items, 'videoGen') !== undefined
  return {
    app_result: resultOf(items, makesVideo),
    build_from: app.forkFromId ? 'fork' : 'scratch',
    is_ai_video: makesVideo ? 1 : undefined,
    origin: 'build',
  }
}

function resultOf(items: FormItem[], makesVideo: boolean): string {
  if (makesVideo || findItem(items, 'video')) return 'ai_video'
  return findItem(items, 'faceSwap') ? 'faceswap' : 'orvo'
}
