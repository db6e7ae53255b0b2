// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { readTask } from '#/domain/runs/model/readTasks'
import { SourceType, TaskState, TaskType } from '#/domain/runs/model/taskTypes'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { UserScene } from '#/foundation/api/userSceneApi'
import { VideoResolution } from '#/foundation/config/formConstants'
import { chooseResultActions } from './chooseResultActions'

/**
 * The resolution is tucked into the JSON of `param`, because the chooser reads it from the parsed
 * `inputs` and not from a field of the image.
 */
const upscaled = (resolution: VideoResolution) => ({
  image: 'clip.mp4',
  sourceType: SourceType.VIDEO_ENHANCE_RESOLUTION,
  param: JSON.stringify({ videoSpecs: { resolution } }),
})
/**
 * The cast lets a row give just the one field of the app that it is about.
 */
const madeBy = (appInfo: object) => ({ appInfo: appInfo as ResultImage['appInfo'] })

const scene = (userScene: UserScene) => ({ userScene })

/**
 * The row for a new background takes `slice(1)` of this to put 'background' between 'reCreate' and
 * the rest.
 */
const PICTURE = ['reCreate', 'clearPic', 'watermark', 'aiVideo', 'cutout']

// A row holds its name, the fields laid over a plain picture, the expected actions and, if need
// be, offers that replace the defaults. `toEqual` compares the order as well, so moving a button
// breaks its row.
test.each<[string, Partial<ResultImage>, string[], object?]>([
  ['a picture', {}, PICTURE],
  ['a clean picture', {}, ['reCreate', 'clearPic', 'aiVideo', 'cutout'], { hasWatermark: false }],
  ['word art', madeBy({ form: '[{"type":"wordArt"}]' }), ['reCreate', 'clearPic', 'watermark']],
  ['an ID photo', scene(UserScene.IDPhoto), ['reCreate', 'filter', 'clearPic', 'watermark', 'aiVideo']],
  ['a dressed-up one', scene(UserScene.DressUp), ['reCreate', 'album', 'clearPic', 'watermark', 'aiVideo']],
  [
    'a new background',
    { sourceType: SourceType.BACKGROUND },
    ['reCreate', 'background', ...PICTURE.slice(1)],
  ],
  ['a cut-out', { sourceType: SourceType.SEGMENT }, ['reCreate', 'watermark']],
  ['an animated picture', { sourceType: SourceType.AIVideo }, ['reCreate']],
  ['a short film', madeBy({ appCategory: '3' }), ['reCreate']],
  ['a video', madeBy({ appCategory: '1' }), ['reCreate', 'resolution']],
  ['a video in HD', upscaled(VideoResolution.HD), ['reCreate', 'fhd']],
  ['a video in full HD', upscaled(VideoResolution.FHD), ['reCreate']],
  ['a video in a browser', upscaled(VideoResolution.HD), ['reCreate'], { canUpscale: false }],
])('%s can be worked on', (_, image, actions, offers = {}) => {
  expect(choose(image, TaskState.FINISH, offers)).toEqual(actions)
})

test('what failed can be made again, what is still being made offers nothing', () => {
  expect(choose({}, TaskState.FAILURE)).toEqual(['reCreate'])
  expect(choose({}, TaskState.GOING)).toEqual([])
})

/**
 * Goes through `readTask` instead of building a result by hand, so that the `task` and `inputs`
 * the chooser looks at are filled in from the raw record.
 */
function choose(fields: Partial<ResultImage>, state: TaskState, offers = {}) {
  const image = { id: '1', image: 'picture.jpg', ...fields } as ResultImage
  // All rows but the upscaled ones are plain GENERATE tasks, which leaves the choice to source
  // type, category and scene.
  const type =
    fields.sourceType === SourceType.VIDEO_ENHANCE_RESOLUTION
      ? TaskType.VIDEO_ENHANCE_RESOLUTION
      : TaskType.GENERATE
  const task = readTask({ type, state, images: [image] })
  // Both offers are on by default, so a row names only what it takes away: `{ hasWatermark: false
  // }` turns the five actions of PICTURE into four.
  return chooseResultActions(task.images[0], {
    hasWatermark: true,
    canUpscale: true,
    ...offers,
  })
}
