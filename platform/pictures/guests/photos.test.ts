/*
 * Runs drawn test photos, whose colours and places are known, through the steps that turn a photo
 * into guests of a picture. Some tests call one step and read single pixels or covers afterwards;
 * others go through inviteGuest first and pass its photo and heads on to what describes or places
 * a guest. The uncropped photo is 300 pixels wide, and the tests that work out indices by hand
 * rely on that.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { cropPhoto } from '../../sight/cropPhoto'
import { freeHair } from '../../sight/freeHair'
import { matteEdges } from '../../sight/matteEdges'
import { guessHair } from '../heads/guessHair'
import { channelsOf, lightnessOf } from '../kit/colours'
import { Pen } from '../kit/Pen'
import type { Raster } from '../kit/Raster'
import { repairPhoto } from '../repair/repairPhoto'
import { changeClothes } from '../wardrobe/changeClothes'
import { addShoulders } from './addShoulders'
import { arrangeGroup } from './arrangeGroup'
import { describeGuest } from './describeGuest'
import { dyeCoat } from './dyeCoat'
import { evenLight } from './evenLight'
import { inviteGuest } from './inviteGuest'
import { partPeople } from './partPeople'
import { placeGuest } from './placeGuest'
import { createTestGroup, createTestPhoto } from './testPhoto'

/**
 * Rasters hold three bytes for each pixel, row after row. A plain array comes back, so that
 * toEqual can compare it with what channelsOf gives.
 */
const colourAt = ({ data, width }: Raster, x: number, y: number) =>
  Array.from(data.subarray((y * width + x) * 3, (y * width + x) * 3 + 3))
/**
 * Both places hold for the uncropped test photo only: after a crop they would point elsewhere.
 */
const CHEEK: [number, number] = [150, 165]
const CHEST: [number, number] = [150, 330]

test.each([
  ['dark skin in good light stays as it is', { skin: '#54301f' }, false],
  ['a face in the dark becomes lighter', { skin: '#54301f', light: 0.35 }, true],
])('%s', (_, look, isLifted) => {
  const photo = createTestPhoto(look)
  const [red] = colourAt(evenLight(photo).raster, ...CHEEK)
  // It isn't enough to get back to the skin as it was drawn: its red is 84, and a lifted face must
  // have more than 94.
  expect(red > channelsOf(look.skin)[0] + 10).toBe(isLifted)
})

test.each([
  ['new clothes', changeClothes],
  ['remembered colours', dyeCoat],
])('%s leave the face alone', (_, change) => {
  const { raster } = change(createTestPhoto(), '#d9382f')
  const [red, , blue] = colourAt(raster, ...CHEST)
  // The new colour has 217 of red and 47 of blue, 170 apart. Asking for 80 leaves room for folds
  // and shade.
  expect(red - blue).toBeGreaterThan(80)
  // This is the skin that the test photo has by default, and it must stay the same to the last
  // digit.
  expect(colourAt(raster, ...CHEEK)).toEqual(channelsOf('#c68458'))
})

test('in a group everybody wears their own jacket', () => {
  const { seen } = createTestPhoto()
  const [face] = seen.faces
  // The second person is the first one moved, which is why the plane is 500 wide instead of 300.
  const beside = { ...face, points: face.points.map(([x, y]): [number, number] => [x + 200, y + 40]) }
  const shares = partPeople({ width: 500, height: 400 }, [face, beside])
  // Shares are blurred where two people meet. A place there may reach 0.9 for nobody and gives -1,
  // so the places below have to lie well inside.
  const ownerAt = (x: number, y: number) => shares.findIndex(share => share[y * 500 + x] > 0.9)
  expect([ownerAt(150, 340), ownerAt(230, 300), ownerAt(350, 390), ownerAt(300, 180)]).toEqual([0, 0, 1, 1])
})

test('the wall that shows between loose locks stays behind', () => {
  const { raster, seen } = createTestPhoto({ hair: '#2a1a14', ground: '#d99a2c' })
  const figure = Float32Array.from(seen.figure)
  // Curls that end 14 pixels before what was taken for hair.
  for (let y = 70; y < 200; y++) figure.fill(1, y * 300 + 222, y * 300 + 236)
  // The plane is changed in place, so the test works on a copy and reads that same copy
  // afterwards.
  freeHair(raster, figure, seen.faces)
  const [curl, wall, cheek] = [215, 230, 150].map(x => figure[130 * 300 + x])
  expect([curl, cheek]).toEqual([1, 1])
  expect(wall).toBeLessThan(0.2)
})

