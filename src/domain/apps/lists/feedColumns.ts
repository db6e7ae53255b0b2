import type { WaterfallColumnOption } from '#/ui-kit/lists/placeInColumns'

const RULE = { minWidth: 0, maxWidth: 10_000, columnGap: 4, rowGap: 6, bothSideMargin: 8 }

/** The phone's waterfalls always have two columns. */
export const feedColumns: WaterfallColumnOption[] = [RULE, RULE]
