import type { ReactNode } from 'react'
import { createInjectable } from '#/foundation/util/createInjectable'

export interface DrawerEntry {
  type: 'ss'
  visible: boolean
  content: ReactNode
  /** What differs from the stack's own defaults. */
  drawerAttributes?: Record<string, unknown>
}

/** The drawers of the wide layout, which injects itself when it loads. */
export const drawerStackRef = createInjectable({
  pushStack(_entry: DrawerEntry): void {},
  /** Closes the top drawer with its animation; `popStack` takes it away at once. */
  closeStack(): void {},
  popStack(): void {},
})
