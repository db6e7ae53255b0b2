import type { ScreenRows } from '#/navigation/screenRow'

/** Credits sold in packs. */
export const creditPackScreens: ScreenRows = {}
