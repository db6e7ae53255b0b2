/*
 * Tries over real HTTP how the platform serves files and takes them in. One platform is started
 * for all the tests and closed at the end, so what a test uploads stays for those after it.
 * Pictures are decoded with sharp where their size, format or pixels matter.
 */
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

const PICTURE = '/assets/images/app_1820000000000000014/1830000000000000014/boat7-1.jpg'

let started: StartedPlatform
beforeAll(async () => {
  started = await startPlatform()
})
afterAll(() => started.close())

const load = async (address: string, headers: Record<string, string> = {}) => {
  const response = await fetch(started.url + address, { headers })
  return { response, bytes: Buffer.from(await response.arrayBuffer()) }
}

test('pictures come in the size and format that their address asks for', async () => {
  const { response, bytes } = await load(PICTURE)
  expect(await sharp(bytes).metadata()).toMatchObject({ format: 'jpeg', width: 1024, height: 768 })
  expect(response.headers.get('access-control-allow-origin')).toBe('*')
  // Only a width is asked for; the height follows from the picture's shape: 360 × 768 / 1024 =
  // 270.
  const small = await load(`${PICTURE}?imageMogr2/format/webp/thumbnail/360x/quality/60/interlace/0`)
  expect(await sharp(small.bytes).metadata()).toMatchObject({ format: 'webp', width: 360, height: 270 })
})

test('a watermark changes the lower edge only', async () => {
  const mark = 'watermark/1/image/abc/dissolve/100/dx/0/dy/10/gravity/south/scatype/1/spcent/300'
  // Takes a strip of 200 rows: from 0 it is the top, from 568 the bottom, as 568 + 200 = 768, the
  // full height. Raw pixels are compared, and PNG loses none of them.
  const cut = (bytes: Buffer, top: number) =>
    sharp(bytes).extract({ left: 0, top, width: 1024, height: 200 }).removeAlpha().raw().toBuffer()
  const plain = await load(`${PICTURE}?imageMogr2/format/png`)
  const marked = await load(`${PICTURE}?imageMogr2/format/png|${mark}`)
  expect((await cut(plain.bytes, 0)).equals(await cut(marked.bytes, 0))).toBe(true)
  expect((await cut(plain.bytes, 568)).equals(await cut(marked.bytes, 568))).toBe(false)
})

test('films can be read in parts', async () => {
  // Both ends of a range count, so 0-99 is 100 bytes.
  const { response, bytes } = await load('/assets/world/clips/wink.mp4', { range: 'bytes=0-99' })
  expect([response.status, response.headers.get('content-type'), bytes.length]).toEqual([
    206,
    'video/mp4',
    100,
  ])
})

test('an upload is known again, listed, and served under a name of our own', async () => {
  const client = new TestClient(started.url)
  await client.signIn('free@example.com')
  const photo = await sharp({ create: { width: 8, height: 8, channels: 3, background: '#f00' } })
    .png()
    .toBuffer()
  const createForm = (bytes: Buffer, name: string) => {
    const form = new FormData()
    form.append('files', new File([new Uint8Array(bytes)], name, { type: 'image/png' }))
    form.append('type', '101')
    form.append('md5', 'abc')
    return form
  }
  type Stored = { fileNames: string[]; path: string }
  const upload = (bytes: Buffer, name: string) =>
    client.ask<Stored>('POST /api/common/v1/upload/images', createForm(bytes, name))
  // A name that would climb out of the folder if it were used as a path; the pattern below lets
  // only its ending through.
  const { data } = await upload(photo, '../../../evil.png')
  const { path, fileNames } = data
  expect(fileNames[0]).toMatch(/^\d{19}\.png$/)
  expect((await load(`/${path}${fileNames[0]}`)).bytes.equals(photo)).toBe(true)
  // 'abc' is not the photo's real hash: the lookup goes by the value that was sent with the
  // upload.
  const known = await client.ask<{ list: object[] }>('POST /api/common/v1/upload/check', { md5: ['abc'] })
  const recent = await client.ask<{ list: object[] }>('GET /api/resources/v1/images/recent')
  expect(known.data.list).toEqual([{ filename: fileNames[0], path }])
  // Holds while this account has uploaded nothing else; the refused uploads come after it.
  expect(recent.data.list).toHaveLength(1)
  // Name and type say PNG but the bytes do not, so the content itself has to be looked at.
  expect((await upload(Buffer.from('<script>'), 'page.png')).code).toBe(10002)
  expect((await upload(photo, 'forbidden.png')).code).toBe(700106)
})
