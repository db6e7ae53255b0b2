// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { FORM_ITEM_ORDER, HOME_FORM_ITEM_ORDER } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { CUSTOM_OPTION_VALUE, readChoiceAnswer, writeChoiceAnswer } from './choiceAnswer'
import { createFormItem } from './createFormItem'
import type { FormItem, FormItemType } from './FormItem'
import { groupByType, pickPreviewItems, sortByOrder } from './formGroups'

// Has to run while the module loads, since the last table below makes items, and with them titles,
// before any test starts.
i18n.init('en-US', english)

const item = (type: FormItemType, fields: object = {}) => ({ ...createFormItem(type), ...fields }) as FormItem

describe('choice answers', () => {
  // The second 'red' and the empty option are there on purpose: a repeated text is read as its
  // first index, and an empty option must never match.
  const tags = ['red', 'dark red', 'poppies, iris', 'red', '']
  const custom = CUSTOM_OPTION_VALUE

  // In 'red,my own, and more' the option 'red' goes first; 'my own' and ' and more' fit no option,
  // so they are joined again by a comma and the custom value is listed once. 'poppies, iris' is
  // matched whole, and the order of choice is kept as [2, 0].
  it.each([
    ['', [], ''],
    ['dark red', [1], ''],
    ['red,dark red', [0, 1], ''],
    ['poppies, iris,red', [2, 0], ''],
    ['red,my own, and more', [0, custom], 'my own, and more'],
    ['my own,dark red', [custom, 1], 'my own'],
  ])('"%s" is read as it was chosen, and saved the same', (answer, selection, customText) => {
    expect(readChoiceAnswer(tags, answer)).toEqual({ selection, customText })
    expect(writeChoiceAnswer(tags, { selection, customText })).toBe(answer)
  })
})

describe('form groups', () => {
  it('sorts by the order and keeps unknown groups last', () => {
    // The groups go in with `size` before `wordArt`, so keeping the order of insertion would not
    // pass.
    expect(Object.keys(sortByOrder({ size: [], wordArt: [], audio: [] }, FORM_ITEM_ORDER))).toEqual([
      'wordArt',
      'size',
      'audio',
    ])
  })

  it('previews two inputs and does not count faces', () => {
    // A `position` is what makes a picture a face, 0 included.
    const faces = [0, 1, 2].map(position => item('cnet', { position }))
    const inputs = [{ id: 'a' }, { id: 'b' }]
    const form = [
      item('groupPhoto'),
      ...faces,
      item('cnet', { refIds: ['x'] }),
      item('description', { inputs }),
    ]
    // The group photo counts as one and the three faces as none, which leaves room for one of the
    // two prompt inputs. The picture with `refIds` is dropped.
    const picked = pickPreviewItems(groupByType(form), HOME_FORM_ITEM_ORDER)
    expect(picked).toMatchObject({
      groupPhoto: [form[0]],
      digCnet: faces,
      description: [{ inputs: [{ id: 'a' }] }],
    })
  })

  it('previews everything when no group is in the order', () => {
    const form = [item('cnet'), item('audio')]
    // Nothing is picked, so all groups come back, with the picture already moved to `digCnet`.
    expect(pickPreviewItems(groupByType(form), ['size'])).toEqual({ digCnet: [form[0]], audio: [form[1]] })
  })
})

describe('getQuickUploadCnet', () => {
  it.each<[string, FormItem[], boolean]>([
    ['one picture and a style', [item('cnet'), item('style')], true],
    ['two pictures', [item('cnet'), item('cnet')], false],
    ['a picture and another that takes it over', [item('cnet'), item('cnet', { refIds: ['1'] })], true],
    ['a picture and a prompt', [item('cnet'), item('description')], false],
    ['nothing', [], false],
  ])('%s', (_, items, show) => {
    // The expected picture is the first item of the row, so a row that shows one must list it
    // first.
    expect(getQuickUploadCnet(items)).toEqual({ show, cNetNode: show ? items[0] : undefined })
  })
})
