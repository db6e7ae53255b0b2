import { trackRecorder } from '#/analytics/context/trackRecorder'
import { loggingEvent } from '#/analytics/loggingEvent'
import { getAbilityName, isVideoGenForm } from '#/domain/apps/model/abilityName'
import { getAppSourceTag } from '#/domain/apps/model/appSourceHistory'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { platform } from '#/foundation/platform/platform'
import { popupStackRef } from '#/foundation/popupStackRef'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { historySync } from '#/navigation/history/historySync'
import { getOpen } from '#/navigation/popupStack'

/** A value that the screen before has left for this one visit. */
function takeStored(key: string): string {
  const value = encryptedLocalStorage.getItem<string>(key) || ''
  encryptedLocalStorage.removeItem(key)
  return value
}

/** The gallery from which the screen of the app was opened. */
function findGallery(): string | undefined {
  const galleryId = popupStackRef.getStack().at(-1)?.props.galleryId
  return typeof galleryId === 'string' ? galleryId : undefined
}

/** What lies below the screen of the app. */
function findPageBelow(): string {
  const url = getOpen().at(-2)?.url ?? historySync.pageUrl
  return url.split('?')[0]
}

/** Reports that an app is shown, with what is known of the way to it. */
export function trackAppVisit(publication: Publication, extra: { is_slide_view?: boolean } = {}): void {
  const { id: pub_id, resource } = publication
  const { id: app_id, shortId: short_id, appCategory, form, sampleImage } = resource
  // Otherwise the event takes the label whose feed is open.
  const hasLabel = platform.isPhone || sessionStorage.getItem(SESSION_KEYS.APP_DETAIL_LABEL) === 'label'
  const image_id = takeStored(STORAGE_KEYS.MAIN_IMAGE_ID)
  const app_source = takeStored(STORAGE_KEYS.APP_SOURCE_VISIT) || getAppSourceTag(app_id)
  void loggingEvent('app_visit', {
    ...{ app_id, short_id, pub_id, image_id, appCategory, app_source },
    ...(!hasLabel && { tagId: 'none', tagName: 'none' }),
    hasVideo: /\.(mp4|gif)$/.test(sampleImage?.image ?? ''),
    gallery_id: findGallery(),
    ...(!platform.isPhone && { pageBelow: findPageBelow() }),
    is_video_gen: isVideoGenForm(form),
    ability_name: getAbilityName({ resource }),
    user_scene: userSceneName(publication),
    is_slide_view: extra.is_slide_view,
    ...trackRecorder.getAppVisitIndex(app_id),
  })
  keepText(sessionStorage, SESSION_KEYS.APP_DETAIL_LABEL, 'noLabel')
}
