/*
 * Makes the column options for two waterfalls from shared defaults; each sets only its gaps.
 */
import type { WaterfallColumnOption } from '#/ui-kit/lists/placeInColumns'

/**
 * The rule is spread last, so it can override any default.
 */
const twoColumns = (rule: Partial<WaterfallColumnOption>): WaterfallColumnOption[] =>
  Array.from({ length: 2 }, () => ({ minWidth: 0, maxWidth: 10_000, bothSideMargin: 8, ...rule }))

/** The phone's waterfalls always have two columns. */
export const waterfallColumnOptions = {
  feedColumns: twoColumns({ columnGap: 4, rowGap: 6 }),
  creatorColumns: twoColumns({ columnGap: 12, rowGap: 12 }),
}
