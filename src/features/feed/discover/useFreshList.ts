import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { contentEvents } from '#/foundation/events/contentEvents'
import { usePopupStackStore } from '#/navigation/popupStack'

interface Options {
  /** What changes the list. */
  event: 'appLiked' | 'followChanged'
  isOpen: boolean
  scrollRef: RefObject<HTMLElement | null>
  reload: () => Promise<unknown>
  /** Says that there is nothing: it is loaded anew at once, also while it is looked at. */
  isEmpty?: boolean
}

/**
 * Loads a list anew when it is looked at again after something has changed it. Nothing moves under the finger that
 * has just given a heart, and who has scrolled down a list keeps their place in it.
 */
export function useFreshList({ event, isOpen, scrollRef, reload, isEmpty = false }: Options): void {
  const isShown = usePopupStackStore(({ stack }) => stack.length === 0) && isOpen
  const isStale = useRef(false)

  const update = useEffectEvent(() => {
    if (!isStale.current || scrollRef.current?.scrollTop) return
    isStale.current = false
    void reload()
  })
  const handleChange = useEffectEvent(() => {
    isStale.current = true
    if (isShown && isEmpty) update()
  })
  useEffect(() => contentEvents.on(event, () => handleChange()), [event])

  // Another list was looked at meanwhile: this one begins at its top again.
  useEffect(() => {
    if (isOpen && isStale.current) scrollRef.current?.scrollTo({ top: 0 })
  }, [isOpen, scrollRef])

  useEffect(() => {
    if (isShown) update()
  }, [isShown])
}
