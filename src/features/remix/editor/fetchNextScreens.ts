/*
 * Warms up what can be opened from the editor: two pictures and the code of the screens in `NEXT`.
 */
import { brandResources } from '#/foundation/config/brandResources'
import { PopupId } from '#/foundation/popupIds'
import { screens } from '#/navigation/screens'
import { whenIdle } from '#/ui-kit/hooks/whenIdle'

const QUIET_MS = 2000
const NEXT = [
  PopupId.DescriptionEditPopup,
  PopupId.editReference,
  PopupId.EditVideoGenPopup,
  PopupId.RemixFormPopup,
  PopupId.RemixGenResult,
  PopupId.RemixPublish,
]

/** What the editor leads to opens at once then, also where the connection has gone meanwhile. */
export function fetchNextScreens(): void {
  const { connection } = navigator as { connection?: { saveData?: boolean } }
  // A browser without `navigator.connection` gives undefined here and goes on to fetch; only an
  // explicit wish to save data stops it.
  if (connection?.saveData) return
  whenIdle(() => {
    // Setting `src` starts the download, though the element never enters the document.
    new Image().src = brandResources.image.Remix_Image_Update_Bg
    new Image().src = brandResources.image.Remix_Video_Update_Bg
    // A screen without a row or a `load` is skipped, and one that fails does not stop the others.
    for (const id of NEXT) {
      screens
        .rowOf(id)
        ?.load?.()
        .catch(() => {})
    }
  }, QUIET_MS)
}
