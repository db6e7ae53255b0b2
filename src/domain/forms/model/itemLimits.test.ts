// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import type { FormItem } from './FormItem'
import { getCompatibleTypes, getUnavailableTypes } from './itemLimits'

// `createFormItem` reads its titles from `i18n`, so the texts are loaded before the tests run.
i18n.init('en-US', english)

it('lets faces be added beside three pictures', () => {
  const pictures = [1, 2, 3].map(() => createFormItem('cnet'))
  // Four faces just reach the limit. If position 0 were not taken for a face, only three would
  // count and `groupPhotoCnet` would stay false.
  const faces = [0, 1, 2, 3].map(position => ({ ...createFormItem('cnet'), position }))
  expect(getUnavailableTypes(pictures)).toMatchObject({ cnet: true, groupPhotoCnet: false })
  expect(getUnavailableTypes([...pictures, ...faces])).toMatchObject({ cnet: true, groupPhotoCnet: true })
})

it('keeps other media away from a video', () => {
  const items = [createFormItem('video')]
  // In this result true means blocked, in the next one false does.
  expect(getUnavailableTypes(items)).toMatchObject({ groupPhoto: true, digital: true, wordArt: true })
  expect(getCompatibleTypes(items)).toMatchObject({ videoGen: false, faceSwap: false, animate: false })
})

it('offers word art only with a style that can draw it', () => {
  // Only `styles` matters here; a new style item has an empty list.
  const style = (isXL: boolean) => ({ ...createFormItem('style'), styles: [{ isXL }] }) as FormItem
  expect(getCompatibleTypes([style(true)]).wordArt).toBe(true)
  expect(getCompatibleTypes([style(false)]).wordArt).toBe(false)
})
