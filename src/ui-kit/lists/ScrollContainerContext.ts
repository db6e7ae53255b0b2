import { createContext, type RefObject } from 'react'

/** The element that scrolls the nearest `ScrollArea`, for views inside of it. */
export const ScrollContainerContext = createContext<RefObject<HTMLElement | null>>({ current: null })
