// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { addItem, type NewItem } from './changeItems'
import { createFormItem } from './createFormItem'
import type { FormItem } from './FormItem'

i18n.init('en-US', english)

const photo = createFormItem('cnet')
const face = (position: number): FormItem => ({ ...createFormItem('cnet'), position })

test.each<[string, FormItem[], NewItem, boolean]>([
  ['a third picture', [photo, photo], { type: 'cnet' }, true],
  ['a fourth picture', [photo, photo, photo], { type: 'cnet' }, false],
  ['a third picture beside faces', [photo, photo, face(0)], { type: 'cnet' }, true],
  ['a fifth face', [0, 1, 2, 3].map(face), { type: 'cnet', position: 4 }, false],
])('%s', (_, items, item, isAdded) => {
  expect(addItem(items, item)).toHaveLength(items.length + Number(isAdded))
})
