import { CODE, Refusal } from '../serving/codes'

const MAX_TEXT_LENGTH = 10_000

/** Whatever people type into a run. */
export function checkLength(text: string) {
  if (text.length > MAX_TEXT_LENGTH) throw new Refusal(CODE.BAD_PARAMETER, 'This text is too long')
}
