import { createContext } from 'react'

/** Lets what an error boundary shows draw the boundary's children again. */
export const ResetBoundaryContext = createContext<(() => void) | undefined>(undefined)
