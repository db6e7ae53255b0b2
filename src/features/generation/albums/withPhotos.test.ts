// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { withPhotos } from './withPhotos'

/**
 * An empty `refIds` makes the input free; any entry makes `withPhotos` pass over it.
 */
const picture = (id: string, refIds: string[] = []) => ({ id, type: 'cnet', refIds }) as unknown as FormItem
const face = { filename: 'face.jpg', path: 'upload' }
const coat = { filename: 'coat.jpg', path: 'upload' }

test('pictures go into the inputs that take one, in their order', () => {
  const form = [
    picture('copy', ['you']),
    picture('you'),
    { id: 'words', type: 'prompt' } as unknown as FormItem,
    picture('piece'),
  ]
  // The file's `filename` has to arrive as `imgData`, the name that the form uses.
  expect(withPhotos(form, [face, coat])).toMatchObject([
    { refIds: ['you'] },
    { imgData: 'face.jpg', path: 'upload' },
    { id: 'words' },
    { imgData: 'coat.jpg', path: 'upload' },
  ])
  // One photo is used up by `you`, so `piece` must come back as the very same object.
  expect(withPhotos(form, [face])[3]).toBe(form[3])
})
