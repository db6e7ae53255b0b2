/*
 * Adds the guides' parameters to the shared ScreenParams interface by declaration merging, and
 * lists the screen rules that guides need. Entries typed as object ask for no particular fields.
 */
import { PopupId } from '#/foundation/popupIds'
import type { ScreenRows } from '#/navigation/screenRow'
import type { R18ConfirmPopupProps } from './R18ConfirmPopup'

declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.FullScreenLoading]: object
    [PopupId.AppUpdatePopup]: object
    [PopupId.GuidePopup]: object
    [PopupId.Guide2UploadFace]: { closeCallback?: () => void }
    /**
     * Reuses the component's own props, so the two can't drift apart.
     */
    [PopupId.R18ConfirmPopup]: R18ConfirmPopupProps
    [PopupId.AiVideoGuidePopup]: { handleButtonClick: () => void }
    [PopupId.ViewLaterGuidePopup]: object
    [PopupId.RatingGuidePopup]: object
    [PopupId.FiveRatingGuidePopup]: object
  }
}

export const guideScreens: ScreenRows = {
  [PopupId.Guide2UploadFace]: { opensOverOffers: true },
}
