/*
 * Draws small pictures through drawPicture and judges them by their pixels instead of by stored
 * images: channel means, counts of pixels that fit a colour, or plain equality of bytes. Flat
 * colours stand in for photos, so that what arrives in the result can be traced back to its
 * source. Where people have to be seen in a photo, stubs are handed over as the eyes, so no real
 * recognition runs. Thresholds leave room for shading, brushwork and JPEG losses.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { drawPicture } from './drawPicture'
import { createTestPhoto } from './guests/testPhoto'
import { readNotes, writeNotes } from './notes'
import { processPicture } from './processPicture'
import type { PictureRequest } from './Sketch'

/**
 * Fields of the request come last and so replace these defaults. No eyes are passed, which sends
 * these pictures through drawFromWords.
 */
const draw = (request: Partial<PictureRequest>) =>
  drawPicture({ seed: 7, prompt: 'a red boat', width: 240, height: 320, ...request })

const meanOf = async (picture: Buffer) => (await sharp(picture).stats()).channels.map(({ mean }) => mean)

/** Pixels in which one channel stands out from both others. */
async function countStrong(picture: Buffer, channel: 0 | 2): Promise<number> {
  const data = await sharp(picture).raw().toBuffer()
  const others = [0, 1, 2].filter(other => other !== channel)
  let count = 0
  // Steps of three rely on pixels without alpha, as a JPEG gives them.
  for (let at = 0; at < data.length; at += 3) {
    // The channel must lead both others by more than 90: for red, (200, 100, 60) counts, while
    // (180, 100, 60) does not, as it leads green by only 80.
    if (others.every(other => (data[at + channel] ?? 0) - (data[at + other] ?? 0) > 90)) count++
  }
  return count
}

test('the same sketch gives the same picture, another seed another one', async () => {
  const [first, again, other] = await Promise.all([draw({}), draw({}), draw({ seed: 8 })])
  expect(first.equals(again)).toBe(true)
  expect(first.equals(other)).toBe(false)
})

test('the words choose the colour of the subject', async () => {
  const [red, blue] = await Promise.all([draw({}), draw({ prompt: 'a blue boat' })])
  // The comparison is relative, since a blue boat's surroundings may hold some red as well.
  expect(await countStrong(red, 0)).toBeGreaterThan(3 * (await countStrong(blue, 0)))
})

// The last name checks that a medium nobody knows still gives a picture instead of an error.
test.each(['watercolour', 'oil', 'pencil', 'dots', 'neon', 'felt', 'photo', 'unknown'])(
  'a picture in the medium "%s" has the asked size',
  async medium => {
    // Scenes are drawn as SVG, so markup, quotes or an ampersand that got into it unescaped would
    // break the drawing. The Cyrillic word covers letters beyond ASCII.
    const { width, height } = await sharp(await draw({ medium, prompt: 'Мост & <b>"cat"</b>' })).metadata()
    expect([width, height]).toEqual([240, 320])
  },
)

test('an uploaded photo can be recognised in the result', async () => {
  const photo = (background: string) =>
    sharp({ create: { width: 300, height: 300, channels: 3, background } })
      .png()
      .toBuffer()
  const [green, purple] = await Promise.all(['#2f9e44', '#7b2fbe'].map(photo))
  // Index 1 is green, and red is skipped. The two photos have 158 and 47 there, 111 apart, of
  // which more than 40 must survive the portrait.
  const [, greenOfGreen = 0] = await meanOf(
    await draw({ prompt: 'Portrait of the person', inputs: [green as Buffer] }),
  )
  const [, greenOfPurple = 0] = await meanOf(
    await draw({ prompt: 'Portrait of the person', inputs: [purple as Buffer] }),
  )
  expect(greenOfGreen).toBeGreaterThan(greenOfPurple + 40)
})

test('a face goes into its place on a group picture, a word where it was put', async () => {
  const plain = (background: string) =>
    sharp({ create: { width: 240, height: 320, channels: 3, background } })
      .png()
      .toBuffer()
  const [group, photo, paper, ink] = await Promise.all(['#555', '#2f9e44', '#fff', '#000'].map(plain))
  // White paper with a black band over its full width, from row 240 to row 300, stands for a drawn
  // word.
  const word = await sharp(paper)
    .composite([{ input: await sharp(ink).resize(240, 60).toBuffer(), left: 0, top: 240 }])
    .png()
    .toBuffer()
  // The box is left, top, width and height, so the face covers 90 to 150 across and 40 to 120
  // down.
  const swaps = [{ photo: photo as Buffer, box: [90, 40, 60, 80] }]
  const lettering = { word, isHidden: false }
  const picture = await draw({ inputs: [group as Buffer, photo as Buffer], swaps, lettering })
  const meanAt = async (left: number, top: number) =>
    meanOf(await sharp(picture).extract({ left, top, width: 20, height: 20 }).png().toBuffer())
  // The first patch lies inside the face box, the second left of it at the same height, the third
  // inside the band of the word.
  const [face, beside, letter] = await Promise.all([meanAt(110, 70), meanAt(10, 70), meanAt(110, 260)])
  expect((face[1] ?? 0) - (face[0] ?? 0)).toBeGreaterThan(40)
  expect((beside[1] ?? 0) - (beside[0] ?? 0)).toBeLessThan(20)
  // Black ink only marks where letters are: on this dark grey ground they have to come out light
  // in all channels.
  expect(Math.min(...letter)).toBeGreaterThan(180)
})

