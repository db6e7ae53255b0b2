import type { FormItem } from '#/domain/forms/model/FormItem'
import { keepOfferedAnswer } from '#/domain/forms/model/keepOfferedAnswer'
import { AFTER, applyDifference, findDifference } from './difference'

/** The run form after the creator's changes: what was filled in stays where nothing else has taken its place. */
export function carryAnswers(before: FormItem[], after: FormItem[], filled: FormItem[]): FormItem[] {
  const find = (items: FormItem[], item: FormItem) => items.find(({ id }) => id === item.id)
  return after.map(item => {
    const answered = find(filled, item)
    const earlier = find(before, item)
    if (!answered || !earlier) return item
    const difference = findDifference(earlier, item)
    if (!difference) return answered
    const changed = applyDifference(answered, difference, AFTER)
    return 'inputs' in changed ? { ...changed, inputs: changed.inputs.map(keepOfferedAnswer) } : changed
  })
}
