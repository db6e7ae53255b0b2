/*
 * Sends each case through a running platform: an app with one more form item is saved, tried as a
 * test, and the job of its task read back. One platform and one signed-in client serve all cases,
 * so their apps and tasks pile up. What the film will be is settled while the request is answered,
 * which is why no case waits for its task to finish.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ApplicationDetail } from '#/foundation/api/records/apps'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

const PHOTO = { imageUrl: 'mira.jpg', path: 'assets/world/photos/' }
const MODEL = {
  mediaData: 'polka.mp4',
  mediaPath: 'assets/world/clips/',
  prompt: 'the animal dances',
  clip: {},
}
/**
 * No clip of the world lies at this path, so the run has to make a picture and move it, with the
 * face picture as its input.
 */
const OWN_FILM = { mediaData: 'mine.mp4', mediaPath: 'form/', imageData: 'ben.jpg', imagePath: PHOTO.path }

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('editor@example.com')
})
afterAll(async () => {
  client.close()
  await started.close()
})

/** Tries an app of one's own that has these items, and tells what will come of it. */
async function runWith(...items: object[]) {
  const { data: app } = await client.ask<ApplicationDetail>('POST /api/resources/v1/applications', {
    type: 'form',
    version: 2,
  })
  // The added item is spread last, so it can replace the id and the lock given here.
  const form = [
    { id: 'photo', type: 'cnet', cnets: [], refIds: [] },
    { id: 'moves', type: 'videoGen', prompt: 'she laughs' },
    ...items.map((item, index) => ({ id: `${index}`, isLock: true, ...item })),
  ]
  const saved = { appId: app.id, name: '', form: JSON.stringify(form), needTest: true }
  const { data } = await client.ask<{ appVersionId: string }>('PATCH /api/resources/v1/applications', saved)
  const { data: traceId } = await client.ask<string>('POST /api/resources/v1/images/test', {
    appId: app.id,
    versionId: data.appVersionId,
    newDag: true,
    description: [],
    cnet: [{ id: 'photo', ...PHOTO }],
  })
  const task = started.platform.world.tasks[traceId]
  const { creationInfo, job } = task
  // Only so many may run at once.
  task.state = 0
  // Only a film names a picture that was placed for it; for a clip the frame stays undefined.
  const frame = job.result?.kind === 'film' ? started.platform.files.find(job.result.photo) : undefined
  return { creationInfo, result: job.result, frame }
}

// A row holds a name, the added item and what must come of it. The sound shows a conversion:
// selectId '8003' comes back as the number 8003, while the words remain those of the videoGen
// item.
test.each([
  [
    'a sound',
    { type: 'audio', selectId: '8003' },
    { result: { kind: 'film', words: 'she laughs', tune: 8003 } },
  ],
  [
    'an action',
    { type: 'action', selectId: '8138' },
    { result: { words: expect.stringMatching(/^Left shoulder/) } },
  ],
  [
    'a film to move like',
    { type: 'animate', ...MODEL },
    { result: { kind: 'clip', photo: `${PHOTO.path}mira.jpg` } },
  ],
  [
    'a size',
    { type: 'size', sizeId: '7' },
    { creationInfo: 'size:576*1024', frame: { sketch: { width: 576 } } },
  ],
  [
    'clear faces',
    { type: 'others', faceOptimization: 'true' },
    { frame: { sketch: { hasClearFaces: true } } },
  ],
  ['a style', { type: 'style', ids: ['5007'] }, { frame: { sketch: { medium: expect.any(String) } } }],
  [
    'a film for other faces',
    { type: 'faceSwap', ...OWN_FILM },
    { frame: { sketch: { inputs: [`${PHOTO.path}ben.jpg`], swaps: [{ photo: `${PHOTO.path}mira.jpg` }] } } },
  ],
])('a creator who chooses %s finds it in the film', async (_, item, expected) => {
  // Fields that a row leaves out are not compared, so each row names just what its item decides.
  expect(await runWith(item)).toMatchObject(expected)
})
