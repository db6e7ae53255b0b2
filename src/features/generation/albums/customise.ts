/*
 * Runs the app that stands for a scene's own wishes, starting from the photo behind a result. The
 * app is loaded and the photo put into its form first; after that the scenes part. An ID photo
 * goes on in a popup that gets the prepared form and starts the run itself. Dress-up wears the
 * given clothes at once, or asks for a picture and goes on with that.
 */
import { tracker } from '#/analytics/tracker'
import { type AppDetail, parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { listResultPhotos, type Result } from '#/domain/runs/model/readResult'
import type { PressPlace } from '#/domain/runs/start/pressPlace'
import { runApp } from '#/domain/runs/start/runApp'
import { uploadPhoto } from '#/domain/runs/start/uploadPhoto'
import { findLift } from '#/features/generation/result/openResultEditor'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import { UserScene, userSceneName } from '#/foundation/api/userSceneApi'
import { settings } from '#/foundation/config/settings'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import type { AlbumScene } from './albumOf'
import { withPhotos } from './withPhotos'

/**
 * One app id per scene, taken from the settings.
 */
const APPS = { [UserScene.DressUp]: settings.dressUpApp, [UserScene.IDPhoto]: settings.idPhotoApp }

interface Wardrobe {
  /** To be worn once more. Without them the user is asked for a picture of some. */
  clothes: StoredFile | undefined
  /**
   * Called before the run starts, so the caller can show the clothes without waiting for the
   * result.
   */
  onClothes: (clothes: StoredFile) => void
  /** Reports that the user wants a run. */
  intend: (appId: Id) => void
}

/** The app behind a scene's own wishes. Says so when it cannot be had. */
async function loadApp(scene: AlbumScene): Promise<AppDetail | undefined> {
  try {
    const reply = await publicationApi.getUserApplication(APPS[scene], undefined, false)
    if (reply.code === 0 && reply.data) return parseAppDetail(reply.data)
    // A refusal in the reply body is thrown into the `catch` below, so it is logged and shown just
    // like a failed request.
    throw reply
  } catch (reason) {
    logger.error(LogCategory.RESULT, 'The app for own wishes could not be loaded', reason)
    Toast.error(errorText(reason))
    return undefined
  }
}

/** Makes a result once more after the user's own wishes: with clothes of theirs, or with another look. */
export async function customise(
  image: Result,
  scene: AlbumScene,
  { clothes, onClothes, intend }: Wardrobe,
): Promise<void> {
  const user_scene = userSceneName(image) ?? ''
  const [photo] = listResultPhotos(image)
  // Without a photo the app is not even requested, and the function ends without a message. A
  // failed load has shown its own toast by then.
  const detail = photo && (await loadApp(scene))
  if (!detail) return
  tracker.action.others_filters_customize({ user_scene })
  const { appDetailData: app, completeFormNode } = detail
  const formNode = withPhotos(deriveConsumeItems(completeFormNode), [photo])
  if (scene === UserScene.IDPhoto) {
    openStack(PopupId.FilterCustomPopup, { app, formNode, image, animParams: findLift() })
    // `intend` is skipped on this way, because the popup reports the intention itself when the
    // user confirms.
    return
  }

  intend(app.id)
  const wear = async (clothes: StoredFile, pressedAt?: PressPlace) => {
    onClothes(clothes)
    // The form already holds the photo, yet it is passed again. Filling an input does not change
    // its `refIds`, so the first free input gets the photo once more and the second gets the
    // clothes. Passing the clothes alone would overwrite the photo.
    const { task } = await runApp({ app, formNode: withPhotos(formNode, [photo, clothes]), pressedAt })
    if (task) tracker.action.others_filters_customize_generate({ user_scene })
  }
  // Known clothes are awaited up to the end of the run. An upload is only started here and calls
  // `wear` later.
  if (clothes) await wear(clothes)
  else uploadPhoto(app.id, wear)
}
