import type { ComponentType } from 'react'
import type { PopupId } from '#/foundation/popupIds'
import type { PopupEntryProps } from '#/foundation/popupStackRef'
import { createInjectable } from '#/foundation/util/createInjectable'

/** The shell's registry fills this: the view that the stack draws for a popup id, in its container. */
export const popupViews = createInjectable<{ getPopupView: (id: PopupId) => ComponentType<PopupEntryProps> }>(
  {
    getPopupView: () => () => null,
  },
)
