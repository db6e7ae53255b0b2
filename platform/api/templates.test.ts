/*
 * Checks the routes for face films, both the platform's and a user's own, with real requests. The
 * tests share one running platform and one signed-in member, so run counts and tasks carry over
 * from one test to the next.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { TestClient } from '../serving/testClient'
import { startPlatform } from '../startPlatform'

const PHOTOS = 'assets/world/photos/'
const FACE = { path: PHOTOS, imageUrl: 'mira.jpg' }
/**
 * Just enough bytes for the upload check: four bytes of length, then "ftyp" at positions 4 to 7.
 */
const MP4 = Buffer.from('\0\0\0\x18ftypmp42')

type Running = Awaited<ReturnType<typeof startPlatform>>
let running: Running
let member: TestClient

beforeAll(async () => {
  running = await startPlatform()
  member = new TestClient(running.url)
  await member.signIn('plus@example.com')
})
afterAll(async () => {
  member.close()
  await running.close()
})

/**
 * Pass an empty array to ask without a face; leaving images out sends the default photo.
 */
const generate = (client: TestClient, templateId: string, images = [FACE]) =>
  client.ask<string>('POST /api/resources/v1/template/generate', { templateId, images })

test('a shared film is played by whoever is in the photo', async () => {
  const { data } = await generate(member, '9601')
  const { job } = running.platform.world.tasks[data]
  // playFilm uses the film's seed as its tune as well, hence 354 twice.
  expect(job.result).toEqual({ kind: 'clip', seed: 354, photo: `${PHOTOS}mira.jpg`, tune: 354 })

  const { data: template } = await member.ask<FaceSwapTemplate>('GET /api/resources/v1/template/9601')
  // Exactly 1 holds only while no earlier test on this shared platform runs film 9601 as this
  // member.
  expect(template.generateTotal).toBe(1)
  expect((await generate(member, '9601', [])).code).not.toBe(0)
  expect((await generate(member, '1')).code).toBe(520001)
})

test('a film of one’s own takes the face in its first picture, and is nobody else’s', async () => {
  const form = new FormData()
  form.append('file', new File([MP4], 'own.mp4', { type: 'video/mp4' }))
  // Not the real digest of the file: the route keeps the value that it is sent.
  form.append('md5', 'a'.repeat(32))
  form.append('coverUrl', `${PHOTOS}teo.jpg`)
  const { data: own } = await member.ask<FaceSwapTemplate>('POST /api/resources/v1/template', form)
  expect(own).toMatchObject({ source: 1, coverUrl: `${PHOTOS}teo.jpg` })

  const { data } = await generate(member, own.id)
  const { result } = running.platform.world.tasks[data].job
  // The clip's photo is a still made for this run, so it is looked up in the files to see which
  // face went into which picture.
  const still = result?.kind === 'clip' ? running.platform.files.find(result.photo ?? '') : undefined
  expect(still).toMatchObject({
    sketch: { inputs: [`${PHOTOS}teo.jpg`], swaps: [{ photo: `${PHOTOS}mira.jpg` }] },
  })

  const guest = new TestClient(running.url)
  await guest.signIn('free@example.com')
  // For anybody but the owner the film is null, just like an unknown one.
  expect((await guest.ask(`GET /api/resources/v1/template/${own.id}`)).data).toBeNull()
  guest.close()
})
