// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { readPairs } from '#/domain/runs/model/readPairs'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { emptyList } from '#/foundation/state/pagedList'
import type { OpenApp } from './Draft'
import { versionWorks } from './versionWorks'

test('works of the present version are shown as their better copy', () => {
  const work = (id: string, fields: Partial<ResultImage> = {}) =>
    ({ id, appId: 'a', appVersionId: 'now', image: `${id}.png`, creationInfo: '', ...fields }) as ResultImage
  // `readPairs` turns these records into results, with `sharp` as the enhanced copy of `first`.
  // `old` sits in the middle, so dropping it must leave the order of the others alone.
  const items = [
    work('new'),
    work('old', { appVersionId: 'before' }),
    work('first', { relatedImage: work('sharp') }),
  ]
  // Of the app only `versionId` is read, so the cast hides nothing that matters here.
  const { works, images } = versionWorks({
    app: { versionId: 'now' } as OpenApp,
    works: { ...emptyList(), items: readPairs(items) },
  })
  expect(works.map(({ id }) => id)).toEqual(['new', 'first'])
  expect(images).toMatchObject([
    { imageId: 'new', isOptimize: false, ratio: '1 / 1' },
    { imageId: 'sharp', isOptimize: true, url: expect.stringContaining('sharp.png') },
  ])
})
