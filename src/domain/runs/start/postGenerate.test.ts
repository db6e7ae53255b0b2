// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { wordArtRatio } from './postGenerate'

// The run's own size wins: '5' gives 2:1 although the whole form holds '4'. With no size in
// either, the fallback id '1' gives 1:1.
test('letters have the shape of the result, also where the creator has fixed it', () => {
  const size = (sizeId: string) => ({ ...createFormItem('size'), sizeId }) as FormItem
  expect(wordArtRatio([], [size('4')])).toBe('4:3')
  expect(wordArtRatio([size('5')], [size('4')])).toBe('2:1')
  expect(wordArtRatio([], [])).toBe('1:1')
})
