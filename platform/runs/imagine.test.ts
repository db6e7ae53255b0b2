/*
 * Runs imagine on an uploaded photo and reads the sketch it answers, without starting a task. The
 * upload gives the shape to be kept, and a photo of the world beside it shows which swaps are left
 * out.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { Platform } from '../Platform'
import { imagine } from './imagine'

test('a repaired photo keeps its shape, and no drawn person stands among real ones', async () => {
  const platform = new Platform()
  const tall = sharp({ create: { width: 300, height: 450, channels: 3, background: '#888' } })
  const photo = 'assets/mine/tall.jpg'
  await platform.files.keepUpload(photo, await tall.jpeg().toBuffer(), 'image/jpeg')
  const run = (shortId: string, swaps?: { photo: string; box: number[] }[]) => {
    const app = platform.catalogue.apps.apps.find(({ shortId: id }) => id === shortId)
    const wishes = {
      prompt: '',
      styleId: '',
      sizeId: '4',
      inputs: [photo],
      ...(swaps ? { swaps } : {}),
    } as const
    return imagine(platform, app?.id ?? '', { ...wishes, inputs: [photo] }, 1).sketch
  }
  // The long side becomes 1024, and 300 * 1024 / 450 = 682.67 is rounded to 683.
  expect(run('fix19')).toMatchObject({ width: 683, height: 1024 })
  expect(run('oilp1')).toMatchObject({ width: 1024, height: 768 })
  const [own, aunt] = [photo, 'assets/world/photos/lupe.jpg'].map(path => ({
    photo: path,
    box: [0, 0, 9, 9],
  }))
  // One upload among the swaps is enough to drop the drawn aunt; alone she stays.
  expect(run('band4', [own, aunt]).swaps).toEqual([own])
  expect(run('band4', [aunt]).swaps).toEqual([aunt])
})
