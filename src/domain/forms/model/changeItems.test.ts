// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { addItem, type NewItem, renameItem } from './changeItems'
import { createFormItem } from './createFormItem'
import type { FormItem } from './FormItem'

// Titles are compared in English below, so the language is set before any item is created.
i18n.init('en-US', english)

const photo = createFormItem('cnet')
const face = (position: number): FormItem => ({ ...createFormItem('cnet'), position })

// Ordinary pictures and faces are counted apart: up to three of the former and four of the latter.
test.each<[string, FormItem[], NewItem, boolean]>([
  ['a third picture', [photo, photo], { type: 'cnet' }, true],
  ['a fourth picture', [photo, photo, photo], { type: 'cnet' }, false],
  ['a third picture beside faces', [photo, photo, face(0)], { type: 'cnet' }, true],
  ['a fifth face', [0, 1, 2, 3].map(face), { type: 'cnet', position: 4 }, false],
])('%s', (_, items, item, isAdded) => {
  // A refused item leaves the list as it was, so its length grows by 0 instead of 1.
  expect(addItem(items, item)).toHaveLength(items.length + Number(isAdded))
})

test('pictures have titles of their own, until their creator gives them others', () => {
  const three = Array.from({ length: 3 }).reduce<FormItem[]>(items => addItem(items, { type: 'cnet' }), [])
  const renamed = renameItem(three, { id: three[1].id, title: 'Your face' })
  expect(renamed.map(({ title }) => title)).toEqual(['Picture', 'Your face', 'Picture 3'])
  // Without the third picture the titles are "Picture" and "Your face", so the number 2 is free
  // again.
  expect(addItem(renamed.slice(0, 2), { type: 'cnet' })[2].title).toBe('Picture 2')
})
