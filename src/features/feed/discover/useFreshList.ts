import { type RefObject, useEffect, useEffectEvent, useRef } from 'react'
import { contentEvents } from '#/foundation/events/contentEvents'
import { usePopupStackStore } from '#/navigation/popupStack'

interface Options {
  /** What changes the list. */
  event: 'appLiked' | 'followChanged'
  isOpen: boolean
  scrollRef: RefObject<HTMLElement | null>
  reload: () => Promise<unknown>
}

/**
 * Loads a list anew when it is looked at again after something has changed it. Nothing moves under the finger that
 * has just given a heart, and who has scrolled down a list keeps their place in it.
 */
export function useFreshList({ event, isOpen, scrollRef, reload }: Options): void {
  const isShown = usePopupStackStore(({ stack }) => stack.length === 0) && isOpen
  const isStale = useRef(false)

  useEffect(
    () =>
      contentEvents.on(event, () => {
        isStale.current = true
      }),
    [event],
  )

  // Another list was looked at meanwhile: this one begins at its top again.
  useEffect(() => {
    if (isOpen && isStale.current) scrollRef.current?.scrollTo({ top: 0 })
  }, [isOpen, scrollRef])

  const update = useEffectEvent(() => {
    if (!isStale.current || scrollRef.current?.scrollTop) return
    isStale.current = false
    void reload()
  })
  useEffect(() => {
    if (isShown) update()
  }, [isShown])
}
