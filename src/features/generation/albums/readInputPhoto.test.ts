// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { withPhotos } from './readInputPhoto'

/**
 * Only the fields that `withPhotos` reads are filled in, hence the cast.
 */
const picture = (id: string, refIds: string[] = []) => ({ id, type: 'cnet', refIds }) as unknown as FormItem
const face = { imgData: 'face.jpg', path: 'upload' }
const coat = { imgData: 'coat.jpg', path: 'upload' }

test('pictures go into the inputs that take one, in their order', () => {
  const form = [
    picture('copy', ['you']),
    picture('you'),
    { id: 'words', type: 'prompt' } as unknown as FormItem,
    picture('piece'),
  ]
  // `copy` has a reference in `refIds`, so it is passed over: the face goes to `you` and the coat
  // to `piece`.
  expect(withPhotos(form, [face, coat])).toMatchObject([{ refIds: ['you'] }, face, { id: 'words' }, coat])
  // Checks identity: an input left without a picture is returned as the same object.
  expect(withPhotos(form, [face])[3]).toBe(form[3])
})
