import type { Failure } from '../flows/Flow'
import { CODE } from '../serving/codes'
import { isForbidden } from './isForbidden'

export const ORDINARY_FAILURE: Failure = { code: 310000, msg: 'This picture could not be made' }

const FAILING_WORD = /\bfail/i

/** How a run with these words ends that will not succeed: "fail" is there to try a failure. */
export function findRefusal(words: string): Failure | undefined {
  if (isForbidden(words)) {
    return { code: CODE.UNSAFE_CONTENT, msg: 'This content is against our guidelines' }
  }
  return FAILING_WORD.test(words) ? ORDINARY_FAILURE : undefined
}
