import type { DraftState } from './Draft'

/** A test run of the open app is on its way. */
export const isTesting = ({ test }: Pick<DraftState<unknown>, 'test'>): boolean => test?.isRunning ?? false
