// @vitest-environment happy-dom
import { describe, expect, it } from 'vitest'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { env } from '#/foundation/config/env'
import { type TaskRecord as AnyTask, TaskRecord } from './TaskRecord'
import { SourceType, statusName, TaskState, TaskType } from './taskTypes'

/**
 * Where the files of app `a` in version `v` lie, as the default picture below names them.
 */
const APP = 'assets/images/app_a/v'
/**
 * `fields` come last, so a row can replace any default, such as the file name.
 */
const image = (fields: object = {}) =>
  ({ id: 'i', appId: 'a', appVersionId: 'v', image: 'r.png', sourceType: 0, ...fields }) as ResultImage
/**
 * Goes through `TaskRecord.from`, so each row also tests which class its type number leads to.
 */
const task = (type: number, fields: object = {}, state = TaskState.FINISH) =>
  TaskRecord.from({ id: 't', type: type as TaskType, state, images: [image(fields)] })
/**
 * In order: file, still picture, video, watermark. The host is cut off so that the rows hold for
 * any configured base; an empty address stays empty.
 */
const urlsOf = (record: AnyTask) =>
  [record.getUrl(), record.getImageUrl(), record.getVideoUrl(), record.getWatermarkUrl()].map(url =>
    url.replace(`${env.staticBaseUrl}/`, ''),
  )

describe('TaskRecord', () => {
  const plain = { relatedImage: image({ image: 'plain.png' }) }
  // Tool results carry a path of their own. The cover is looked up beside it, except for type 101,
  // which has a fixed folder.
  const tool = { path: 'a/b/c.mp4', cover: 'c.jpg' }
  const video = { image: 'r.mp4', cover: 'r.jpg' }
  const templates = 'assets/template/video/rs'
  it.each<[string, AnyTask, string[]]>([
    ['a picture', task(10), [`${APP}/r.png`, `${APP}/r.png`, `${APP}/r.png`, '']],
    ['a video', task(14, video), [`${APP}/r.mp4`, `${APP}/r.jpg`, `${APP}/r.mp4`, '']],
    [
      'a watermark',
      task(70, { watermark: 'w.png' }),
      [`${APP}/r.png`, `${APP}/r.png`, `${APP}/r.png`, `${APP}/w.png`],
    ],
    ['nothing yet', task(10, { watermark: 'w.png' }, TaskState.GOING), ['', '', '', '']],
    [
      'the plain picture while it is enhanced',
      task(20, plain, TaskState.GOING),
      [`${APP}/plain.png`, `${APP}/plain.png`, '', ''],
    ],
    [
      'the enhanced picture',
      task(20, { ...plain, cover: 'x' }),
      [`${APP}/r.png`, `${APP}/r.png`, `${APP}/r.png`, ''],
    ],
    ["a tool's video", task(99, tool), ['a/b/c.mp4', 'a/b/c.jpg', 'a/b/c.jpg', '']],
    ["a tool's file without folder", task(91, { path: 'c.mp4' }), ['c.mp4', 'c.mp4', 'c.mp4', '']],
    ['a sharpened video', task(101, tool), ['a/b/c.mp4', 'assets/atomic_power/res/c.jpg', 'a/b/c.jpg', '']],
    [
      'a template face swap',
      task(96, video),
      [`${templates}/r.mp4`, `${templates}/r.jpg`, `${templates}/r.mp4`, ''],
    ],
  ])('finds the files of %s', (_, record, urls) => {
    expect(urlsOf(record)).toEqual(urls)
  })

  it('reads a composite task like its first image, with its own state', () => {
    // The related picture makes the class an enhancement, though `type` stays 16. That is why a
    // running composite already shows `plain.png`.
    const record = task(TaskType.COMPOSITE_GENERATE, plain, TaskState.GOING)
    expect(record).toMatchObject({ id: 't', type: 16, isPending: true, isDone: false })
    expect(urlsOf(record)[0]).toBe(`${APP}/plain.png`)
  })

  it('throws for a type that it does not know', () => {
    // `readTasks` relies on this throw to leave out a single task and keep the rest of the list.
    expect(() => task(55)).toThrow('55')
  })

  it('keeps unknown fields, but none over its own operations', () => {
    // The null is dropped, so `images` keeps its default `[]`. `getUrl` and `isSuccess` are
    // dropped because the prototype has them; assigning to a getter without a setter would throw.
    const json = { type: 10, images: null, getUrl: 'x', isSuccess: 'x', extra: 1 } as never
    const record = TaskRecord.from(json)
    expect(record).toMatchObject({ extra: 1, images: [], isSuccess: true })
    // Even a finished task has no addresses without a picture.
    expect(urlsOf(record)).toEqual(['', '', '', ''])
  })

  // The category decides `type` before the node check does: category '3' with a node app is still
  // a video. Categories are compared as strings, so the number 2 doesn't count as a face swap.
  it.each([
    [SourceType.DRESSUP, {}, TaskType.GENERATE],
    [SourceType.ORVO, { appInfo: { appCategory: '3', type: 'node' } }, TaskType.VIDEO_GENERATE],
    [SourceType.Faceswap, { appInfo: { appCategory: '2' } }, TaskType.FACE_SWAP_NEW],
    [SourceType.ORVO, { appInfo: { appCategory: 2 } }, TaskType.GENERATE],
    [SourceType.ORVO, { appInfo: { type: 'node' } }, TaskType.NODE_GENERATE],
    [SourceType.ORVO, plain, TaskType.OPTIMIZE],
  ])('makes a finished task of a picture alone (%s %o)', (sourceType, fields, type) => {
    expect(TaskRecord.unsafe_from(image({ sourceType, ...fields }))).toMatchObject({
      id: 'i',
      type,
      isSuccess: true,
    })
  })

  // The video row has the ordinary type 10, so only its file ending rules it out. The enhanced row
  // is ruled out by its class, the last one by the flag on the picture.
  it.each([
    ['a picture', task(10), true],
    ['a video', task(10, { image: 'r.mp4' }), false],
    ['a composite picture', task(16, { sourceType: SourceType.COMPOSITE_GENERATE }), false],
    ['an enhanced picture', task(20), false],
    ['a picture enhanced before', task(10, { optimizedOperate: true }), false],
  ])('%s may be enhanced: %s', (_, record, isOptimizable) => {
    expect(record).toHaveProperty('isOptimizable', isOptimizable)
  })

  it('counts downloads under the app, the tool or the template', () => {
    // Type 94 is counted under the tool's name. Type 96 takes the template id out of the stored
    // parameters and has no id when there are none.
    const ids = [task(10), task(94), task(96, { param: '{"templateId":"t9"}' }), task(96)].map(
      ({ appId }) => appId,
    )
    expect(ids).toEqual(['a', 'RECOLOR', 't9', undefined])
  })
})

// State 30 alone doesn't settle the name: type 20 makes it an enhancement, type 14 a generation. A
// state without a name gives undefined.
it.each([
  [20, 30, 'optimize_going'],
  [14, 30, 'generate_going'],
  [10, 0, 'deleted'],
  [10, 7, undefined],
])('names the status of task type %s in state %s', (type, state, name) => {
  expect(statusName(type, state)).toBe(name)
})
