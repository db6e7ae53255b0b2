// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { openingApp } from '#/domain/apps/model/openingApps.fixture'
import { normalizePostResources } from '#/domain/posts/model/postResources'
import type { Post } from '#/foundation/api/records/posts'
import type { GalleryImage, ResultImage } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import {
  getCnetList,
  getFirstCnetImage,
  normalizeCreationRecord,
  summarizeTaskInputs,
} from './creationRecords'
import { normalizeGeneratedImage, normalizeOptimizedPairs, promoteOptimizedImages } from './optimizedPairs'

i18n.init('en-US', english)

/**
 * Extra fields are spread last, so a test can override any default; the cast lets a partial record
 * pass as a full one.
 */
const image = (id: string, fields: object = {}) =>
  ({
    id,
    appId: 'a',
    appVersionId: 'v',
    image: `${id}.png`,
    state: 0,
    shortId: id,
    creationInfo: '',
    ...fields,
  }) as ResultImage

describe('pairs of a plain and an enhanced picture', () => {
  // The same pair seen from both ends: each record holds the other as its relatedImage, and only
  // the enhanced one carries isOptimizeImage.
  const enhanced = image('new', { isOptimizeImage: true, relatedImage: image('old', { state: 10 }) })
  const plain = image('old', { relatedImage: image('new', { state: 10 }) })

  it.each([
    ['enhanced', enhanced],
    ['plain', plain],
  ])('read alike from the %s one', (_, record) => {
    expect(normalizeGeneratedImage(record)).toMatchObject({
      id: 'old',
      compressImg: expect.stringMatching(/old\.png$/),
      optimizeId: 'new',
      optimizeSrc: expect.stringMatching(/new\.png$/),
    })
  })

  it('are led by the plain picture', () => {
    // The enhanced record, given first, comes back turned round: "old" leads, "new" is its
    // relatedImage, and both have state 0 although the nested "old" came in with 10. The separate
    // plain record goes from state 0 to 10, and the unpaired one keeps 0.
    const lead = { id: 'old', state: 0, isOptimizeImage: false, relatedImage: { id: 'new', state: 0 } }
    expect(promoteOptimizedImages([enhanced, plain, image('alone')])).toMatchObject([
      lead,
      { id: 'old', state: 10 },
      { state: 0 },
    ])
    // Here the entry keeps the id of the enhanced picture and takes only the image file of the
    // plain one.
    expect(normalizeOptimizedPairs([enhanced])).toMatchObject([
      { id: 'new', image: 'old.png', relatedImage: { id: 'new' } },
    ])
  })
})

describe('works with their inputs', () => {
  const workOf = (shortId: string) => {
    // The app's sample image overrides the defaults of the helper, and appInfo and sourceType
    // override both.
    const { resource } = openingApp(shortId)
    return image('i', { ...resource.sampleImage, appInfo: resource, sourceType: 0 }) as GalleryImage
  }

  it.each([
    ['boat7', 0, 1],
    ['post8', 1, 1],
    ['band4', 4, 0],
  ])('%s', (shortId, pictures, texts) => {
    const work = workOf(shortId)
    const { enterParams, uuid } = normalizeCreationRecord(work)
    expect([enterParams.images.length, enterParams.descriptions.length]).toEqual([pictures, texts])
    expect(uuid).toHaveLength(12)
    // The two readers must agree on the inputs of the same work.
    expect(summarizeTaskInputs(work).enterParams).toEqual(enterParams)
    const resources = [
      { type: 1, resource: work },
      { type: 2, resource: work },
    ] as Post['resources']
    const post = normalizePostResources({ id: 'p', resources } as Post)
    expect(post.resources).toMatchObject([
      { resource: { width: 768, enterParam: { images: enterParams.images } } },
      { type: 2 },
    ])
    // toMatchObject ignores extra fields, so the missing resource of the type 2 entry needs a
    // check of its own.
    expect(post.resources[1].resource).toBeUndefined()
  })

  it('finds the pictures of a stored run', () => {
    // A picture stored without a path gets an empty one, while an empty list reads as undefined.
    expect(getFirstCnetImage('{"cnet":[{"imageUrl":"a.png"}]}')).toEqual({ imageUrl: 'a.png', path: '' })
    expect(getCnetList('{"cnet":[]}')).toBeUndefined()
  })
})
