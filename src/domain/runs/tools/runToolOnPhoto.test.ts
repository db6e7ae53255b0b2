/*
 * Runs tools on drawn PNG files in an opened client page and checks what is uploaded, what the
 * task receives and how failures are answered. The pixel size comes from the mocked `loadImage`,
 * not from the file, so the two agree only because both use `SIZE`.
 */
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { StudioTool } from '#/domain/runs/model/studioTools'

/**
 * Too long for ClearPic but accepted by CutOutPro, so one size serves both the refusal and the
 * runs that go further.
 */
const SIZE = { width: 2500, height: 40 }
/** Outside a browser pictures do not load. */
vi.mock('#/foundation/media/drawImage', () => ({ loadImage: async () => SIZE }))

let page: ClientPage
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Imported here and not at the top, so that these modules are first loaded by this file after
 * `openClientPage` has finished.
 */
async function loadClient() {
  const { uploadApi } = await import('#/foundation/net/uploadApi')
  const { runToolOnPhoto } = await import('./runToolOnPhoto')
  return { uploadApi, runToolOnPhoto }
}

beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
})
afterAll(() => page.close())

async function drawPhoto(name = 'photo.png', part = 1) {
  const picture = await sharp({ create: { ...SIZE, channels: 3, background: 'teal' } })
    .png()
    .toBuffer()
  // A `part` of 0.5 keeps the first half of the bytes, as a broken download would.
  const arrived = picture.subarray(0, picture.length * part)
  return new File([new Uint8Array(arrived)], name, { type: 'image/png' })
}

test('a tool gets the photo as it was picked, and the same photo is sent once', async () => {
  await page.signIn('pro@example.com')
  const upload = vi.spyOn(client.uploadApi, 'uploadImages')
  const photo = await drawPhoto()
  const run = { file: photo, type: StudioTool.CutOutPro } as const
  const answers = [await client.runToolOnPhoto(run), await client.runToolOnPhoto(run)]
  expect(upload).toHaveBeenCalledOnce()
  expect(upload.mock.calls[0][0]).toMatchObject({ files: [photo], type: 310, recent: false })
  const inputs = answers.map(
    ({ task = '' }) => JSON.parse(page.platform.world.tasks[task].param).imageParamList,
  )
  expect(inputs[0]).toMatchObject([{ width: '2500', height: '40' }])
  expect(inputs[1]).toEqual(inputs[0])
})

// The first photo fails the check of its pixels, before any upload. The mock measures the half
// photo like a whole one, so the other two get as far as `storeFile`.
test.each([
  ['is too large for the tool', 'photo.png', 1, StudioTool.ClearPic, 20203],
  ['is refused', 'forbidden.png', 1, StudioTool.CutOutPro, 700106],
  ['was downloaded half', 'half.png', 0.5, StudioTool.CutOutPro, 20100],
] as const)('a photo that %s starts nothing', async (_, name, part, tool, code) => {
  await page.signIn('plus@example.com')
  const { refused } = await client.runToolOnPhoto({ file: await drawPhoto(name, part), type: tool })
  expect(refused).toMatchObject({ reason: 'upload', problem: { code } })
})
