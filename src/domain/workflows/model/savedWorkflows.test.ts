// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import type { FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import world from '../../../../platform/world/apps.json'
import { styles } from '../../../../platform/world/styles.json'
import english from '../../../../translations/en-US.json'
import { changeNode } from './changeGraph'
import { placeNodes } from './placeNodes'
import { parseSavedGraph } from './savedGraph'
import { settle } from './settle'
import { toEditorGraph } from './toEditorGraph'
import { toSavedGraph } from './toSavedGraph'

i18n.init('en-US', english)

const graphs = world.apps.flatMap(({ shortId, node }) =>
  node ? [[shortId, node as SavedFlowGraph] as const] : [],
)

/**
 * Settling comes before placing, the same order in which the test of random edits reopens a graph.
 */
const openGraph = (saved: SavedFlowGraph, lookups = {}) => placeNodes(settle(toEditorGraph(saved, lookups)))

describe('a saved workflow', () => {
  it.each(graphs)('%s is saved as it was stored', (_, stored) => {
    const graph = openGraph(stored)
    const saved = toSavedGraph(graph)
    // To the letter: by the text the server tells whether the app has to be tested again.
    const withoutLayout = ({ vertexes, edges }: SavedFlowGraph) =>
      JSON.stringify([vertexes.map(({ extra: _, ...vertex }) => vertex), edges])
    // Comparing texts also catches a changed order of keys, which toEqual would let pass. Extra is
    // taken out here and compared by content below.
    expect(withoutLayout(saved)).toBe(withoutLayout(stored))
    const readLayout = ({ vertexes }: SavedFlowGraph) => vertexes.map(({ extra }) => JSON.parse(extra))
    expect(readLayout(saved)).toEqual(readLayout(stored))
    // Opening what was just saved leads back to an equal graph, so repeated saving doesn't drift.
    expect(openGraph(saved)).toEqual(graph)
    // Identity matters here: an opened graph is already settled and placed, so another pass must
    // not make new objects.
    expect(placeNodes(settle(graph))).toBe(graph)
  })

  it('keeps its style when something else has changed', () => {
    const [, stored] = graphs.find(([shortId]) => shortId === 'post8') ?? []
    // The styles are passed as a lookup for opening; the style chosen in the stored form has to
    // come through the later save.
    const graph = openGraph(stored as SavedFlowGraph, { styleArr: styles })
    const picture = graph.nodes.find(({ type }) => type === '2010')?.id ?? ''
    // Only the size item is replaced. The style item stays the same object, so a change to it in
    // the saved form would come from saving.
    const changed = changeNode<'2010'>(graph, picture, ({ form }) => ({
      form: form.map(item => (item.type === 'size' ? { ...item, sizeId: '1' } : item)),
    }))
    // If the node or its form were missing, the empty text would make JSON.parse throw and the
    // test fail.
    const form = toSavedGraph(changed).vertexes.find(({ id }) => id === picture)?.form ?? ''
    const saved = JSON.parse(form)
    expect(saved).toContainEqual(expect.objectContaining({ type: 'size', sizeId: '1' }))
    expect(saved).toContainEqual(expect.objectContaining({ type: 'style', selectId: '5022', ids: ['5022'] }))
  })

  it('tells a missing one from an unreadable one', () => {
    // Keeps the expected error messages of the unreadable texts out of the output.
    vi.spyOn(logger, 'error').mockReturnValue()
    expect(parseSavedGraph('')).toEqual({ vertexes: [], edges: [] })
    expect(parseSavedGraph('{"vertexes":[')).toBeUndefined()
    expect(parseSavedGraph('{"vertexes":5}')).toBeUndefined()
  })

  // The given fields come last and override the defaults, so each test names only what matters to
  // it.
  const only = (fields: Partial<FlowVertex>): SavedFlowGraph => ({
    vertexes: [{ id: '1', title: 'A', type: '1010', input: [], output: [], extra: '', ...fields }],
    edges: [],
  })

  it('opens nodes without layout at the corner', () => {
    // Settling and placing are left out on purpose of the check: layRows would move a lone input
    // node to x 48 and y 38 and widen it to 782.
    const [node] = toEditorGraph(only({})).nodes
    expect(node).toMatchObject({ id: '1', position: { x: 0, y: 0 }, width: 100, data: { colors: {} } })
  })

  it('gives older pictures the settings that all have by now', () => {
    // An empty form text still opens with three items, and their order is checked too.
    const { nodes } = toEditorGraph(only({ type: '2010', form: '' }))
    const [{ data }] = nodes
    // The test for the field narrows the type; without a form the value is false and the
    // comparison fails.
    expect('form' in data && data.form.map(({ type }) => type)).toEqual(['style', 'size', 'others'])
  })

  it('does not open with something that would get lost', () => {
    vi.spyOn(logger, 'error').mockReturnValue()
    // An unknown node type, an unknown port type and a cut-off form each stop the opening. If they
    // were skipped instead, the next save would write the graph without them.
    expect(() => toEditorGraph(only({ type: '2070' as '2010' }))).toThrow('Invalid type: 2070, please check!')
    expect(() => toEditorGraph(only({ output: [{ id: 'p', type: '40' as '10' }] }))).toThrow('never')
    expect(() => toEditorGraph(only({ type: '2010', form: '[{"type":' }))).toThrow('cannot be read')
  })

  it('never saves over a drawing that it cannot read', () => {
    // The text breaks off, so it cannot be parsed as a drawing.
    const canvasInfo = { size: { w: 768, h: 1024 }, canvasJson: '{"className":' }
    const input = [{ id: 'p', type: '10' as const, title: 'image 1', imageUrl: 'me.png', path: 'a/' }]
    // The node passes through settle, which works out the inputs of nodes anew. Both the unread
    // text and the input with its picture have to come out as they went in.
    const [saved] = toSavedGraph(openGraph(only({ type: '2040', canvasInfo, input }))).vertexes
    expect(saved).toMatchObject({ canvasInfo, input })
  })
})
