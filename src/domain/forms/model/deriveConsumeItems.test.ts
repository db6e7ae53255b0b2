// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import { deriveConsumeItems } from './deriveConsumeItems'
import type { FormItem, FormItemType } from './FormItem'

// Titles come from `i18n`, and the table below makes its items while the tests are still being
// collected, so a `beforeAll` would load the texts too late.
i18n.init('en-US', english)

/**
 * Unlocked unless a row says otherwise, because a new style starts locked. `fields` come last and
 * can lock it again.
 */
const item = (type: FormItemType, fields: object = {}) =>
  ({ ...createFormItem(type), isLock: false, ...fields }) as FormItem
const net = { cnetId: '26', strength: 5, disabled: false }
const input = { id: 'a', title: 'Colour', tags: [], userValue: '' }

describe('deriveConsumeItems', () => {
  // The face at position 0 is shown although it is locked: the position is compared with
  // `undefined`, so 0 counts. A prompt with variables also ignores the lock.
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
    // Version 2 skips the upgrade, so a shown item must come back unchanged.
    expect(deriveConsumeItems([formItem], { formVersion: 2 })).toEqual(isShown ? [formItem] : [])
  })

  it('shows every open picture to the style that needs no settings', () => {
    // The locked style is itself left out, yet its first entry still decides about the pictures.
    const items = [item('style', { isLock: true, styles: [{ isQWen: true }] }), item('cnet', { version: 2 })]
    expect(deriveConsumeItems(items, { formVersion: 2 })).toEqual([items[1]])
  })

  it('upgrades a first-version form once and keeps the answers', () => {
    // With neither an option nor a `meta` item the version falls back to 1, which starts the
    // upgrade.
    const stored = [
      item('style', { ids: ['1', '2'], styles: [{}, {}] }),
      item('description', { id: 'p', text: 'a boat' }),
    ]
    // The empty `selectId` isn't among the ids, so the first one is taken; the prompt text becomes
    // the answer of a single input that borrows the item's id.
    const [style, description] = deriveConsumeItems(stored)
    expect(style).toMatchObject({ selectId: '1' })
    expect(description).toMatchObject({ inputs: [{ id: 'p', userValue: 'a boat', inputType: 0 }] })

    // '2' is among the ids and the input list is no longer empty, so a second pass finds nothing
    // to replace.
    const answered = [{ ...style, selectId: '2' }, description] as FormItem[]
    expect(deriveConsumeItems(answered)).toEqual(answered)
  })
})
