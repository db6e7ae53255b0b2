// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { formVersionGate } from './formVersionGate'

// Without this, the refusal of an app's details would look up its text before i18n has been set
// up.
i18n.init('en-US', {})

/**
 * The form is a JSON string here and a plain array in the next record, as formVersionOf has to
 * read both. Version 2 is still allowed, version 3 is not.
 */
const old = { id: '1', form: '[{"type":"meta","version":2}]' }
const tooNew = { id: '2', form: [{ type: 'meta', version: 3 }] }
/**
 * Has the same version 3, but its type lets it pass before the form is looked at.
 */
const workflow = { ...tooNew, type: 'node' }

const gate = (url: string, data: unknown, method: 'GET' | 'POST' = 'GET') => {
  const body = { code: 0, msg: '', msg_cn: '', key: null, data }
  return formVersionGate({ method, url, body, data: {}, status: 200, headers: new Headers() })
}
const listOf = (items: unknown[]) => ({ list: items, page: {} })

// Each row puts an app where the rule for that path looks for it. The picture row also needs
// `param`, or hasShape would let the list pass whole.
test.each([
  ['/api/resources/v2/applications/home', (app: object) => app],
  ['/api/community/v1/publications/applications', (app: object) => ({ resource: app })],
  ['/api/community/v1/publications/applications/simple', (app: object) => ({ resource: app })],
  ['/api/community/v1/publications/77/similar', (app: object) => ({ resource: app })],
  ['/api/community/v1/publications/favorite', (app: object) => ({ resource: { resource: app } })],
  ['/api/resources/v1/images/home', (app: object) => ({ appInfo: app, param: '{}' })],
  ['/api/resources/v1/posts/list', (app: object) => ({ resources: [{ resource: { appInfo: app } }] })],
])('%s leaves out what this client cannot run', (url, wrap) => {
  const { data } = gate(url, listOf([wrap(old), wrap(tooNew), wrap(workflow)]))
  expect(data).toMatchObject({ list: [wrap(old), wrap(workflow)] })
})

test('a list of another shape passes whole', () => {
  // The first item has no `resource.id`, so the rule is not applied and even the second item,
  // which is too new, stays.
  const data = listOf([{ other: 1 }, { resource: tooNew }])
  expect(gate('/api/community/v1/publications/applications', data).data).toEqual(data)
})

test('search results are cut by app and by picture', () => {
  const part = listOf([{ resource: tooNew }, { resource: old }])
  // Sent as a POST on purpose: the search path is handled before other methods are let through.
  const data = { appInfo: part, imageInfo: listOf([{ appInfo: tooNew }]) }
  expect(gate('/api/community/v1/search', data, 'POST').data).toMatchObject({
    appInfo: { list: [{ resource: old }] },
    imageInfo: { list: [] },
  })
})

test('details of an app that is too new are refused', () => {
  expect(gate('/api/community/v1/publications/1234', { resource: tooNew })).toMatchObject({
    code: -1,
    data: null,
  })
  expect(gate('/api/community/v1/publications/1234', { resource: old }).code).toBe(0)
  expect(gate('/api/resources/v1/images/ab12', { appInfo: tooNew }).code).toBe(-1)
})
