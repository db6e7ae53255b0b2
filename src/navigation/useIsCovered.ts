import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from './popupStack'

/** Whether a popup lies over the page or popup that asks. */
export function useIsCovered(): boolean {
  const popupKey = useInPopup()
  return usePopupStackStore(({ stack }) => {
    const top = stack.findLast(entry => entry.visible)
    return popupKey === false ? top !== undefined : top?.key !== popupKey
  })
}
