// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { NodeState } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import { deriveConsumeItems, syncConsumeItems } from './deriveConsumeItems'
import type { FormItem, FormItemType } from './FormItem'
import { applyItemPatch, needsNewTest, removeBuildItem, replaceBuildItem } from './itemChanges'

i18n.init('en-US', english)

const item = (type: FormItemType, fields: object = {}) =>
  ({ ...createFormItem(type), isLock: false, ...fields }) as FormItem
const net = { cnetId: '26', strength: 5, disabled: false }
const input = { id: 'a', title: 'Colour', tags: [], userValue: '' }

describe('deriveConsumeItems', () => {
  it.each<[string, FormItem, boolean]>([
    ['a style to choose', item('style', { ids: ['1'] }), true],
    ['a fixed style', item('style', { ids: ['1'], isLock: true }), false],
    ['a picture with settings', item('cnet', { cnets: [net] }), true],
    ['a fixed picture', item('cnet', { cnets: [net], isLock: true }), false],
    ['a fixed face', item('cnet', { cnets: [net], isLock: true, position: 0 }), true],
    ['a picture of a new form without settings', item('cnet', { version: 2 }), false],
    ['a picture with a control net of the first version', item('cnet', { cnet: { id: '19' } }), true],
    ['a fixed prompt with variables', item('description', { inputs: [input], isLock: true }), true],
    ['a prompt without variables', item('description', { text: 'a boat' }), false],
    ['a fixed group photo', item('groupPhoto', { imgData: 'a', maskBox: [[]], isLock: true }), true],
    ['a group photo without faces', item('groupPhoto', { imgData: 'a' }), false],
    ['a face swap', item('faceSwap'), false],
    ['word art', item('wordArt'), true],
  ])('of %s', (_, formItem, isShown) => {
    expect(deriveConsumeItems([formItem], { formVersion: 2 })).toEqual(isShown ? [formItem] : [])
  })

  it('shows every open picture to the style that needs no settings', () => {
    const items = [item('style', { isLock: true, styles: [{ isQWen: true }] }), item('cnet', { version: 2 })]
    expect(deriveConsumeItems(items, { formVersion: 2 })).toEqual([items[1]])
  })

  it('upgrades a first-version form once and keeps the answers', () => {
    const stored = [
      item('style', { ids: ['1', '2'], styles: [{}, {}] }),
      item('description', { id: 'p', text: 'a boat' }),
    ]
    const [style, description] = deriveConsumeItems(stored)
    expect(style).toMatchObject({ selectId: '1' })
    expect(description).toMatchObject({ inputs: [{ id: 'p', userValue: 'a boat', inputType: 0 }] })

    const answered = [{ ...style, selectId: '2' }, description] as FormItem[]
    expect(deriveConsumeItems(answered)).toEqual(answered)
  })
})

describe('syncConsumeItems', () => {
  it("takes the creator's changes and keeps what the user entered", () => {
    const built = item('wordArt', { text: 'sample', title: 'Your word' })
    const added = item('cnet', { cnets: [net] })
    const entered = { ...built, text: 'mine', title: 'Word' } as FormItem
    const changes = { [built.id]: { __state__: NodeState.UPDATE, title: 'Your word' } }
    const [word, picture] = syncConsumeItems([built, added], [entered], changes)
    expect(word).toMatchObject({ text: 'mine', title: 'Your word' })
    expect(picture).toEqual(added)
  })
})

it('a patched item takes the place of the old one, and its patch is marked as a change', () => {
  const [picture, word] = [item('cnet'), item('wordArt', { text: 'A' })]
  const state = { buildData: [picture, word] }
  const patch: Partial<FormItem> = { title: 'Your word' }
  const patched = applyItemPatch(word, patch)
  expect(patched).toEqual({ ...word, title: 'Your word', __state__: NodeState.UPDATE })
  expect(patch.__state__).toBe(NodeState.UPDATE)
  expect(replaceBuildItem(state, patched, 1).buildData).toEqual([picture, patched])
  expect(removeBuildItem(state, 0).buildData).toEqual([word])
  expect(state.buildData).toEqual([picture, word])
})

describe('needsNewTest', () => {
  const locked = { isLock: true }
  it.each<[string, FormItem, object, boolean]>([
    ['a new picture', item('cnet'), { __state__: NodeState.CREATE }, true],
    ['a new size item', item('size'), { __state__: NodeState.CREATE }, false],
    ['another title', item('cnet'), { title: 'Face', isTitleModified: true }, false],
    ['another prompt', item('description'), { text: 'a boat' }, true],
    ['a fixed word', item('wordArt', locked), { text: 'HI' }, true],
    ['the sample of an open word', item('wordArt'), { text: 'HI' }, false],
    ['a fixed word set free', item('wordArt'), { isLock: false }, true],
    ['other styles', item('style'), { styles: [] }, true],
    ['another fixed size', item('size', locked), { sizeId: '3' }, true],
    ['a size set free', item('size'), { isLock: false }, false],
    ['another action', item('action'), { selectId: '1' }, false],
  ])('%s', (_, formItem, change, isNeeded) => {
    const changes = { [formItem.id]: { __state__: NodeState.UPDATE, ...change } }
    expect(needsNewTest([formItem], changes)).toBe(isNeeded)
  })

  it.each<[FormItemType, boolean]>([
    ['cnet', true],
    ['size', false],
  ])('a removed %s item', (type, isNeeded) => {
    expect(needsNewTest([], { gone: { __state__: NodeState.DELETED, type } })).toBe(isNeeded)
  })
})
