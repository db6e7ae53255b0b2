/*
 * Checks that a failed look gives undefined and a logged complaint, and that the file tools still
 * deliver pictures with an alpha channel.
 */
import { readFile } from 'node:fs/promises'
import sharp from 'sharp'
import { expect, test, vi } from 'vitest'
import type { Path } from '#/foundation/api/records/common'
import { Platform } from '../Platform'
import { askSight } from './askSight'

test('without its weights nobody looks at photos, and the tools do what they can', async () => {
  const complaint = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Has to come before the first look, since a worker gets a copy of the environment when it
  // starts.
  vi.stubEnv('SIGHT_WEIGHTS', 'nowhere')
  const platform = new Platform()
  const { files } = platform
  const path = 'assets/application/form/photo.png' as Path
  // Three channels mean no transparency, so the alpha expected below can only come from the
  // processing.
  const photo = await sharp({ create: { width: 60, height: 40, channels: 3, background: '#39c' } })
    .png()
    .toBuffer()
  expect(await askSight('cutOut', photo)).toBeUndefined()
  expect(complaint).toHaveBeenCalled()

  await files.keepUpload(path, photo, 'image/png')
  files.place('figure.png' as Path, { kind: 'processed', process: 'cutOut', of: path })
  const figure = await files.open('figure.png' as Path)
  expect(await sharp(await readFile(figure?.path ?? '')).metadata()).toMatchObject({
    width: 60,
    hasAlpha: true,
  })

  // What is see-through stays so.
  files.place('sharp.png' as Path, { kind: 'processed', process: 'clear', of: 'figure.png' as Path })
  // Opening this file builds on figure.png, so the two steps are tested as a chain.
  const sharpened = await files.open('sharp.png' as Path)
  expect((await sharp(sharpened?.path).stats()).isOpaque).toBe(false)
  platform.close()
})