test('single hairs that stand out belong to the head, the wall between them does not', () => {
  const { raster, seen } = createTestPhoto({ hair: '#2a1a14', ground: '#d99a2c' })
  // The part begins at the start of row 130, so the index found in it is also the column where the
  // figure ends.
  const edge = seen.figure.subarray(130 * 300, 131 * 300).findLastIndex(value => value > 0.5)
  // Only the picture gets this hair, six pixels long and two rows high. The figure knows nothing
  // of it: matteEdges has to find it by its colour.
  for (const y of [129, 130])
    for (let x = edge; x < edge + 6; x++) raster.data.set(channelsOf('#2a1a14'), (y * 300 + x) * 3)
  const { figure } = matteEdges({ raster, seen }).seen
  // Both are three pixels beyond the old edge: row 130 is on the painted hair, row 136 is six rows
  // below it, on the wall.
  const [hair, wall] = [130, 136].map(y => figure[y * 300 + edge + 3])
  expect(hair).toBeGreaterThan(0.5)
  expect(wall).toBeLessThan(0.1)
})

test('a face that fills its photo gets shoulders below its own neck', async () => {
  const close = await cropPhoto(createTestPhoto(), { x: 95, y: 70, width: 110, height: 140 }, 110, 140)
  const { raster, seen } = addShoulders(close)
  // Chin and width are read from what addShoulders returns, since the picture may have grown and
  // the face moved in it.
  const [[x, y]] = [seen.faces[0].points[8]]
  const length = seen.faces[0].box.height * 0.6
  const at = (across: number, down: number) =>
    Math.round(y + down * length) * raster.width + Math.round(x + across * length)
  expect([at(0, 1), at(1.4, 1.3), at(-1.4, 1.3)].map(pixel => Math.round(seen.figure[pixel]))).toEqual([
    1, 1, 1,
  ])
  // Beside the head, above the chin, there must be nothing: shoulders that began too high would
  // show here.
  expect([at(1.4, -0.4), at(-1.4, -0.4)].map(pixel => Math.round(seen.figure[pixel]))).toEqual([0, 0])
})

test('a torn corner is filled with what was next to it, scratches go, and a whole photo stays', async () => {
  const photo = createTestPhoto()
  const damaged = { ...photo.raster, data: Uint8Array.from(photo.raster.data) }
  // A triangle at the upper right: 70 pixels wide in the first row, a single one in row 69.
  for (let y = 0; y < 70; y++)
    for (let x = 230 + y; x < 300; x++) damaged.data.fill(20, (y * 300 + x) * 3, (y * 300 + x) * 3 + 3)
  for (const x of [20, 50, 80, 215, 245, 275])
    for (let y = 100; y < 380; y++) damaged.data.fill(250, (y * 300 + x) * 3, (y * 300 + x) * 3 + 3)
  const { raster: mended } = await repairPhoto({ ...photo, raster: damaged })
  // Neither the corner nor a scratch touches this place, so it tells what the wall looks like
  // undamaged.
  const wall = colourAt(mended, 60, 40)
  for (const [x, y] of [
    [285, 12],
    [20, 200],
  ] as const)
    expect(Math.abs(colourAt(mended, x, y)[1] - wall[1])).toBeLessThan(16)
  // From black to white, as photos are that haven't faded.
  const whole = { ...photo.raster, data: Uint8Array.from(photo.raster.data) }
  // A row has 900 bytes, so ten rows become black and the next ten white.
  whole.data.fill(0, 0, 9000)
  whole.data.fill(255, 9000, 18000)
  // The very same raster has to come back, not an equal copy.
  expect((await repairPhoto({ ...photo, raster: whole })).raster).toBe(whole)
})

