import type { ComponentType } from 'react'
import { createInjectable } from '#/foundation/util/createInjectable'

/** The shell's page with the tab bar: whoever enters the address of their own profile finds it there. */
export const mainTabPageRef = createInjectable<{ MainTabPage: ComponentType | undefined }>({
  MainTabPage: undefined,
})
