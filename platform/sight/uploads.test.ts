/*
 * Checks against a running platform that uploaded photos are recognised and that their faces are
 * marked. send uploads a re-encoded photo, annotate starts a task and waits for its mask, and load
 * fetches files back so that their content can be looked at. Every test gets its own platform and
 * a signed-in client, closed again afterwards.
 */
import sharp from 'sharp'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { readNotes } from '../pictures/notes'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

type Stored = { fileNames: string[]; path: string }
type Found = { path: string; images: string[] }

let started: StartedPlatform
let client: TestClient

// The first look takes a while on a busy machine.
vi.setConfig({ testTimeout: 90_000 })

beforeEach(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('plus@example.com')
})
afterEach(async () => {
  client.close()
  await started.close()
})

const load = async (path: string) => Buffer.from(await (await fetch(`${started.url}/${path}`)).arrayBuffer())

/** Sends a photo of the opening world as clients do: drawn anew, with nothing written in its file. */
async function send(name: string): Promise<{ path: string; imageUrl: string }> {
  const photo = sharp(await load(`assets/world/photos/${name}`)).jpeg({ quality: 50 })
  const form = new FormData()
  form.append(
    'files',
    new File([new Uint8Array(await photo.toBuffer())], 'photo.jpg', { type: 'image/jpeg' }),
  )
  form.append('type', '101')
  const { data } = await client.ask<Stored>('POST /api/common/v1/upload/images', form)
  return { path: data.path, imageUrl: data.fileNames[0] }
}

async function annotate(photo: object): Promise<Found> {
  // Listening starts before the request, so the event cannot slip by while the room is being
  // joined; the task to join is named only in the answer.
  const found = client.waitFor<Found>('mask_image')
  const { data } = await client.ask<{ taskId: string }>('POST /api/resources/v1/images/annotate', photo)
  await client.joinRoom('task_base', data.taskId)
  return (await found).data
}

test('a drawn photo that comes back is known again', async () => {
  const { path, imageUrl } = await send('jacket.jpg')
  expect((await readNotes(await load(`${path}${imageUrl}`)))?.words).toContain('corduroy jacket')
})

test('the faces of a sent group photo are marked where they are', async () => {
  const found = await annotate(await send('rooftop.jpg'))
  // A single raw channel has one byte for a pixel, so row * width + column finds it below.
  const { data, info } = await sharp(await load(`${found.path}${found.images[0]}`))
    .extractChannel(0)
    .raw()
    .toBuffer({ resolveWithObject: true })
  const { faces = [] } = started.platform.catalogue.apps.photos['rooftop.jpg']
  // The catalogue's boxes are used as pixels of the mask, which holds only while both have the
  // same size.
  const shades = faces.map(([x, y, width, height]) => {
    return data[Math.round(y + height / 2) * info.width + Math.round(x + width / 2)]
  })
  // The greys lie 17 apart in the catalogue's order and start at 100, so this checks which face is
  // which as well as where it is.
  expect(shades.slice(0, 4)).toEqual([100, 117, 134, 151])
  expect(data[0]).toBe(0)
})

test('a photo without people has no faces', async () => {
  expect(await annotate(await send('canal.jpg'))).toEqual({ path: '', images: [] })
})
