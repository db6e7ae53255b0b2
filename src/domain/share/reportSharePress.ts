import { loggingEvent } from '#/analytics/loggingEvent'
import { isVideoGenForm } from '#/domain/apps/model/abilityName'
import type { Id } from '#/foundation/api/records/common'

interface SharedApp {
  id?: Id
  shortId?: Id
  name?: string
  form?: string
}

/**
 * Tells of a press on a share button in a wide window, whatever comes of it; `object` names the place of the button. What
 * was shared in the end is an event of its own (`createShareActions`).
 */
export function reportSharePress(
  object: string,
  { id = '', shortId, name = '', form }: SharedApp,
  pictureId?: Id,
): void {
  void loggingEvent('share_button_click', {
    object,
    objectName: name,
    appid: shortId || id,
    app_id: id,
    appLongId: id,
    picid: pictureId,
    imageLongId: pictureId,
    is_ai_video: isVideoGenForm(form) ? 1 : undefined,
  })
}
