import sharp from 'sharp'
import { expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { CanvasNode, CanvasTemplate, FlowPort } from '#/foundation/api/records/workflows'
import { startPlatform } from '../startPlatform'
import { TestClient } from '../testClient'
import { drawSheet } from './drawSheet'
import { readTemplate } from './readTemplate'

test('a template holds its nodes, and an input for each picture and text', async () => {
  const { url, close } = await startPlatform()
  const client = new TestClient(url)
  const path = '/api/resources/v1/canvas-templates'
  const { data } = await client.ask<ListPage<CanvasTemplate>>(`GET ${path}?labelId=2914&size=1`)
  expect(data.list.map(({ name }) => name)).toEqual(['Cookies First', 'Get Well, Knee'])
  const { content = '' } = (await client.ask<CanvasTemplate>(`GET ${path}/${data.list[0].id}`)).data
  const { json, input } = JSON.parse(content) as { json: string; input: FlowPort[] }
  const nodes: CanvasNode[] = JSON.parse(json).children
  const withInput = nodes.filter(({ attrs }) => attrs.name === 'image' || attrs.name === 'text')
  expect(input.map(({ id }) => id)).toEqual(withInput.map(({ attrs }) => attrs.id))
  const [picture] = input.filter(({ type }) => type === '10')
  for (const file of [
    `${picture.path}${picture.imageUrl}`,
    `assets/canvas/cover_image/${data.list[0].coverImage}`,
  ])
    expect((await fetch(`${url}/${file}`)).ok).toBe(true)
  await close()
})

test('a canvas is drawn in its own size, whatever is in it', async () => {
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
  const content = JSON.stringify({
    json: JSON.stringify({ children: [null, ...children] }),
    input: [null, {}],
  })
  const cover = await drawSheet(readTemplate(content, { width: 120, height: 90 }), {})
  expect(await sharp(cover).metadata()).toMatchObject({ width: 120, height: 90 })
})
