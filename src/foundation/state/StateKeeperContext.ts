import { createContext } from 'react'

/** Keeps what the stores of one screen hold, for when that is built anew: after a reload, or far back. */
export interface StateKeeper {
  /** What the store of this name held when the screen was left. */
  read: (name: string) => object | undefined
  /** Keeps what `read` answers. Returns the undo. */
  follow: (name: string, read: () => object, subscribe: (listener: () => void) => () => void) => () => void
}

/** The layout fills it in where screens come back. */
export const StateKeeperContext = createContext<StateKeeper | undefined>(undefined)
