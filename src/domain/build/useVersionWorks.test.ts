// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { renderHook } from '#/foundation/renderView.fixture'
import { useVersionWorks } from './useVersionWorks'

test('works of the open version stand once, the latest first, as their better copy', async () => {
  // By default a work belongs to version `now` and has no size; `fields` override that.
  const work = (id: string, fields: Partial<ResultImage> = {}) =>
    ({ id, appId: 'a', appVersionId: 'now', image: `${id}.png`, creationInfo: '', ...fields }) as ResultImage
  const { setWorkListByType } = useWorkListStore.getState()
  // `old` comes from another version and must appear in neither `works` nor `images`.
  setWorkListByType('result', [work('new'), work('old', { appVersionId: 'before' })])
  // `new` stands in both lists, and the copy from `result` wins, hence its source below. `first`
  // keeps its own id in `works`, while its image takes id and address from `sharp`.
  setWorkListByType('history', [work('new'), work('first', { relatedImage: work('sharp') })])
  const { works, images } = (await renderHook(() => useVersionWorks('now'))).read()
  expect(works.map(({ id }) => id)).toEqual(['new', 'first'])
  expect(images).toMatchObject([
    { imageId: 'new', source: 'result', isOptimize: false, ratio: '1 / 1' },
    { imageId: 'sharp', source: 'history', isOptimize: true, url: expect.stringContaining('sharp.png') },
  ])
})
