import { type RefObject, useLayoutEffect } from 'react'
import type { Id } from '#/foundation/api/records/common'

/** The task that stood first when a list of tasks was left: the next one begins with it. */
export type ListPlace = RefObject<Id | undefined>

/** Remembers how far somebody has read. */
export function useListPlace(place: ListPlace, scrollRef: RefObject<HTMLElement | null>): void {
  useLayoutEffect(
    () => () => {
      const scroller = scrollRef.current
      if (!scroller) return
      const { top } = scroller.getBoundingClientRect()
      const rows = [...scroller.querySelectorAll<HTMLElement>('[data-id]')]
      const first = rows.find(row => {
        const box = row.getBoundingClientRect()
        return box.top + box.height / 2 > top
      })
      place.current = scroller.scrollTop > 0 ? first?.dataset.id : undefined
    },
    [place, scrollRef],
  )
}
