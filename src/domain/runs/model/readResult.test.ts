// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import type { Path } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { env } from '#/foundation/config/env'
import { i18n } from '#/foundation/i18n/i18n'
import type { Image } from '../../../../platform/keeping/World'
import { Platform } from '../../../../platform/Platform'
import { showGalleryImage } from '../../../../platform/show/showImage'
import english from '../../../../translations/en-US.json'
import { readPairs, withoutPictures } from './readPairs'
import { listResultInputs, type Result, readResult } from './readResult'
import { readTask, readTasks } from './readTasks'
import { SourceType, statusName, TaskState, TaskType } from './taskTypes'

// Runs while the module loads, because the tables below build their results before the first test
// starts.
i18n.init('en-US', english)

const APP = 'assets/images/app_a/v'

/**
 * `fields` come last and may replace any default, even with undefined.
 */
const image = (fields: object = {}) =>
  ({ id: 'i', appId: 'a', appVersionId: 'v', image: 'r.png', sourceType: 0, ...fields }) as ResultImage
/**
 * Reads a whole task and takes its only picture, so the type and state of the task shape the
 * result.
 */
const resultOf = (type: number, fields: object = {}, state = TaskState.FINISH) =>
  readTask({ id: 't', type: type as TaskType, state, images: [image(fields)] }).images[0]
/**
 * Leaves the path below the static base, which is also how the platform's files are looked up. An
 * empty address stays empty.
 */
const pathOf = (url: string) => url.replace(`${env.staticBaseUrl}/`, '')

describe("the platform's own records", () => {
  // Shared by the tests of this block, which only read from it.
  const platform = new Platform()
  const show = (picture: Image) => readResult(showGalleryImage(platform, picture, undefined))

  it('lead to files that are there', () => {
    const { images } = platform.world
    const results = Object.values(images).map(show)
    const isThere = (url: string) => platform.files.find(pathOf(url) as Path) !== undefined
    // Comparing the offenders with an empty list, rather than counting them, makes a failure print
    // the results whose files are missing.
    expect(results.filter(({ url, stillUrl }) => !isThere(url) || !isThere(stillUrl))).toEqual([])
    // Makes sure that the check above has met a video and not just still pictures.
    expect(results.some(({ isVideo }) => isVideo)).toBe(true)
  })

  it.each([
    ['boat7', 0, 1],
    ['post8', 1, 1],
    ['band4', 4, 0],
  ])('%s: name what went in', (shortId, pictures, texts) => {
    const app = Object.values(platform.world.apps).find(each => each.shortId === shortId)
    // The first picture of the app stands for the others.
    const [result] = Object.values(platform.world.images)
      .filter(({ appId }) => appId === app?.id)
      .map(show)
    expect([result.inputs.images.length, result.inputs.texts.length]).toEqual([pictures, texts])
    // The flat list must hold pictures and texts together: four entries for `band4`, two for
    // `post8`.
    expect(listResultInputs(result)).toHaveLength(pictures + texts)
    expect(result.width).toBeGreaterThan(500)
  })
})

describe('a result names its files', () => {
  const plain = { relatedImage: image({ image: 'plain.png' }) }
  const tool = { path: 'a/b/c.mp4', cover: 'c.jpg' }
  const video = { image: 'r.mp4', cover: 'r.jpg' }
  const templates = 'assets/template/video/rs'
  // In order: file, still picture, watermark. A running task has none of them, while one deleted
  // elsewhere keeps its addresses. A running enhancement borrows those of the plain picture.
  it.each<[string, Result, string[]]>([
    ['a picture', resultOf(10), [`${APP}/r.png`, `${APP}/r.png`, '']],
    ['a video', resultOf(14, video), [`${APP}/r.mp4`, `${APP}/r.jpg`, '']],
    ['a watermark', resultOf(70, { watermark: 'w.png' }), [`${APP}/r.png`, `${APP}/r.png`, `${APP}/w.png`]],
    ['nothing yet', resultOf(10, { watermark: 'w.png' }, TaskState.GOING), ['', '', '']],
    ['one deleted elsewhere', resultOf(10, {}, TaskState.DELETED), [`${APP}/r.png`, `${APP}/r.png`, '']],
    [
      'the plain picture while it is enhanced',
      resultOf(20, plain, TaskState.GOING),
      [`${APP}/plain.png`, `${APP}/plain.png`, ''],
    ],
    ['the enhanced picture', resultOf(20, { ...plain, cover: 'x' }), [`${APP}/r.png`, `${APP}/r.png`, '']],
    ["a tool's video", resultOf(99, tool), ['a/b/c.mp4', 'a/b/c.jpg', '']],
    ["a tool's file without folder", resultOf(91, { path: 'c.mp4' }), ['c.mp4', 'c.mp4', '']],
    ['a sharpened video', resultOf(101, tool), ['a/b/c.mp4', 'assets/atomic_power/res/c.jpg', '']],
    ['a template face swap', resultOf(96, video), [`${templates}/r.mp4`, `${templates}/r.jpg`, '']],
    [
      'a composite, read like its picture',
      resultOf(16, plain, TaskState.GOING),
      [`${APP}/plain.png`, `${APP}/plain.png`, ''],
    ],
  ])('%s', (_, { url, stillUrl, watermarkUrl }, urls) => {
    expect([url, stillUrl, watermarkUrl].map(pathOf)).toEqual(urls)
  })
})

