// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { parseForm } from '#/domain/forms/model/parseForm'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import english from '../../../../translations/en-US.json'
import { ensureAppForm, nodeToFormItems } from './appGraph'
import { formToNodeParam, nodeParamToForm } from './nodeParams'
import { openingApp } from './openingApps.fixture'

i18n.init('en-US', english)

/**
 * The final canvas stands between the two inputs on purpose: the form must list the inputs first
 * and put size and style at the end.
 */
const graph = (w: number, h: number) =>
  JSON.stringify({
    vertexes: [
      { id: 'a', type: '1010', title: 'Photo' },
      { id: 'c', type: '2040', isFinal: true, canvasInfo: { size: { w, h } } },
      { id: 'b', type: '1020', title: 'Words' },
    ],
  })

describe('nodeToFormItems', () => {
  // 768 / 1024 is 3:4 and 576 / 1024 is 9:16. The expected `2` can't come from the fallback of
  // `finalSize`, which is `1`.
  it.each([
    [768, 1024, '2'],
    [576, 1024, '1'],
  ])('asks for the inputs and fixes the size of a %i x %i canvas', (w, h, sizeId) => {
    const items = nodeToFormItems(graph(w, h))
    expect(items).toMatchObject([
      { type: 'cnet', id: 'a', title: 'Photo' },
      { type: 'description', id: 'b', title: 'Words' },
      { type: 'size', isLock: true, sizeId },
      { type: 'style', isLock: true, selectId: 'id_dummy_flux_style' },
    ])
    // The locked size and style ask nothing of the user, so only the two inputs are left.
    expect(deriveConsumeItems(items).map(({ id }) => id)).toEqual(['a', 'b'])
    // The style is last, and its flag must survive the way through JSON and `parseForm`.
    expect(parseForm(JSON.stringify(items)).at(-1)).toMatchObject({ styles: [{ isFLux: true }] })
  })

  it('suggests the examples of a text node', () => {
    // The examples are JSON text inside the vertex. A bare string in place of a list gives no
    // tags, but the input itself stays.
    const extra = (exampleList: unknown) => JSON.stringify({ exampleList })
    const vertexes = [
      { id: 'a', type: '1020', title: 'Place', extra: extra(['by the sea']) },
      { id: 'b', type: '1020', title: 'Damaged', extra: extra('by the sea') },
    ]
    expect(deriveConsumeItems(nodeToFormItems(JSON.stringify({ vertexes })))).toMatchObject([
      { id: 'a', inputs: [{ id: 'a', title: 'Place', tags: ['by the sea'], userValue: '' }] },
      { id: 'b', inputs: [{ id: 'b', title: 'Damaged', tags: [], userValue: '' }] },
    ])
  })

  it('gives nothing for an unreadable graph', () => {
    vi.spyOn(logger, 'error').mockReturnValue()
    // Without vertexes there is no final node either, so not even size and style are added.
    expect([undefined, '', '{"vertexes":'].flatMap(nodeToFormItems)).toEqual([])
  })
})

it('turns parameters of a workflow into those of a form and back', () => {
  // Each `param` is JSON text of its own. An `imageUrl` leads to `cnet`, a `text` to
  // `description`, where an empty text is kept as an empty value.
  const nodeParam = [
    { id: 'a', param: '{"imageUrl":"a.png","path":"p/"}' },
    { id: 'b', param: '{"text":""}' },
  ]
  // An entry without `param` and a `null` are passed over.
  const param = nodeParamToForm(
    JSON.stringify({ appId: '1', versionId: '2', nodeParam: [...nodeParam, { id: 'x' }, null] }),
  )
  expect(param).toEqual({
    appId: '1',
    versionId: '2',
    cnet: [{ id: 'a', imageUrl: 'a.png', path: 'p/' }],
    description: [{ id: 'b', value: '' }],
  })
  // The empty lists are only defaults that `param` overrides. `styleId` has no place in the
  // workflow's parameters and drops out, while `newDag` is added.
  expect(formToNodeParam({ cnet: [], description: [], ...param, styleId: '5' })).toEqual({
    appId: '1',
    versionId: '2',
    nodeParam,
    newDag: true,
  })
  // Parameters without `nodeParam` already have the form's shape and pass unchanged.
  expect(nodeParamToForm('{"styleId":"5"}')).toEqual({ styleId: '5' })
})

it('leaves form apps and the caller alone when it derives a form', () => {
  const boat = openingApp('boat7')
  const film = openingApp('film4')
  // A form app comes back as the same object, not as a copy.
  expect(ensureAppForm(boat)).toBe(boat)
  expect(ensureAppForm(film).resource.form).toContain('What is happening?')
  // The derived form is on the copy alone; the record that was passed in must stay without one.
  expect(film.resource.form).toBeUndefined()
})
