// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { renderHook } from '#/foundation/renderView.fixture'
import { useDownloads } from './DownloadMenu'

test('only pictures that carry our mark are offered without it', async () => {
  const ask = async (picture: { isWatermarkImage: boolean; isVideo: boolean }) => {
    // Only the keys are compared, and `?.` lets a missing menu through as undefined.
    const { read } = await renderHook(() => useDownloads(picture, () => {}))
    return read()?.map(({ key }) => key)
  }
  // Holds only while the store says `noWatermark` is not granted; with it the hook offers nothing.
  expect(await ask({ isWatermarkImage: true, isVideo: false })).toEqual(['clean', 'marked'])
  expect(await ask({ isWatermarkImage: false, isVideo: false })).toBeUndefined()
  // The mark alone isn't enough: a video gets no menu even with it.
  expect(await ask({ isWatermarkImage: true, isVideo: true })).toBeUndefined()
})
