// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../translations/en-US.json'
import { changeForm, changeFormAtOnce, type Form, type NewItem } from './changeForm'

i18n.init('en-US', english)

/**
 * The order of the spreads matters: given fields win over the defaults and over version 2, and the
 * id comes last so that it replaces the one from createFormItem.
 */
const item = (id: string, { type, ...fields }: NewItem) =>
  ({ ...createFormItem(type), version: 2, ...fields, id }) as FormItem
const photo = (id: string) =>
  item(id, { type: 'cnet', cnets: [{ cnetId: '27', strength: 5, disabled: false }] })
/**
 * A numeric position is what makes createAllowed count a cnet as a face and not as a picture.
 */
const face = (id: string, position: number) => item(id, { type: 'cnet', position })
const form = (...buildData: FormItem[]): Form => ({ buildData, consumeData: [] })
const ids = (items: FormItem[] = []) => items.map(({ id }) => id)

// The first action finds no item and leaves the result undefined, so the second still starts from
// the original form.
test('several changes are one, and those that fit nothing are left out', () => {
  const changed = changeForm(form(photo('a'), photo('b')), [
    { type: 'updateItem', payload: { id: 'gone', title: 'Nobody' } },
    { type: 'deleteItem', payload: { id: 'a' } },
  ])
  expect([ids(changed?.buildData), ids(changed?.consumeData), changed?.needsTest]).toEqual([
    ['b'],
    ['b'],
    true,
  ])
  expect(changeForm(form(photo('a')), [{ type: 'deleteItem', payload: { id: 'gone' } }])).toBeUndefined()
})

test.each([
  ['a fourth picture', [photo('a'), photo('b'), photo('c')], { type: 'cnet' }, 3],
  ['a fourth picture beside faces', [photo('a'), photo('b'), face('c', 0)], { type: 'cnet' }, 4],
  ['a fifth face', [0, 1, 2, 3].map(at => face(`${at}`, at)), { type: 'cnet', position: 4 }, 4],
] as const)('%s', (_, items, payload, length) => {
  const changed = changeForm(form(...items), [{ type: 'createItemV2', payload }])
  // A refused item gives undefined, and then the old length stands in: three pictures stay 3. Two
  // pictures and a face become 4, because faces have a limit of their own.
  expect(changed?.buildData.length ?? items.length).toBe(length)
})

// Item a is deleted despite its update and b stays. The second group photo is refused because
// createAllowed already sees the first one among the items.
test('what belongs together is changed at once: deleting wins, and a new photo of a group comes once', () => {
  const changed = changeFormAtOnce(form(photo('a'), photo('b')), [
    { type: 'create', payload: { type: 'groupPhoto' } },
    { type: 'update', payload: { id: 'a', title: 'Still there?' } },
    { type: 'delete', payload: { id: 'a' } },
    { type: 'create', payload: { type: 'groupPhoto' } },
  ])
  expect(changed?.buildData.map(({ type }) => type)).toEqual(['cnet', 'groupPhoto'])
})

test('the answers of a user stay where the creator has changed nothing', () => {
  const prompt = item('p', { type: 'description', text: 'A hat', inputs: [] })
  const changed = changeForm(
    { buildData: [photo('a'), prompt], consumeData: [{ ...photo('a'), imgData: 'me.jpg' } as FormItem] },
    [{ type: 'updateItem', payload: { id: 'p', text: 'A cap' } }],
  )
  // toMatchObject also compares the length of arrays, so this shows too that a prompt without
  // inputs adds nothing to the run form.
  expect(changed?.consumeData).toMatchObject([{ id: 'a', imgData: 'me.jpg' }])
})
