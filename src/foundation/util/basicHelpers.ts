/**
 * A callback that does nothing, and a check that narrows `undefined` but not null.
 */
export const noop = (): void => {}

export const isUndefined = (value: unknown): value is undefined => value === undefined
