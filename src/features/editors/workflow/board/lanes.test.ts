// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { createFlow } from '#/domain/workflows/model/flow.fixture'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../../translations/en-US.json'
import { toBoardEdges } from './boardGraph'

i18n.init('en-US', english)

it('leads long lines beside the cards that they pass, each in its own place', () => {
  // One card in the middle, from 359 to 519, with the canvas below it.
  const lines = [
    'writer > picture',
    'picture > canvas',
    'words > canvas',
    'writer > canvas',
    'writer > canvas',
  ]
  // Words and writer share the top row, so the first two lines join neighbouring rows, while the
  // last three have the picture's row to pass.
  const graph = createFlow(['words', 'writer', 'picture', 'canvas'], lines)
  const lanes = toBoardEdges(graph).map(({ data }) => data?.lane?.x)
  const [next, below, ...long] = lanes
  expect([next, below]).toEqual([undefined, undefined])
  expect(long.every(x => x !== undefined && (x < 359 || x > 519))).toBe(true)
  // The last two lines join the same cards, so nothing but separate lanes keeps one from covering
  // the other.
  expect(new Set(long).size).toBe(long.length)
})