test.each([
  ['blonde', '#d2c29f', 'long'],
  ['black', '#1c1514', 'long'],
  ['no', undefined, 'bald'],
])('a drawn figure of somebody with %s hair has the same', async (_, hair, style) => {
  const { photo, heads } = await inviteGuest(createTestPhoto({ skin: '#eaa791', hair }))
  expect(describeGuest(photo, heads[0]).hairStyle).toBe(style)
})

test.each([
  ['pigtails', false],
  ['long', true],
])('hair that hangs beside the head is seen as %s', async (style, isAlongJaw) => {
  const { heads } = await inviteGuest(createTestPhoto({ hair: '#1c1514' }))
  const [{ hair, face }] = heads
  const [middle] = hair.place(...face.points[8])
  const at = (x: number, y: number) => {
    // Both styles have hair down to 0.55 and differ from there to 1. At 0.7, a place 0.5 beside
    // the middle is hair only for long hair, while one 0.9 beside it is hair for both.
    const isHair = y < 0.55 || (y < 1 && (isAlongJaw || Math.abs(x - middle) > 0.85))
    return isHair && y > 0 ? 1 : 0
  }
  // Only the answers of the hair field are replaced; its other members still come from the real
  // head.
  expect(guessHair({ ...hair, at }, face)).toBe(style)
})

test.each([
  ['pale skin under a cold lamp is not grey', '#cfc6c8', 170],
  ['dark skin is not lightened', '#54301f', 40],
])('%s', async (_, skin, light) => {
  const { photo, heads } = await inviteGuest(createTestPhoto({ skin }))
  const drawn = describeGuest(photo, heads[0]).skin
  const [red, , blue] = channelsOf(drawn)
  // The pale skin has just 7 more red than blue, so it has to become warmer, and the next check
  // keeps it from changing its lightness by 14 or more on the way.
  expect(red - blue).toBeGreaterThan(20)
  expect(Math.abs(lightnessOf(drawn) - lightnessOf(skin))).toBeLessThan(14)
  expect(lightnessOf(drawn)).toBeGreaterThan(light)
})

test('a head comes without the shoulders', async () => {
  const { heads } = await inviteGuest(createTestPhoto({ clothes: '#2f6fc4', hair: '#1c1514' }))
  const { data, info } = await sharp(heads[0].sheet.file).raw().toBuffer({ resolveWithObject: true })
  let cloth = 0
  // Blue cloth has 149 more blue than red and black hair has less blue than red, so only cloth is
  // counted. Pixels that are mostly transparent don't matter.
  for (let at = 0; at < data.length; at += info.channels)
    if (data[at + 3] > 128 && data[at + 2] > data[at] + 60) cloth++
  expect(cloth).toBeLessThan(data.length / info.channels / 100)
})

test('where a photo cuts somebody off, the picture ends too', async () => {
  const close = await cropPhoto(createTestPhoto(), { x: 60, y: 60, width: 180, height: 220 }, 180, 220)
  const guest = await inviteGuest(close)
  const size = { width: 300, height: 400 }
  const place = placeGuest({ ...size, pen: new Pen(1, size.width, size.height) }, guest)
  // Without a place these values fail the first check, as 1 is more than 0.
  const { x, y, scale } = place ?? { x: 1, y: 0, scale: 0 }
  // The crop cuts through the sides and the bottom, so those must reach the picture's edges or go
  // beyond: from x = 0 that takes a scale of at least 300 / 180, about 1.67. The top is free.
  expect(x).toBeLessThanOrEqual(0)
  expect(x + 180 * scale).toBeGreaterThanOrEqual(size.width)
  expect(y + 220 * scale).toBeGreaterThanOrEqual(size.height)
})

test.each([
  ['upright', 300, 400],
  ['square', 300, 300],
])('a group that is too wide for the %s picture is there as a whole', async (_, width, height) => {
  const guest = await inviteGuest(createTestGroup())
  const prints = arrangeGroup({ width, height }, guest) ?? []
  // A head counts only if one print holds its whole box; two prints with half of it each don't do.
  // Without prints nobody is shown, and the test fails.
  const shown = guest.heads.filter(({ face: { box } }) =>
    prints.some(
      ({ part }) =>
        part.x <= box.x &&
        part.y <= box.y &&
        part.x + part.width >= box.x + box.width &&
        part.y + part.height >= box.y + box.height,
    ),
  )
  expect(shown).toHaveLength(3)
})
