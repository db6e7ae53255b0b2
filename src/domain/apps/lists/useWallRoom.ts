import { useLayoutEffect, useRef, useState } from 'react'
import { observeSize } from '#/ui-kit/hooks/observeSize'
import { wallColumns } from '#/ui-kit/lists/wallColumns'

/** Between two pairs of a wall, in both directions. */
export const WALL_GAP_PX = 24

/** How many pairs fit beside each other in an element, and how wide they are then. */
export function useWallRoom<Element extends HTMLElement>() {
  const ref = useRef<Element>(null)
  const [width, setWidth] = useState(0)

  useLayoutEffect(() => {
    const element = ref.current
    if (!element) return
    const measure = () => setWidth(known => element.clientWidth || known)
    measure()
    return observeSize(element, measure)
  }, [])

  const columns = wallColumns(width)
  return { ref, columns, cardWidth: (width - (columns - 1) * WALL_GAP_PX) / columns }
}
