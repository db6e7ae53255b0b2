// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { changeItem } from '#/domain/forms/model/changeItems'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { findItem } from '#/domain/forms/model/FormItem'
import { uploadWordArt } from '#/domain/runs/start/postGenerate'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createDraft } from '../createDraft'
import type { OpenApp } from '../Draft'
import { drawFixedWord } from './drawFixedWord'
import { formKind } from './formDraft'

i18n.init('en-US', english)
// No letters are really drawn: the mock lets the test count the calls and decide what they return.
vi.mock('#/domain/runs/start/postGenerate', () => ({ uploadWordArt: vi.fn() }))

test('letters that people cannot change are drawn once, and again when they or their place are others', async () => {
  // The picture is named after the ratio it was asked for, so its name tells which shape
  // drawFixedWord passed on.
  vi.mocked(uploadWordArt).mockImplementation(async (_, __, ratio) => `${ratio}.png`)
  const word = { ...createFormItem('wordArt'), id: 'word', isLock: true, canvasInfo: '{"text":"SUN"}' }
  const size = { ...createFormItem('size'), id: 'size' }
  const app = { id: '1', formVersion: 2, forkFromId: '2' } as OpenApp
  const draft = createDraft(formKind, { app, content: [word, size], needTest: false })
  const picture = () => findItem(draft.getState().content, 'wordArt')?.imgData
  const change = (patch: Parameters<typeof changeItem>[1]) =>
    draft.change(items => changeItem(items, patch), 'step')

  await drawFixedWord(draft)
  // The word has its picture from the first call, so this one returns early and the count stays at
  // 1.
  await drawFixedWord(draft)
  expect([picture(), vi.mocked(uploadWordArt).mock.calls.length]).toEqual(['3:4.png', 1])
  // A copy of somebody else's app is still as it was.
  expect(draft.getState()).toMatchObject({ edits: 1, needTest: false })

  // The new size alone empties the picture, before anything is drawn again. Otherwise
  // drawFixedWord would find the 3:4 one and keep it.
  change({ id: 'size', sizeId: '6' })
  expect(picture()).toBe('')
  await drawFixedWord(draft)
  expect(picture()).toBe('16:9.png')
  // Other letters empty the picture in the same way, though the shape stays 16:9.
  change({ id: 'word', canvasInfo: '{"text":"MOON"}' })
  expect(picture()).toBe('')
  // Once people can change the letters, drawFixedWord leaves them alone, so the picture stays
  // empty.
  change({ id: 'word', isLock: false })
  await drawFixedWord(draft)
  expect(picture()).toBe('')
})
