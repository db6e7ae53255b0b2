import { type RefObject, useEffect, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { TaskImage } from '#/domain/runs/tasks/useTaskList'
import { type Album, albumOf } from '#/features/generation/albums/albumOf'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { ElementId } from '#/foundation/markers'

interface ResultAlbum {
  openAlbum?: Album
  toggle: () => void
}

/** The album that some results have at their foot. It closes when something else is touched. */
export function useResultAlbum(
  image: TaskImage,
  isOpenAtFirst: boolean,
  footRef: RefObject<HTMLElement | null>,
): ResultAlbum {
  const [isOpen, setIsOpen] = useState(isOpenAtFirst)

  useEffect(() => {
    if (!isOpen) return
    const closeFromOutside = ({ target }: Event) => {
      const element = target as Element
      if (!footRef.current?.contains(element) && !element.closest(`#${ElementId.filterSheet}`))
        setIsOpen(false)
    }
    document.addEventListener('pointerdown', closeFromOutside)
    return () => document.removeEventListener('pointerdown', closeFromOutside)
  }, [isOpen, footRef])

  function toggle() {
    if (!isOpen) tracker.action.others_filters_click({ user_scene: userSceneName(image) ?? '' })
    setIsOpen(!isOpen)
  }
  return { openAlbum: isOpen ? albumOf(image) : undefined, toggle }
}
