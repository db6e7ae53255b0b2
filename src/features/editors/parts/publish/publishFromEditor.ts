import { appResult } from '#/domain/build/appResult'
import type { Draft } from '#/domain/build/Draft'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { openPublished } from '#/domain/build/openPublished'
import { publishApp } from '#/domain/build/publishApp'
import { tellUnpublished } from '#/domain/build/tellUnpublished'
import type { WorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { findItem } from '#/domain/forms/model/FormItem'
import type { Result } from '#/domain/runs/model/readResult'
import type { PublishBody } from '#/foundation/api/records/apps'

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
  // Each kind of app publishes what is its own.
  const publish = async <Content>(own: Draft<Content>) => {
    const publication = await publishApp(own, publishing)
    if (publication) openPublished(own, publication, cover)
    return publication !== undefined
  }
  try {
    return await (draft.kind.type === 'form' ? publish(draft as FormDraft) : publish(draft as WorkflowDraft))
  } catch (error) {
    tellUnpublished(error)
    return false
  }
}

/** What the report says of the editor. */
function describe(draft: FormDraft | WorkflowDraft) {
  const { app, content } = draft.getState()
  const items = Array.isArray(content) ? content : []
  return {
    app_result: appResult(items),
    build_from: app.forkFromId ? 'fork' : 'scratch',
    is_ai_video: findItem(items, 'videoGen') && 1,
    origin: 'build',
  }
}
