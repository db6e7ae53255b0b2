/*
 * Runs the photo tools on two pictures from a started platform and judges the outcome by measured
 * colours. `beforeAll` fills `started`, `dark` and `light`, which the tests share. The first test
 * compares the lightness of skin in close-ups of both photos; the second looks at single pixels,
 * in the middle and near a corner, of what one tool after another gives back.
 */
import sharp from 'sharp'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { lightnessOf } from '../pictures/kit/colours'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { changeBackground } from './changeBackground'
import { colourise } from './colouring/colourise'
import { cropPhoto } from './cropPhoto'
import { cutOut } from './cutOut'
import { enlarge } from './enlarge'
import { openPhoto } from './openPhoto'
import { readColours } from './readColours'
import type { Photo } from './Seen'
import { swapFace } from './swapFace'
import { treatments } from './treatments/treatments'

let started: StartedPlatform
let [dark, light]: Buffer[] = []

beforeAll(async () => {
  // The server must run before the photos are fetched, as `takePhoto` reads its address from
  // `started`.
  started = await startPlatform()
  ;[dark, light] = await Promise.all(['mira', 'sol'].map(takePhoto))
})
afterAll(() => started.close())

/** A drawn photo of the opening world, small and without anything that is written in its file. */
async function takePhoto(name: string): Promise<Buffer> {
  const response = await fetch(`${started.url}/assets/world/photos/${name}.jpg`)
  return sharp(Buffer.from(await response.arrayBuffer()))
    .resize({ width: 480 })
    .jpeg({ quality: 70 })
    .toBuffer()
}

/** The photo's face with some room around it, in a size that is quickly painted. */
async function closeUp(file: Buffer): Promise<Photo> {
  const photo = await openPhoto(file)
  const { x, y, width, height } = photo.seen.faces[0].box
  // The box grows to twice its size about the same middle: x 100 with width 80 becomes x 60 with
  // width 160, and 140 is the middle of both.
  const part = { x: x - width / 2, y: y - height / 2, width: width * 2, height: height * 2 }
  return cropPhoto(photo, part, 220, 220)
}

const lightOfSkin = ({ raster, seen }: Photo) =>
  lightnessOf(readColours(raster, seen.figure, seen.faces[0].points).skin)
const pixelAt = async (file: Uint8Array, x: number, y: number) => {
  const { data, info } = await sharp(file).ensureAlpha().raw().toBuffer({ resolveWithObject: true })
  // Places are shares of the picture: in 480 columns, 0.5 is column 240, while 1 would land one
  // past the last. `ensureAlpha` makes four values a pixel, hence the factor.
  const at = (Math.round(y * info.height) * info.width + Math.round(x * info.width)) * 4
  return [...data.subarray(at, at + 4)]
}

test('dark skin stays dark and light skin light, whatever is made of a photo', async () => {
  const [first, second] = await Promise.all([closeUp(dark), closeUp(light)])
  const difference = lightOfSkin(second) - lightOfSkin(first)
  expect(difference).toBeGreaterThan(60)
  const [darkFace, lightFace] = [first.seen.faces[0], second.seen.faces[0]]
  // Only the raster is replaced, so that skin is read at the same points before and after.
  const made: [string, Photo, Photo][] = Object.entries(treatments).map(([name, treat]) => [
    name,
    { ...first, raster: treat(first.raster, first.seen) },
    { ...second, raster: treat(second.raster, second.seen) },
  ])
  // Here the first photo is the light one with the dark face in it: the skin has to follow the
  // face, not the picture.
  made.push([
    'swap',
    { ...second, raster: swapFace(second, lightFace, first, darkFace) },
    { ...first, raster: swapFace(first, darkFace, second, lightFace) },
  ])
  for (const [name, ofDark, ofLight] of made) {
    expect(lightOfSkin(ofDark) - lightOfSkin(first), name).toBeLessThan(30)
    // More than half the gap must be left: of 80 before, more than 40.
    expect(lightOfSkin(ofLight) - lightOfSkin(ofDark), name).toBeGreaterThan(difference * 0.5)
  }
})

test('the tools of the studio change what they name and nothing else', async () => {
  const scene = await sharp({ create: { width: 90, height: 90, channels: 3, background: '#2f9e44' } })
    .png()
    .toBuffer()
  const [face, corner]: [number, number][] = [
    [0.5, 0.5],
    [0.03, 0.05],
  ]
  const [own, behind] = await Promise.all([pixelAt(light, ...face), pixelAt(light, ...corner)])
  const cut = (await cutOut(light)) as Uint8Array
  expect((await pixelAt(cut, ...corner))[3]).toBe(0)
  expect((await pixelAt(cut, ...face))[3]).toBe(255)

  const moved = (await changeBackground(light, scene)) as Uint8Array
  const [red, green, blue] = await pixelAt(moved, ...corner)
  expect(green).toBeGreaterThan(Math.max(red, blue) + 60)
  // A negative precision widens the tolerance: -1.3 allows 10 ** 1.3 / 2, just under 10 steps of
  // light, and -1.5 further down nearly 16.
  expect(lightOf(await pixelAt(moved, ...face))).toBeCloseTo(lightOf(own), -1.3)

  const grey = await sharp(light).greyscale().jpeg().toBuffer()
  const coloured = await pixelAt(await colourise(grey), ...face)
  // Grey has as much red as blue, so this lead has to come from the colouring.
  expect(coloured[0]).toBeGreaterThan(coloured[2] + 20)
  expect(lightOf(coloured)).toBeCloseTo(lightOf(own), -1.5)

  // What has no face gets colours, too.
  const jug =
    '<svg width="120" height="120"><rect width="120" height="120" fill="#ddd"/><circle cx="60" cy="62" r="34" fill="#888"/><circle cx="60" cy="90" r="9"/></svg>'
  const painted = await pixelAt(await colourise(await sharp(Buffer.from(jug)).png().toBuffer()), 0.5, 0.5)
  expect(Math.abs(painted[0] - painted[2])).toBeGreaterThan(20)

  const large = await enlarge(light)
  expect((await sharp(large).metadata()).width).toBe(2 * 480)
  expect(lightOf(await pixelAt(large, ...corner))).toBeCloseTo(lightOf(behind), -1.3)
})

const lightOf = ([red, green, blue]: number[]) => red * 0.3 + green * 0.59 + blue * 0.11
