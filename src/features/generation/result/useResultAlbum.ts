import { type RefObject, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { type Album, albumOf } from '#/features/generation/albums/albumOf'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { usePopupStackStore } from '#/navigation/popupStack'
import { usePressOutside } from '#/ui-kit/hooks/usePressOutside'

interface ResultAlbum {
  openAlbum?: Album
  toggle: () => void
}

/** The album that some results have at their foot. It closes when something else is touched. */
export function useResultAlbum(
  image: Result,
  isOpenAtFirst: boolean,
  footRef: RefObject<HTMLElement | null>,
): ResultAlbum {
  const [isOpen, setIsOpen] = useState(isOpenAtFirst)

  // A sheet above it is about the album, too.
  const popupKey = useInPopup()
  const isOnTop = usePopupStackStore(({ stack }) => stack.at(-1)?.key === popupKey)
  usePressOutside(footRef, isOpen && isOnTop, () => setIsOpen(false))

  function toggle() {
    if (!isOpen) tracker.action.others_filters_click({ user_scene: userSceneName(image) ?? '' })
    setIsOpen(!isOpen)
  }
  return { openAlbum: isOpen ? albumOf(image) : undefined, toggle }
}
