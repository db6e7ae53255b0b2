/*
 * Fits the general long-press selection to drafts. The press hook holds the mode and the chosen
 * ids; this one adds what may be chosen, the question before deleting and the ways out. Presses
 * reach `toggle` by pointer or by key, and `askToDelete` passes the chosen ids to the store once
 * the user agrees. A click outside or a step back ends the mode as well, through listeners that
 * live as long as it does.
 */
import { useEffect, useEffectEvent } from 'react'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { holdBack } from '#/navigation/popupStack'
import { showDeleteConfirm } from '#/ui-kit/feedback/showDeleteConfirm'
import { useLongPressSelect } from '#/ui-kit/hooks/useLongPressSelect'
import { usePersonalStore } from '../store/usePersonalStore'

const TRACKED_IMAGE = { image_type: 'result_image', location: 'profile' }

/** A long press begins to select drafts; those that are selected can be deleted together. */
export function useDraftSelection() {
  const deleteDraftImage = usePersonalStore(state => state.draftImage.deleteDraftImage)
  const press = useLongPressSelect()
  const { deleteEnable: isSelecting, selects, selectMap, setSelects, containerRef } = press

  function end() {
    press.setDeleteEnable(false)
    setSelects([])
  }

  // With `[a, b]` selected, toggling `b` leaves `[a]` and toggling `c` gives `[a, b, c]`. A cover
  // image changes nothing but brings a toast.
  function toggle({ id, isCoverImage }: Result) {
    if (isCoverImage) Toast.error(i18n.get('ImageDelete_CoverImageDelete_Toast'))
    else setSelects(selectMap[id] ? selects.filter(other => other !== id) : [...selects, id])
  }

  function askToDelete() {
    // The mode stays on here, so the user can go on and choose something.
    if (selects.length === 0) {
      Toast.error(i18n.get('ImageDelete_SelectOneDelete_Toast'))
      return
    }
    tracker.action.image_delete_click(TRACKED_IMAGE)
    const title = selects.length > 1 ? 'ImageDelete_MoreImages_Popup_Text1' : 'ImageDelete_OneImage_Popup'
    void showDeleteConfirm({
      title: i18n.get(title),
      subTitle: i18n.get('ImageDelete_MoreImages_Popup_Text2'),
      onOk: () => {
        // Ending first doesn't lose the ids: `end` sets a new empty list, while `deleteSelected`
        // still holds the `selects` of the render that asked.
        end()
        void deleteSelected()
      },
    })
  }

  async function deleteSelected() {
    if (await deleteDraftImage(selects)) Toast.success(i18n.get('ImageDelete_DeleteSuccessful_Toast'))
  }

  // As an effect event it sees the current `end` and container, though the effect that installs
  // the listener runs again only when `isSelecting` changes.
  const endOutside = useEffectEvent(({ target }: MouseEvent) => {
    const isInside = target instanceof Node && containerRef.current?.contains(target)
    // The bar and the question lie on top of the page.
    const isOnTop = target instanceof Element && target.closest('[data-react-aria-top-layer]')
    if (!isInside && !isOnTop) end()
  })
  const endByBack = useEffectEvent(end)
  useEffect(() => {
    if (!isSelecting) return
    const listener = (event: MouseEvent) => endOutside(event)
    // In the capture phase the click is heard before it reaches its target, so an element that
    // stops it from bubbling can't keep the selection open.
    document.addEventListener('click', listener, true)
    const releaseBack = holdBack(() => endByBack())
    return () => {
      document.removeEventListener('click', listener, true)
      releaseBack()
    }
  }, [isSelecting])

  return {
    isSelecting,
    selectMap,
    containerRef,
    end,
    askToDelete,
    /** What a card needs to be pressed long and selected. */
    pressPropsOf: (draft: Result) => ({
      onPointerDown: (event: React.PointerEvent) =>
        press.handlePointerDown(event, () => tracker.action.image_delete_enter(TRACKED_IMAGE)),
      onPointerUp: () => press.handlePointerUp(() => toggle(draft)),
      // Keys and screen readers click without touching.
      onClickCapture: ({ detail }: React.MouseEvent) => {
        // A click by pointer has a `detail` of 1 or more and was dealt with in `onPointerUp`.
        // Without this test one tap would toggle twice and change nothing.
        if (isSelecting && detail === 0) toggle(draft)
      },
    }),
  }
}