test('a drawn photo tells whom it shows, and its figure can be cut out', async () => {
  const photo = await draw({ prompt: 'an old man in a garden chair' })
  const portrait = await draw({ prompt: 'Oil portrait of the person', medium: 'oil', inputs: [photo] })
  // The portrait was asked for in other words, yet its notes still name the man, because they come
  // from the notes in the given photo.
  expect((await readNotes(portrait))?.words).toBe('an old man in a garden chair')
  const figure = await sharp(await processPicture('cutOut', photo))
    .ensureAlpha()
    .raw()
    .toBuffer()
  // Four bytes a pixel with alpha last: (4, 4) is at (4 * 240 + 4) * 4 + 3 = 3859.
  const alphaAt = (x: number, y: number) => figure[(y * 240 + x) * 4 + 3]
  expect([alphaAt(4, 4), alphaAt(120, 290)]).toEqual([0, 255])
})

test('descriptions that others wrote are no notes', async () => {
  // A genuine note whose last four characters give way to two others, so its end no longer fits
  // the rest.
  const forged = writeNotes({ words: 'x' }).replace(/.{4}$/, '!!')
  const plain = sharp({ create: { width: 9, height: 9, channels: 3, background: '#fff' } })
  const picture = await plain
    .withExif({ IFD0: { ImageDescription: forged } })
    .jpeg()
    .toBuffer()
  expect(await readNotes(picture)).toBeUndefined()
})

test('whoever is in a photo comes into the picture, without what was behind them', async () => {
  const photo = createTestPhoto({ skin: '#3fae4f', ground: '#7b2fbe' })
  // The eyes see the green-skinned test photo whatever file they get, and plainPhoto itself holds
  // only grey. It is declared further down, which works because paint is first called after that.
  const paint = (prompt: string) =>
    drawPicture(
      { seed: 7, prompt, medium: 'render', width: 240, height: 320, inputs: [plainPhoto] },
      { lookAt: async () => photo, colour: async ({ raster }) => raster, findThings: async () => [] },
    )
  const plainPhoto = await sharp({ create: { width: 30, height: 40, channels: 3, background: '#555' } })
    .png()
    .toBuffer()
  for (const prompt of ['Head-and-shoulders oil portrait', 'Grand oil portrait of the animal as a duchess']) {
    const data = await sharp(await paint(prompt))
      .raw()
      .toBuffer()
    const count = (isWanted: (red: number, green: number, blue: number) => boolean) => {
      let found = 0
      for (let at = 0; at < data.length; at += 3) if (isWanted(data[at], data[at + 1], data[at + 2])) found++
      return found
    }
    // The skin, (63, 174, 79), leads by 111 and 95, so a lead of 50 still finds it when shaded.
    // 2000 is under 3 percent of the 76800 pixels.
    expect(count((red, green, blue) => green > red + 50 && green > blue + 50)).toBeGreaterThan(2000)
    // The ground of the photo, (123, 47, 190), would fit this test. A few stray pixels are
    // allowed.
    expect(count((red, green, blue) => blue > green + 90 && red > green + 40)).toBeLessThan(60)
  }
})

test.each(['pose', 'layout', 'colours', 'whole'] as const)(
  'the control "%s" takes as much from a given picture as was asked',
  async kind => {
    const photo = await draw({
      prompt: 'a woman dancing on the beach at sunset',
      medium: 'render',
      isFree: true,
    })
    // Both requests are alike except for the strength, so nothing else can make the pictures
    // differ.
    const pictures = await Promise.all(
      [1, 9].map(strength =>
        draw({
          prompt: 'a woman reading in a library',
          medium: 'gouache',
          palette: ['2f6f8f', '8fb9c9', 'f4efe4', 'd98a5b', '39424e'],
          isFree: true,
          inputs: [photo],
          controls: [{ kind, strength }],
        }),
      ),
    )
    // Base64 makes the Set compare contents, as two buffers would count as different even with
    // equal bytes.
    expect(new Set(pictures.map(picture => picture.toString('base64'))).size).toBe(2)
  },
)

test("in people's own apps whoever is in a photo does what the words say", async () => {
  const file = await sharp({ create: { width: 30, height: 40, channels: 3, background: '#555' } })
    .png()
    .toBuffer()
  const paint = (prompt: string) =>
    drawPicture(
      { seed: 7, prompt, medium: 'render', width: 240, height: 320, isFree: true, inputs: [file] },
      {
        lookAt: async () => createTestPhoto({ skin: '#3fae4f' }),
        colour: async ({ raster }) => raster,
        findThings: async () => [],
      },
    )
  const count = async (picture: Uint8Array, fits: (red: number, green: number, blue: number) => boolean) => {
    const data = await sharp(picture).raw().toBuffer()
    let pixels = 0
    for (let at = 0; at < data.length; at += 3) if (fits(data[at], data[at + 1], data[at + 2])) pixels++
    return pixels
  }
  // The wishes cover English, German, and one that names somebody else instead of the person in
  // the photo.
  const wishes = ['me surfing a big wave', 'ich als Koch in der Küche', 'a fox playing chess at night']
  const [surfer, chef, player] = await Promise.all(wishes.map(paint))
  expect(surfer.equals(chef)).toBe(false)
  for (const picture of [surfer, chef, player])
    expect(await count(picture, (red, green, blue) => green > red + 50 && green > blue + 50)).toBeGreaterThan(
      100,
    )
  // Whoever else is named is there, too.
  expect(await count(player, (red, green, blue) => red > green + 60 && green > blue + 20)).toBeGreaterThan(
    200,
  )
})
