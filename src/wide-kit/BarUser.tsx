import type { ComponentType } from 'react'
import { createHandle } from '#/foundation/util/createHandle'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'

export interface BarUserProps {
  showCredits?: boolean
  /** With the way to the page for developers. */
  hasApi?: boolean
}

/** The user's credits and the user, as the layout's own bar shows them. */
export const barUser = createHandle<{ load: () => Promise<ComponentType<BarUserProps>> }>('barUser')

/** The same, for pages with a bar of their own. */
export const BarUser = createLazyComponent(async () => ({ default: await barUser.load() }))
