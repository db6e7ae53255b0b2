interface Axis {
  /** The value at its upper end; the lower end is 0. */
  top: number
  step: number
}

const EMPTY: Axis = { top: 100, step: 20 }
/** What stands for the largest value as long as nothing has happened. */
const QUIET_MOST = 4

/** An axis of about five whole steps that leaves some air above the largest value. */
export function scaleAxis(values: readonly number[]): Axis {
  if (values.length === 0) return EMPTY
  const most = Math.max(...values)
  // A fifth more, in whole numbers: 1.2 times would miss some of them by a hair.
  const aim = Math.ceil(((most > 0 ? most : QUIET_MOST) * 6) / 5)
  const step = Math.ceil(aim / 5)
  return { top: Math.ceil(aim / step) * step, step }
}
