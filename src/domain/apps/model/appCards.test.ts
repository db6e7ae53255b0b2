// @vitest-environment happy-dom
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import type { AppSample, Publication } from '#/foundation/api/records/apps'
import { logger } from '#/foundation/log/logger'
import { normalizeAppItem, normalizeAppList, toSampleCard } from './appCards'
import { isFormApp, isNodeApp } from './appKind'
import { openingApp, openingApps } from './openingApps.fixture'

/**
 * Reduces a link to its file name: `a/b.png?x=1` gives `b.png`.
 */
const namesOf = (urls: string[] = []) => urls.map(url => url.split('?')[0].split('/').at(-1))

// Keeps errors that are logged about damaged data out of the test output.
beforeEach(() => {
  vi.spyOn(logger, 'error').mockReturnValue()
})

describe('app cards', () => {
  it('are made of every app that has a sample', () => {
    const [first, ...others] = openingApps
    // Without a main sample this app gets no card, hence one card fewer than there are opening
    // apps.
    const bare = { ...first, resource: { ...first.resource, sampleImage: undefined } }
    const traced = { ...others[0], resource: { ...others[0].resource, aiRecTraceInfo: 'why' } }
    const cards = normalizeAppList([bare, traced, ...others.slice(1)])
    expect(cards).toHaveLength(openingApps.length - 1)
    expect(cards.every(({ samples, relatedListData }) => samples[0].sampleImg && relatedListData[0])).toBe(
      true,
    )
    // Saving the trace info is a side effect of `normalizeAppList`, not part of the cards.
    expect(getTraceInfo(traced.resource.id)).toBe('why')
    expect(normalizeAppList(undefined)).toEqual([])
  })

  // `image` and `text` stand for samples with inputs of one kind only; `mix` here has both
  // pictures and texts.
  it.each([
    ['band4', ['rooftop.jpg', 'mira.jpg', 'teo.jpg', 'ben.jpg'], 'image'],
    ['gold5', ['avatar-lena.jpg'], 'mix'],
    ['post8', ['street.jpg'], 'mix'],
    ['boat7', [], 'text'],
  ])('show what the sample of %s was made from', (shortId, pictures, type) => {
    const { composition } = normalizeAppItem(openingApp(shortId)).samples[0]
    expect(namesOf(composition.images)).toEqual(pictures)
    expect(composition.type).toBe(type)
  })

  it('show five texts at the most', () => {
    // Eight values, of which the second is empty. Empty ones go before the cut to five, so `5`
    // still gets in; cutting first would leave only four texts.
    const description = Array.from({ length: 8 }, (_, id) => ({ id, value: id === 1 ? '' : `${id}` }))
    const sample = { image: 'a.png', param: JSON.stringify({ description }) } as AppSample
    const card = toSampleCard({ refIds: [], id: 'a', appType: 'form' }, sample)
    expect(card.composition.texts).toEqual(['0', '2', '3', '4', '5'])
  })

  it('survive damaged samples', () => {
    const app = openingApp('boat7')
    // The parameters break off in the middle of the JSON, `form` is valid JSON but no list, and
    // the related images are `null`. The main sample must still give its one card.
    const sample = { ...app.resource.sampleImage, param: '{"cnet":' } as AppSample
    const damaged = {
      ...app,
      relatedImages: null,
      resource: { ...app.resource, sampleImage: sample, form: '5' },
    }
    expect(normalizeAppItem(damaged as unknown as Publication).samples).toHaveLength(1)
  })
})

// A `type` outweighs the shape of the form: `[]` alone means a form app, but a node app with
// `type: 'node'`. An object counts as a graph only if it has `vertexes`; anything else is neither.
it.each([
  [{ type: 'node', form: '[]' }, false, true],
  [{ form: '[]' }, true, false],
  [{ form: '{"vertexes":[]}' }, false, true],
  [{ form: '{"a":1}' }, false, false],
  [{}, false, false],
] as const)('tells how an app was built: %o', (app, isForm, isNode) => {
  expect([isFormApp(app), isNodeApp(app)]).toEqual([isForm, isNode])
})
