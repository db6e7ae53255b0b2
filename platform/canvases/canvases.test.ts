import { expect, test } from 'vitest'
import type { ListPage } from '#/foundation/api/records/common'
import type { CanvasTemplate, FlowPort } from '#/foundation/api/records/workflows'
import { startPlatform } from '../startPlatform'
import { TestClient } from '../testClient'
import { drawCanvasCover } from './drawCanvasCover'
import type { CanvasNode } from './writeCanvas'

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

test('nothing in a template becomes markup of its cover', async () => {
  const attack = '"><script>alert(1)</script>'
  const attrs = { name: attack, text: attack, fontFamily: attack, fill: attack, x: attack, fontStyle: attack }
  const children = ['Text', 'Rect', attack].map(className => ({ className, attrs }))
  const content = JSON.stringify({ json: JSON.stringify({ children }), input: [null, { id: attack }] })
  const cover = await drawCanvasCover(content, { width: 100, height: 100 }, async () => '')
  expect(cover.toString()).not.toContain('<script')
  expect(cover.toString()).toContain('&#60;script&#62;')
})
