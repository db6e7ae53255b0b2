/*
 * Checks over a real connection that texts arrive packed in an encoding the reader accepts and
 * unpack to the same bytes, while pictures and parts of films arrive untouched. One platform
 * serves all tests and is closed after them. Each test asks through `load`, which hands back the
 * raw body with its encoding.
 */
import { request } from 'node:http'
import { brotliDecompressSync, gunzipSync } from 'node:zlib'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { type StartedPlatform, startPlatform } from '../startPlatform'

let started: StartedPlatform
beforeAll(async () => {
  started = await startPlatform()
})
afterAll(() => started.close())

/** What really comes over the line: `fetch` would unpack it. */
const load = (path: string, headers: Record<string, string>) =>
  new Promise<{ encoding?: string; body: Buffer }>((resolve, reject) => {
    request(`${started.url}${path}`, { headers }, async response => {
      const parts: Buffer[] = []
      for await (const part of response) parts.push(part)
      resolve({ encoding: response.headers['content-encoding'], body: Buffer.concat(parts) })
    })
      .once('error', reject)
      .end()
  })

test('texts are sent packed, as the reader can unpack them', async () => {
  const home = '/api/resources/v2/vavuze?productId=1&pageId=1'
  const plain = await load(home, {})
  const gzip = await load(home, { 'accept-encoding': 'gzip, deflate' })
  const brotli = await load(home, { 'accept-encoding': 'gzip, deflate, br' })
  // The third reader accepts both kinds, so this also holds that brotli goes before gzip.
  expect([plain.encoding, gzip.encoding, brotli.encoding]).toEqual([undefined, 'gzip', 'br'])
  // A plain body of 80,000 bytes would have to shrink below 10,000.
  expect(brotli.body.length).toBeLessThan(plain.body.length / 8)
  expect(gunzipSync(gzip.body).equals(plain.body)).toBe(true)
  expect(brotliDecompressSync(brotli.body).equals(plain.body)).toBe(true)
})

test.each([
  ['pictures', '/assets/world/photos/mira.jpg', {}],
  ['parts of a film', '/assets/world/clips/wink.mp4', { range: 'bytes=0-99' }],
])('%s are sent as they are', async (_, path, headers) => {
  const { encoding, body } = await load(path, { 'accept-encoding': 'br', ...headers })
  expect(encoding).toBeUndefined()
  // The second request differs only in not accepting brotli, so a range is compared with the same
  // range.
  expect(body.equals((await load(path, headers)).body)).toBe(true)
})
