// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import type { Publication } from '#/foundation/api/records/apps'
import { canFork } from './canFork'

/**
 * Two styles that differ in their model. Each form below carries both, so what decides is which
 * one its items select, if they select one.
 */
const styleArr = [
  { id: '7', sdVersion: 'qwen-image' },
  { id: '8', sdVersion: 'SDXL' },
]
/**
 * Items are put in as a JSON string, the way an app stores its form.
 */
const form = (...items: object[]) => ({ form: JSON.stringify(items), styleArr })
/**
 * A graph of a single vertex. Its type "node" replaces the "form" that the test sets as a default.
 */
const graph = (type: string) => ({ type: 'node', node: JSON.stringify({ vertexes: [{ type }] }) })

// Each row gives a name, the resource, what else the app has, and the expected answer. isOwn sits
// among the rest but is taken out and passed to canFork by itself.
test.each<[string, object, object, boolean]>([
  ['a form without a style', form({ type: 'wordArt' }), {}, true],
  ['a style whose model the editor has', form({ type: 'style', selectId: '7' }), {}, true],
  ['an older model', form({ type: 'style', selectId: '8' }), {}, false],
  ['a moving figure', form({ type: 'animate' }), {}, false],
  ['a swapped face', { ...form(), appCategory: '2' }, {}, false],
  ['an app for members', form(), { vipTag: 1 }, false],
  ['one of them that is their own', form(), { vipTag: 1, isOwn: true }, true],
  ['a workflow', graph('2010'), {}, true],
  ['a workflow that joins films', graph('2060'), {}, false],
])('%s', (_name, resource, { isOwn = false, ...more }: { isOwn?: boolean }, isAllowed) => {
  const app = { resource: { type: 'form', appCategory: '0', ...resource }, ...more } as unknown as Publication
  expect(canFork(app, isOwn)).toBe(isAllowed)
})
