import type { PopupId } from '#/foundation/popupIds'
import { createHandle } from '#/foundation/util/createHandle'

/** An open screen, as everything below the navigation sees it. */
export interface OpenPopup {
  id: PopupId
  key: string
  /** False in its first tick and from the moment it starts to close. */
  visible: boolean
  /** What it was opened with. */
  props: Readonly<Record<string, unknown>>
}

/** The popup stack for everything below the navigation; from there on, use `#/navigation/popupStack`. */
export const popupStackRef = createHandle<{
  /** Bottom first. */
  getStack: () => readonly OpenPopup[]
  /** Closes the top popup with this id. What keeps it open has said so itself. */
  close: (id: PopupId) => void
  closeAll: () => void
  /**
   * For what lies above the popups without being one (a question, a picture preview): the next Back goes to
   * `onBack` instead of closing a popup. Call the result when it is gone, however it went.
   */
  holdBack: (onBack: () => void) => () => void
}>('popupStackRef')
