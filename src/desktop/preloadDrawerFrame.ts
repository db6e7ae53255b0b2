import type { ComponentType } from 'react'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import type { DrawerFrameProps } from './NarrowDrawer'

const load = async () => ({ default: (await import('./DrawerFrame')).DrawerFrame })

/** Around each drawer. React would hold back a lazy one for 300 ms, and what had the focus might be gone by then. */
export const drawerFrame: { View: ComponentType<DrawerFrameProps> } = { View: createLazyComponent(load) }

export async function preloadDrawerFrame(): Promise<void> {
  drawerFrame.View = (await load()).default
}