describe('a pair of a plain and an enhanced picture', () => {
  // The pair as the enhanced picture tells it: the flag is set and the plain picture hangs below.
  const enhanced = image({
    id: 'new',
    image: 'new.png',
    isOptimizeImage: true,
    relatedImage: image({ id: 'old' }),
  })
  // The same pair told from the other side: no flag, and the enhanced picture hangs below.
  const plain = image({ id: 'old', relatedImage: image({ id: 'new', image: 'new.png', state: 10 }) })
  const pair = { plain: { id: 'old' }, enhanced: { id: 'new', url: expect.stringMatching(/new\.png$/) } }

  it.each([
    ['enhanced', enhanced],
    ['plain', plain],
  ])('is read alike from the %s one, and led by the plain one', (_, record) => {
    expect(readResult(record)).toMatchObject(pair)
    // `readPairs` turns the enhanced record around, so 'old' leads whichever side the list came
    // from.
    expect(readPairs([record])).toMatchObject([{ id: 'old', ...pair }])
  })

  // Without 'old', the related 'new' takes its place. Without 'new', 'old' stays but loses its
  // better copy. An id that isn't in the list changes nothing.
  it.each([
    [['old'], 'new', undefined],
    [['new'], 'old', undefined],
    [['other'], 'old', 'new'],
  ])('loses only what is deleted (%s)', (ids, id, better) => {
    const [left] = withoutPictures(readPairs([enhanced]), ids)
    // An enhanced picture left alone may name itself as its enhanced side. That isn't a better
    // copy, so it counts as undefined here.
    expect([left.id, left.enhanced?.id === left.id ? undefined : left.enhanced?.id]).toEqual([id, better])
  })

  it('is none while the better copy is being made', () => {
    // A picture still in the making has no id yet. It has to be set to undefined below, or the
    // default 'i' would come back; the result then goes by the task's id 't'.
    const { id, ...coming } = enhanced
    const result = resultOf(20, { ...coming, id: undefined, isOptimizeImage: false }, TaskState.GOING)
    expect(result).toMatchObject({ id: 't', plain: { id: 'old' }, enhanced: undefined })
  })
})

// The category goes before the node check: category '3' with a node app is a video. The string '2'
// means a face swap, the number 2 doesn't.
it.each([
  [SourceType.DRESSUP, {}, TaskType.GENERATE],
  [SourceType.ORVO, { appInfo: { appCategory: '3', type: 'node' } }, TaskType.VIDEO_GENERATE],
  [SourceType.Faceswap, { appInfo: { appCategory: '2' } }, TaskType.FACE_SWAP_NEW],
  [SourceType.ORVO, { appInfo: { appCategory: 2 } }, TaskType.GENERATE],
  [SourceType.ORVO, { appInfo: { type: 'node' } }, TaskType.NODE_GENERATE],
  [SourceType.ORVO, { relatedImage: image() }, TaskType.OPTIMIZE],
])('a picture alone counts as finished, made by what it names (%s %o)', (sourceType, fields, type) => {
  // No task is passed in, so one is made around the picture and takes over its id 'i'.
  expect(readResult(image({ sourceType, ...fields })).task).toMatchObject({ id: 'i', type, isSuccess: true })
})

it('downloads count for the app, the tool or the template', () => {
  // The template id is read from the stored parameters; the last row has none and therefore no
  // maker.
  const template = resultOf(96, { param: '{"templateId":"t9"}' })
  const makers = [resultOf(10), resultOf(94), template, resultOf(96)].map(({ makerId }) => makerId)
  expect(makers).toEqual(['a', 'RECOLOR', 't9', undefined])
})

it('a task of a kind that is not known yet is left out, and what else comes with one is kept', () => {
  // Keeps the expected report about type 55 out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  // The null must give way to the default list, and 'x' must not replace the computed `isSuccess`,
  // while the unknown `extra` survives.
  const odd = { type: 10, images: null, isSuccess: 'x', extra: 1 } as never
  // The arrays must be equally long, so this also proves that type 55 is gone.
  expect(readTasks([{ type: 55 as never }, odd])).toMatchObject([{ extra: 1, images: [], isSuccess: true }])
})

// The same state 30 is named after the type, and the unknown state 7 has no name.
it.each([
  [20, 30, 'optimize_going'],
  [14, 30, 'generate_going'],
  [10, 0, 'deleted'],
  [10, 7, undefined],
])('names the status of task type %s in state %s', (type, state, name) => {
  expect(statusName(type, state)).toBe(name)
})
