/*
 * Cuts an answer down to the options still offered. Free text, inputs that allow an own option and
 * exact matches pass untouched; a radio answer is emptied, and the rest is read into indexes and
 * written back.
 */
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DescriptionInputType } from '#/foundation/config/formConstants'
import { CUSTOM_OPTION_VALUE, readChoiceAnswer, writeChoiceAnswer } from './choiceAnswer'

/** An input whose options have changed: of its answer, what can still be chosen stays. */
export function keepOfferedAnswer(input: DescriptionInput): DescriptionInput {
  const { inputType = DescriptionInputType.Input, tags, userValue, allowCustomOption } = input
  if (inputType === DescriptionInputType.Input || allowCustomOption || tags.includes(userValue)) return input
  if (inputType === DescriptionInputType.Radio) return { ...input, userValue: '' }
  const { selection } = readChoiceAnswer(tags, userValue)
  // With only 'red' offered, 'red,blue' reads as [0, 999] and is saved as 'red'.
  const offered = selection.filter(index => index !== CUSTOM_OPTION_VALUE)
  return { ...input, userValue: writeChoiceAnswer(tags, { selection: offered, customText: '' }) }
}
