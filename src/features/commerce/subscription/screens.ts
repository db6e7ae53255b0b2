import type { ScreenRows } from '#/navigation/screenRow'

/** A running plan: looked at, changed, ended; and plans where none can be bought. */
export const subscriptionScreens: ScreenRows = {}
