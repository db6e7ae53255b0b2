import type { ComponentType } from 'react'

/** What the rows of all screens load. The build fills it (`scripts/gatherLoads.ts`); until then the rows load alone. */
export const screenParts: (() => Promise<ComponentType<never>>)[] = []
