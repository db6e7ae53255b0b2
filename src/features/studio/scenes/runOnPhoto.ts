/*
 * Takes a tap on an app through to its result with one photo as the sole input. The form is
 * derived from the publication first, then a guide may come, then the check of rights, the upload
 * and the run. `choosePhoto` is passed to `guide` as a callback, so the later steps wait until the
 * guide is closed. The result popup opens once the run has delivered a task.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { AppRun } from '#/domain/runs/start/AppRun'
import { findRightsRefusal } from '#/domain/runs/start/findRefusal'
import { followRun } from '#/domain/runs/start/RunAnswer'
import { currentPress, refusePress } from '#/domain/runs/start/refuseRun'
import { runApp } from '#/domain/runs/start/runApp'
import { uploadPhoto } from '#/domain/runs/start/uploadPhoto'
import type { Publication } from '#/foundation/api/records/apps'
import type { StoredFile } from '#/foundation/api/records/files'
import { PopupId } from '#/foundation/popupIds'
import { keepText } from '#/foundation/storage/plainStorage'
import { openStack } from '#/navigation/popupStack'
import type { SceneKind } from './sceneKinds'

/** Asks for a photo and runs the app on it. What would keep it from running is said before the photo is chosen. */
export function runOnPhoto(
  publication: Publication,
  kind: SceneKind,
  setIsBusy: (isBusy: boolean) => void,
): void {
  const { appDetailData: app, completeFormNode } = parseAppDetail(publication)
  const formNode = deriveConsumeItems(completeFormNode)
  // Sent ahead of the guide and the check, so it also counts taps that end in a refusal or without
  // a photo.
  tracker.action.generate_intention({
    app_id: app.id,
    ability_name: IMAGE_ABILITY,
    object_type: 'image',
    generate_location: 'create',
    origin: kind.origin,
    tag_id: tagContext().labelId,
  })

  function choosePhoto() {
    // Checked here and not at the tap, so the answer is current after the guide has been read. A
    // refusal returns before the card turns busy, which leaves it ready for another tap.
    const refusal = findRightsRefusal({ app, formNode })
    if (refusal) {
      refusePress(currentPress(), refusal.tell)
      return
    }
    // From here the card is blocked; the last callback given to `uploadPhoto` frees it.
    setIsBusy(true)
    uploadPhoto(
      app.id,
      (photo, pressedAt) => run({ app, formNode: withPhoto(formNode, photo), pressedAt }),
      () => setIsBusy(false),
    )
  }
  guide(kind, choosePhoto)
}

function guide({ guideKey }: SceneKind, choosePhoto: () => void) {
  // A scene without a key has no guide. Otherwise any non-empty stored value means that it was
  // seen, and the photo is asked for directly.
  if (!guideKey || localStorage.getItem(guideKey)) {
    choosePhoto()
    return
  }
  // Stored before the guide opens, so it won't return even if the page is left while it is
  // showing. Closing the guide in turn continues with the photo.
  keepText(localStorage, guideKey, 'true')
  openStack(PopupId.Guide2UploadFace, { closeCallback: choosePhoto })
}

/** The photo goes into the first picture input that takes nothing from another one. */
function withPhoto(formNode: FormItem[], { filename, path }: StoredFile): FormItem[] {
  // Given a text input, a 'cnet' with `refIds` ['7'] and a 'cnet' with an empty list, the third
  // one gets the photo.
  const place = formNode.find(item => item.type === 'cnet' && item.refIds.length === 0)
  // The chosen item is copied, so the derived form stays as it was. If no item qualifies, `place`
  // is undefined, nothing matches and the form passes through without the photo.
  return formNode.map(item => (item === place ? ({ ...item, imgData: filename, path } as FormItem) : item))
}

function run(planned: AppRun) {
  // Refreshes the history alongside the run, which doesn't wait for it.
  void imageHistoryStore.getState().updateImageHistory()
  return followRun(runApp(planned), ({ task }) => {
    if (task) openStack(PopupId.AppResult, { trackId: task })
  })
}
