/*
 * Sends a tried remix to `publishApp` together with the facts for its events, then hands over to
 * `showPublished` for the toast and the poster. The two steps fail differently: an error from
 * publishing reaches the caller, while an error from showing is only logged.
 */
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { ONLY_ME } from '#/domain/apps/model/appAudience'
import { getUserLevel } from '#/domain/apps/remix/getUserLevel'
import { appResult } from '#/domain/build/appResult'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { publishApp } from '#/domain/build/publishApp'
import { findItem } from '#/domain/forms/model/FormItem'
import type { Id } from '#/foundation/api/records/common'
import { LogCategory, logger } from '#/foundation/log/logger'
import { appFacts } from '../remixFacts'
import { PERMISSIONS, type Permission } from './permissions'
import { showPublished } from './showPublished'

interface Publishing {
  cover: { id: Id; url: string }
  permission: Permission
  /** Where the remix began, as events name it. */
  origin?: string
}

/** Publishes the remix, if it is ready for that, and shows what comes next. Fails like `publishApp`. */
export async function publishRemix(draft: FormDraft, publishing: Publishing): Promise<void> {
  const { cover, permission, origin = '' } = publishing
  const isPrivate = permission === 'only_me'
  // Collected before the request, so the events describe the draft as it was when publishing
  // began.
  const facts = describe(draft, permission, origin)
  // For `anyone` the spread of `false` adds nothing, so `visibility` is absent rather than
  // undefined.
  const isDone = await publishApp(draft, { cover, ...(isPrivate && { visibility: ONLY_ME }), facts })
  if (!isDone) return
  // From here on the app is published. An error passed to the caller would look like a failed
  // publish and invite a second one.
  try {
    await showPublished(draft, { coverUrl: cover.url, isPrivate, origin })
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'An app is published, but not all of it could be shown', error)
  }
}

/**
 * Reads the draft once, without subscribing. `is_ai_video` is 1 if the content has a `videoGen`
 * item; otherwise it is the empty result of `findItem`, not 0.
 */
function describe(draft: FormDraft, permission: Permission, origin: string) {
  const { content } = draft.getState()
  return {
    filter_level: appFacts(draft).filter_level,
    app_result: appResult(content),
    build_from: 'remix',
    user_level: getUserLevel(useUserBehaviorStore.getState()),
    is_ai_video: findItem(content, 'videoGen') && 1,
    origin,
    filter_permission_status: PERMISSIONS[permission].status,
  }
}
