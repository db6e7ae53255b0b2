/*
 * Checks canvases from three sides: templates as a running platform serves them, pictures as
 * `drawSheet` prints them, and the font names that `findLetters` gives. The drawing tests need no
 * server; they decode the printed JPEG and look at its size or at the colours of single points.
 */
import sharp from 'sharp'
import { expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { CanvasNode, CanvasTemplate, FlowPort } from '#/foundation/api/records/workflows'
import { TestClient } from '../serving/testClient'
import { startPlatform } from '../startPlatform'
import { drawSheet } from './drawSheet'
import { findLetters } from './findLetters'
import { readTemplate } from './readTemplate'

test('a template holds its nodes, and an input for each picture and text', async () => {
  const { url, close } = await startPlatform()
  const client = new TestClient(url)
  const path = '/api/resources/v1/canvas-templates'
  const { data } = await client.ask<ListPage<CanvasTemplate>>(`GET ${path}?labelId=2914&size=1`)
  expect(data.list.map(({ name }) => name)).toEqual(['Cookies First', 'Get Well, Knee'])
  const { content = '' } = (await client.ask<CanvasTemplate>(`GET ${path}/${data.list[0].id}`)).data
  // The content is JSON that holds the drawing as a JSON string, so the nodes take a second parse.
  const { json, input } = JSON.parse(content) as { json: string; input: FlowPort[] }
  const nodes: CanvasNode[] = JSON.parse(json).children
  const withInput = nodes.filter(({ attrs }) => attrs.name === 'image' || attrs.name === 'text')
  // This compares the order too: inputs must follow their nodes. The background has another name
  // and so needs no input.
  expect(input.map(({ id }) => id)).toEqual(withInput.map(({ attrs }) => attrs.id))
  const [picture] = input.filter(({ type }) => type === '10')
  // A path in a template is worth something only if the platform serves a file there, so both are
  // fetched.
  for (const file of [
    `${picture.path}${picture.imageUrl}`,
    `assets/canvas/cover_image/${data.list[0].coverImage}`,
  ])
    expect((await fetch(`${url}/${file}`)).ok).toBe(true)
  await close()
})

test('a canvas is drawn in its own size, whatever is in it', async () => {
  // Each value is wrong for its attribute: a word as font size, a number as fill, a family with
  // quotes in it. `Nobody` is no known class, and the inputs hold a null and an empty record. The
  // drawing must neither throw nor change its size.
  const odd = {
    text: 'قطة',
    fontFamily: '"><x',
    fontSize: 'large',
    fill: 7,
    x: '?',
    sceneFunc: 'x',
    dash: 'no',
  }
  const children = ['Text', 'Rect', 'VStar', 'Nobody'].map(className => ({ className, attrs: odd }))
  const content = JSON.stringify({ json: JSON.stringify({ children }), input: [null, {}] })
  const cover = await drawSheet(readTemplate(content, { w: 120, h: 90 }), {})
  expect(await sharp(cover).metadata()).toMatchObject({ width: 120, height: 90 })
})

test('what other nodes give stands in its place, and nothing of its placeholder is left', async () => {
  const box = { width: 40, height: 40, scaleX: 1, scaleY: 1 }
  // A node waiting for content: a blue box with a black word as its placeholder, both of which
  // must go once something comes in.
  const link = (name: string, id: string, x: number) => ({
    className: 'Group',
    attrs: { ...box, name, id, x },
    children: [
      { className: 'Rect', attrs: { ...box, fill: '#0000ff' } },
      { className: 'Text', attrs: { ...box, text: 'Later', fill: '#000000' } },
    ],
  })
  const star = { className: 'VStar', attrs: { ...box, name: 'Star', x: 80, fill: '#00ff00' } }
  // Three boxes of 40 side by side: the picture from 0, the text from 40, the star from 80.
  const children = [link('3020', 'picture', 0), link('3010', 'text', 40), star]
  const sheet = {
    drawing: JSON.stringify({ className: 'Layer', attrs: {}, children }),
    width: 120,
    height: 40,
  }
  // Much wider than its box, so the point in the middle is red only if the picture was really put
  // there.
  const red = await sharp({ create: { width: 300, height: 30, channels: 3, background: '#ff0000' } })
    .png()
    .toBuffer()
  const colorsOf = async (drawn: Buffer) => {
    const { data, info } = await sharp(drawn).raw().toBuffer({ resolveWithObject: true })
    // All points lie in row 20: the middle of the picture, the right edge of the text box clear of
    // its letters, the middle of the star, and a spot in the star's box but outside its outline.
    // With three channels, x 20 starts at byte (20 × 120 + 20) × 3 = 7260.
    const places = [20, 78, 100, 82].map(x => (20 * info.width + x) * info.channels)
    // Printed colours are nearly those that were meant.
    return places.map(place => [0, 1, 2].map(channel => Math.round(data[place + channel] / 255)).join(''))
  }
  expect(await colorsOf(await drawSheet({ ...sheet, texts: {} }, {}))).toEqual(['001', '001', '010', '111'])
  // A single space counts as text that has come in: it removes the placeholder and draws nothing,
  // which leaves white.
  const filled = await drawSheet({ ...sheet, texts: { text: ' ' } }, { picture: red })
  expect(await colorsOf(filled)).toEqual(['100', '111', '010', '111'])
})

// The last row holds a family that is no plain name, so Inter takes its place.
test.each([
  ['Inter', 'italic 500', '"Inter 500 italic latin"'],
  ['Kalam', '300', '"Kalam 300 normal latin"'],
  ['Inter', 'bold', '"Inter 700 normal latin"'],
  ['../Inter', '', '"Inter 400 normal latin"'],
])('%s in the style "%s" is printed with letters of its own', (family, style, letters) => {
  // The result lists more subsets and fallback letters after this one, hence no test for equality.
  expect(findLetters(family, style)).toContain(letters)
})
