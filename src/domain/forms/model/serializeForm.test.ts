// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import type { FormItem as StoredFormItem, Style } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import world from '../../../../platform/world/apps.json'
import { styles } from '../../../../platform/world/styles.json'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import type { FormItem } from './FormItem'
import { type FormLookups, parseForm, readForm } from './parseForm'
import { serializeForm } from './serializeForm'

i18n.init('en-US', english)

/**
 * The cover is a list in JSON text, the form in which the lookup records hold their images.
 */
const styleArr = styles.map(style => ({ ...style, image: '["cover.jpg"]' })) as unknown as Style[]
const image = (fields: object) => ({ ...createFormItem('cnet'), ...fields }) as FormItem

describe('serializeForm', () => {
  // Only forms of version 2 that are real lists take part; the short id serves merely as the name
  // of the test.
  const forms = world.apps
    .filter(({ form, formVersion }) => Array.isArray(form) && formVersion === 2)
    .map(({ shortId, form }) => [shortId, form as unknown as StoredFormItem[]] as const)

  it.each(forms)('saves the form of %s as it was stored', (_, stored) => {
    // The styles must be looked up here: saving writes the ids from the item's styles, not from
    // the ids it was read with.
    const items = parseForm(JSON.stringify(stored), { styleArr })
    // A partial match lets the saved form carry defaults that reading added, but every stored
    // field must come back, in a list of the same length.
    expect(serializeForm(items).form).toMatchObject(stored)
  })

  // The first row loses folder and query, the second has no scheme and stays untouched. Face 0
  // guards against a truthiness check on the position, which would drop the first face.
  it.each([
    ['an address by its file name', { imgData: 'https://cdn.test/a/abc.png?x=1' }, { imgData: 'abc.png' }],
    ['a file name as it is', { imgData: 'abc.png', path: 'a/' }, { imgData: 'abc.png', path: 'a/' }],
    ['face 0', { position: 0 }, { position: 0 }],
  ])('keeps %s', (_, fields, stored) => {
    expect(serializeForm([image(fields)]).form).toMatchObject([stored])
  })

  it('leaves out what only this client knows', () => {
    // Position -1 and an empty path mean "none" and are dropped by value; the other two fields are
    // dropped because no field list names them.
    const item = image({ position: -1, path: '', isUploading: true, dummyNode: {} })
    const fields = ['id', 'isLock', 'type', 'title', 'strength', 'refIds', 'refedIds', 'cnets', 'imgData']
    // Both sides are sorted, since the order of the keys doesn't matter. A field without a value
    // leaves no key at all, which is why cnetId is not expected.
    expect(Object.keys(serializeForm([item]).form[0]).sort()).toEqual(fields.sort())
  })

  it('names the chosen avatar beside the form', () => {
    const digital = { ...createFormItem('digital'), avatarInfo: { id: '96' } }
    expect(serializeForm([digital]).ret).toEqual({ digitalAvatarId: '96' })
  })
})

describe('readForm', () => {
  it('tells an empty form from an unreadable one', () => {
    vi.spyOn(logger, 'error').mockReturnValue()
    // The arrow function matters: passed directly, readForm would get the index of map as its
    // lookups.
    expect([undefined, '', '[]', '{}'].map(text => readForm(text))).toEqual([[], [], [], []])
    expect(readForm('[{"type"')).toBeUndefined()
  })

  const face = (position: number) => ({ type: 'cnet', position })
  // Only the number of boxes counts for the mask, not their corners.
  const boxes = [[], [], []].map(() => [0, 0, 9, 9])
  // Three boxes start as binary 111, which is 7. A picture for face 1 clears bit 1, leaving 101,
  // which is 5. With a picture for each box nothing is computed and the stored 4 stays.
  it.each([
    ['without a picture stay as they are', [face(1)], 5],
    ['are as stored when each has a picture', [face(0), face(1), face(2)], 4],
  ])('faces %s', (_, faces, mask) => {
    const group = { type: 'groupPhoto', maskBox: boxes, enableFaceChange: 4 }
    expect(parseForm(JSON.stringify([group, ...faces]))[0]).toMatchObject({ enableFaceChange: mask })
  })

  it('fills in what the form names by id', () => {
    const lookups = {
      styleArr: [{ id: '5', name: 'Ink', image: '["ink.jpg"]', sdVersion: 'SDXL' }],
      audioArr: [{ id: '8', name: 'Rise', filePath: 'rise.mp3' }],
      actionTemplateArr: [{ id: '9', prompt: 'it turns', cover: '["turn.jpg"]' }],
    } as FormLookups
    // The id "gone" has no record, so that style is left out rather than kept empty. The film's
    // prompt comes from the template that the action item names, and replaces "old".
    const stored = [
      { type: 'style', ids: ['5', 'gone'] },
      { type: 'audio', selectId: '8' },
      { type: 'action', selectId: '9' },
      { type: 'videoGen', prompt: 'old' },
    ]
    expect(parseForm(JSON.stringify(stored), lookups)).toMatchObject([
      { styles: [{ styleId: '5', isXL: true, state: 10, styleImage: expect.stringMatching(/ink\.jpg$/) }] },
      { audios: [{ name: 'Rise' }] },
      { lora: { cover: expect.stringMatching(/\/action-template\/cover\/turn\.jpg$/) } },
      { prompt: 'it turns', inputs: [] },
    ])
  })
})
