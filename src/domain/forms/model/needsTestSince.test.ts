// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import type { FormItem, FormItemType } from './FormItem'
import { needsTestSince } from './needsTestSince'

// The rows below make their items as the module loads, and `createFormItem` needs the texts for
// the titles.
i18n.init('en-US', english)

/**
 * The id is the type, so that an item can be found again in the other list; generated ids would
 * differ each time. A list may therefore hold only one item of a type.
 */
const item = (type: FormItemType, fields: object) =>
  ({ ...createFormItem(type), id: type, ...fields }) as FormItem
const prompt = (fields: object = {}) => item('description', { text: 'A hat', title: 'Prompt', ...fields })
const hat = { id: 'hat', title: 'Input 1', tags: ['hat'] }
/**
 * Locked unless a row says otherwise, which makes the value part of the app and not a sample.
 */
const shape = (sizeId: string, isLock = true) => item('size', { sizeId, isLock })
/**
 * The lock is set here because new word art starts open.
 */
const word = (text: string, isLock = true) => item('wordArt', { text, isLock })

// Fixed values, options and added or removed pictures ask for a test; titles and samples of open
// items don't. Setting an item free differs by type: a word needs a test, a shape doesn't. The
// cloned prompt shows that content is compared, not identity.
test.each([
  ['another prompt', [prompt()], [prompt({ text: 'A cap' })], true],
  ['another title', [prompt()], [prompt({ title: 'Words' })], false],
  [
    'another title of an input',
    [prompt({ inputs: [hat] })],
    [prompt({ inputs: [{ ...hat, title: 'Hat' }] })],
    false,
  ],
  ['another option', [prompt({ inputs: [hat] })], [prompt({ inputs: [{ ...hat, tags: ['cap'] }] })], true],
  ['a copy of the same', [prompt()], [structuredClone(prompt())], false],
  ['sounds that were loaded', [item('audio', {})], [item('audio', { audios: [{}] })], false],
  ['a new picture', [prompt()], [prompt(), item('cnet', {})], true],
  ['a picture less', [prompt(), item('cnet', {})], [prompt()], true],
  ['another shape', [shape('1')], [shape('2')], true],
  ['another sample of a shape that people choose', [shape('1', false)], [shape('2', false)], false],
  ['a shape that people may choose now', [shape('1')], [shape('1', false)], false],
  ['a shape less', [prompt(), shape('1')], [prompt()], false],
  ['another fixed word', [word('A')], [word('B')], true],
  ['the sample of an open word', [word('A', false)], [word('B', false)], false],
  ['a fixed word set free', [word('A')], [word('A', false)], true],
  ['other styles', [item('style', { styles: [{}], ids: ['1'] })], [item('style', {})], true],
  ['another action', [item('action', { selectId: '1' })], [item('action', { selectId: '2' })], false],
])('%s', (_, earlier, present, isNeeded) => {
  // The earlier list goes first; swapped, a picture added would read as one removed.
  expect(needsTestSince(earlier, present)).toBe(isNeeded)
})
