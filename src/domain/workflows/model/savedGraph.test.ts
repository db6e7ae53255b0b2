// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import { createFormItem } from '#/domain/forms/model/createFormItem'
import type { FlowVertex, SavedFlowGraph } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import world from '../../../../platform/world/apps.json'
import english from '../../../../translations/en-US.json'
import { createFlowNode } from './FlowNode'
import { type FlowNodeType, OutputNodeType } from './nodeTypes'
import { parseSavedGraph, readSavedGraph, writeSavedGraph } from './savedGraph'

i18n.init('en-US', english)

/**
 * Apps without a workflow are left out. The extra brackets keep each pair whole, as flatMap
 * removes one level.
 */
const graphs = world.apps.flatMap(({ shortId, node }) => (node ? [[shortId, node] as const] : []))

describe('a saved graph', () => {
  it.each(graphs)('%s is saved as it was stored', (_, stored) => {
    const saved = parseSavedGraph(JSON.stringify(stored)) as SavedFlowGraph
    const graph = readSavedGraph(saved)
    // The settings of texts and long videos are handed over beside the graph, by node id, and come
    // from the graph just read. Nodes without mergeInfo get no entry in the second map.
    const sideData = {
      outputTextDataMap: Object.fromEntries(graph.nodes.map(({ id, data }) => [id, data.llmInfo])),
      outputLongVideoDataMap: Object.fromEntries(
        graph.nodes.flatMap(({ id, data }) => (data.mergeInfo ? [[id, data.mergeInfo]] : [])),
      ),
    }
    // Extra is a text of its own; parsed, it is compared by content, so the order of its keys
    // doesn't matter.
    const readExtras = ({ vertexes, edges }: SavedFlowGraph) => ({
      edges,
      vertexes: vertexes.map(vertex => ({ ...vertex, extra: JSON.parse(vertex.extra) })),
    })
    expect(readExtras(writeSavedGraph(graph, sideData))).toEqual(readExtras(saved))
  })

  it('tells a missing one from an unreadable one', () => {
    // The two unreadable texts are logged as errors, which would clutter the output of the test.
    vi.spyOn(logger, 'error').mockReturnValue()
    expect(parseSavedGraph('')).toEqual({ vertexes: [], edges: [] })
    expect(parseSavedGraph('{"vertexes":[')).toBeUndefined()
    // This is valid JSON, but the default list only replaces a missing value. The 5 stays, fails
    // the check for a list and ends in the same catch as broken text.
    expect(parseSavedGraph('{"vertexes":5}')).toBeUndefined()
  })

  const inputNode = (fields: Partial<FlowVertex>): SavedFlowGraph => ({
    vertexes: [{ id: '1', title: 'A', type: '1010', input: [], output: [], extra: '', ...fields }],
    edges: [],
  })

  it('opens nodes without layout at the corner', () => {
    // With an empty extra, the node gets the same values as the defaults in readExtra.
    const [node] = readSavedGraph(inputNode({})).nodes
    expect(node).toMatchObject({ id: '1', position: { x: 0, y: 0 }, width: 100, data: { colors: {} } })
  })

  it('refuses node and port types that it does not know', () => {
    // The casts get values past the compiler that only stored data could bring.
    expect(() => createFlowNode('2070' as FlowNodeType)).toThrow('Invalid type: 2070, please check!')
    expect(() => readSavedGraph(inputNode({ output: [{ id: 'p', type: '40' as '10' }] }))).toThrow('never')
  })

  it("saves an image node's open form, or else the one that it came with", () => {
    const node = createFlowNode(OutputNodeType.Image, { form: 'stored' })
    const formOf = (items: ReturnType<typeof createFormItem>[]) =>
      writeSavedGraph({ nodes: [node], edges: [] }, { flowFormMap: { [node.id]: items } }).vertexes[0].form
    // An open form with items wins over the stored text; an empty list counts as none and leaves
    // that text as it is.
    expect(formOf([createFormItem('size')])).toContain('"sizeId":"2"')
    expect(formOf([])).toBe('stored')
  })
})
