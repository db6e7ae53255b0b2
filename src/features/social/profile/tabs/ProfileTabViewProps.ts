import type { RefObject } from 'react'

export interface ProfileTabViewProps {
  /** The tab is the one that shows. A hidden one loads nothing. */
  isOpen: boolean
  /** Scrolls the whole profile. */
  scrollRef: RefObject<HTMLElement | null>
}
