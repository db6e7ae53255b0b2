/*
 * Checks which parts of a drawing `laySheet` keeps: six groups linked to inputs and a background
 * without an id go in, and the names left in the returned drawing are compared.
 */
import { expect, test } from 'vitest'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { laySheet } from './laySheet'
import type { Work } from './Work'

test('a canvas keeps what has come and what it has of its own, and no placeholder of what never comes', () => {
  // The first four have content, from an earlier node or of their own; the last two have only
  // empty values. The order matters, since the final check slices the list after four.
  const ids = ['arrived', 'said', 'own', 'written', 'cut', 'unsaid']
  const draw = (id: string): CanvasNode => ({ className: 'Group', attrs: { id } })
  const shape = { className: 'Rect', attrs: { name: 'background' } }
  const canvasJson = JSON.stringify({ ...shape, children: [shape, ...ids.map(draw)] })
  const input = [
    { id: 'arrived', type: '10' },
    { id: 'said', type: '20' },
    { id: 'own', type: '10', imageUrl: 'a.webp', path: 'of/me/' },
    { id: 'written', type: '20', text: 'Hello' },
    { id: 'cut', type: '10', imageUrl: '', path: '' },
    { id: 'unsaid', type: '20', text: '' },
  ]
  // `said` arrives as an empty text and stays all the same: having arrived is enough, whereas an
  // empty text of the node's own is not.
  const arrived = new Map<string, unknown>([
    ['arrived', { file: 'b.jpg' }],
    ['said', { text: '' }],
  ])
  const step = { node: { canvasInfo: { size: { w: 40, h: 30 }, canvasJson }, input } }
  const made = laySheet({ step, arrived } as unknown as Work)
  const content = 'picture' in made ? made.picture?.content : undefined
  const { drawing } = (content as { sheet: { drawing: string } }).sheet
  const left = (JSON.parse(drawing).children as CanvasNode[]).map(({ attrs }) => attrs.id ?? attrs.name)
  expect(left).toEqual(['background', ...ids.slice(0, 4)])
})
