// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { addNode, changeNode, changeNodeMarkFinal, deleteNodes } from './changeGraph'
import { canConnect, connect, disconnect, placeholderPortId } from './connect'
import { createLlmOutputConfig } from './createFlowNode'
import type { FlowGraph, FlowNode } from './FlowNode'
import { inputFormItems } from './inputFormItems'
import { type FlowNodeType, InputNodeType, OutputNodeType } from './nodeTypes'
import { dropNode, placeNodes } from './placeNodes'
import { buildAdjacency, hasCycle, indexFlowNodes } from './reach'
import { bandOf } from './rows'
import { settle } from './settle'
import { toEditorGraph } from './toEditorGraph'
import { toSavedGraph } from './toSavedGraph'

i18n.init('en-US', english)
// Films may be joined, too.
useUserStore.setState(({ userState }) => ({ userState: { ...userState, whiteType: [106] } }))

/**
 * More than a quarter of these, so at least 76, have to change the graph for a run to pass.
 */
const EDITS = 300
const TYPES: FlowNodeType[] = [...Object.values(InputNodeType), ...Object.values(OutputNodeType)]

/** The same numbers for the same seed. */
function createDice(seed: number) {
  let state = seed
  const roll = (sides: number) => {
    // The power binds tighter than the remainder, so the state stays below 2 ** 31 and a roll
    // below its number of sides. Seed 1 gives 1103527590, about 0.514 of the range, so a first
    // roll(4) is 2.
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31
    return Math.floor((state / 2 ** 31) * sides)
  }
  // An empty list rolls 0 and gives undefined, which the edits below have to expect while the
  // graph has no nodes or lines.
  return { roll, pick: <Item>(items: Item[]): Item | undefined => items[roll(items.length)] }
}

type Dice = ReturnType<typeof createDice>

/**
 * Each entry is equally likely, so repeating one gives it more weight: joining has four of the
 * twelve places. An edit that finds nothing to do returns undefined, and the test then keeps the
 * graph it had.
 */
const EDITORS: ((graph: FlowGraph, dice: Dice) => FlowGraph | undefined)[] = [
  (graph, { pick }) => addNode(graph, pick(TYPES) ?? InputNodeType.Text),
  (graph, { pick, roll }) =>
    addNode(graph, pick(TYPES) ?? InputNodeType.Text, { x: roll(900), y: roll(2000) }),
  (graph, { pick, roll }) => {
    const node = pick(graph.nodes)
    return node && dropNode(graph, node, { x: roll(900), y: roll(2000) })
  },
  joinSome,
  joinSome,
  joinSome,
  joinSome,
  (graph, { pick }) => disconnect(graph, [pick(graph.edges)?.id ?? '']),
  (graph, { pick, roll }) => (roll(2) ? deleteNodes(graph, [pick(graph.nodes)?.id ?? '']) : undefined),
  (graph, { pick, roll }) => changeNodeMarkFinal(graph, pick(graph.nodes)?.id ?? '', roll(3) > 0),
  changeSettings,
  changeSettings,
]

/** Most pairs don't fit. */
function joinSome(graph: FlowGraph, dice: Dice): FlowGraph | undefined {
  // Twenty tries make it likely that a fitting pair turns up; without one the edit counts as no
  // change.
  for (let attempt = 0; attempt < 20; attempt++) {
    const joined = joinPair(graph, dice)
    if (joined) return joined
  }
}

function joinPair(graph: FlowGraph, { pick, roll }: Dice): FlowGraph | undefined {
  const [source, target, moved] = [pick(graph.nodes), pick(graph.nodes), pick(graph.edges)]
  if (!source || !target) return undefined
  // Half of the time an existing input is aimed at, which may already have a line. Otherwise, or
  // if the target has no inputs, the line goes to the placeholder.
  const targetHandle = (roll(2) && pick(target.data.input)?.id) || placeholderPortId(target.id)
  const sourceHandle = pick(source.data.output)?.id ?? ''
  const connection = { source: source.id, sourceHandle, target: target.id, targetHandle }
  // One time in four, when the roll is 0, an existing line is moved instead of a new one being
  // drawn.
  const movedId = roll(4) ? undefined : moved?.id
  const connected = connect(graph, connection, movedId)
  // Checked for refused pairs too: what canConnect promises must be just what connect does, also
  // for a node joined to itself or a source without outputs.
  expect(connected !== undefined).toBe(canConnect(graph, connection, movedId))
  return connected
}

function changeSettings(graph: FlowGraph, { pick }: Dice): FlowGraph | undefined {
  const node = pick(graph.nodes)
  // Removes one item by identity. If nothing is removable, gone is undefined and the copy keeps
  // all items.
  const without = <Item>(items: Item[], removable = items) => {
    const gone = pick(removable)
    return items.filter(item => item !== gone)
  }
  switch (node?.type) {
    case OutputNodeType.Image:
      // Only pictures and descriptions may go; the other items of the form stay in place.
      return changeNode<'2010'>(graph, node.id, ({ form }) => ({
        form: without(
          form,
          form.filter(({ type }) => type === 'cnet' || type === 'description'),
        ),
      }))
    case OutputNodeType.Text:
      return changeNode<'2020'>(graph, node.id, ({ llmInfo }) => {
        const { outputConfig } = llmInfo
        const more = [...outputConfig, createLlmOutputConfig(outputConfig)]
        // Below three answers one is added, from three on one is removed, so a node with three
        // goes to two and then back to three.
        return {
          llmInfo: { ...llmInfo, outputConfig: outputConfig.length > 2 ? without(outputConfig) : more },
        }
      })
    case OutputNodeType.Canvas:
      return changeNode<'2040'>(graph, node.id, ({ canvasInfo }) => {
        const { drawing } = canvasInfo
        // A drawing held as text, or one without children, has no elements to take away.
        if (typeof drawing === 'string' || !drawing.children) return {}
        // The first child is the artboard and is put back in front; only what follows it can be
        // removed.
        const [artboard, ...elements] = drawing.children
        return {
          canvasInfo: { ...canvasInfo, drawing: { ...drawing, children: [artboard, ...without(elements)] } },
        }
      })
    default:
      return undefined
  }
}

function checkLines({ nodes, edges }: FlowGraph): void {
  const { nodeMap } = indexFlowNodes(nodes)
  // An unknown node gives undefined, so a line left behind by a deleted node fails the check as
  // well.
  const portsOf = (id: string, side: 'input' | 'output') => nodeMap.get(id)?.data[side].map(port => port.id)
  for (const { source, sourceHandle, target, targetHandle } of edges) {
    expect(portsOf(source, 'output')).toContain(sourceHandle)
    expect(portsOf(target, 'input')).toContain(targetHandle)
  }
  // No input takes two lines. Handles are compared without their nodes, so this also fails if two
  // nodes share the id of a joined input.
  expect(new Set(edges.map(({ targetHandle }) => targetHandle)).size).toBe(edges.length)
  expect(hasCycle(buildAdjacency(edges, nodeMap))).toBe(false)
}

function checkPlaces(nodes: FlowNode[]): void {
  for (const [index, a] of nodes.entries()) {
    for (const b of nodes.slice(index + 1)) {
      // Being apart on one axis is enough, and touching counts. Five input nodes in a row are 156
      // wide and 156 apart, which just passes; rows of work nodes are 332 apart, more than their
      // height of 248.
      const isBeside =
        Math.abs(a.position.x - b.position.x) >= Math.min(a.width, b.width) ||
        Math.abs(a.position.y - b.position.y) >= Math.min(bandOf(a.type).height, bandOf(b.type).height)
      expect(isBeside).toBe(true)
    }
  }
}

// Fixed seeds make a failing run repeat the same rolls.
it.each([1, 7, 42])('what is shown, saved and filled in is one and the same after each edit (%i)', seed => {
  const dice = createDice(seed)
  let graph: FlowGraph = { nodes: [], edges: [] }
  let changes = 0
  for (let edit = 0; edit < EDITS; edit++) {
    const changed = dice.pick(EDITORS)?.(graph, dice) ?? graph
    // Counts by identity, so an edit that hands back the same graph is no change.
    if (changed !== graph) changes++
    graph = changed
    // Each edit has to return a graph that is already settled and placed. A second pass must give
    // the very same object, not just an equal one.
    expect(placeNodes(settle(graph))).toBe(graph)
    checkLines(graph)
    checkPlaces(graph.nodes)
    const saved = toSavedGraph(graph)
    // The trip through JSON leaves only what a stored text can hold, so nothing can survive by
    // sharing objects with the open graph.
    const reopened = placeNodes(settle(toEditorGraph(JSON.parse(JSON.stringify(saved)))))
    expect(toSavedGraph(reopened)).toEqual(saved)
    // Ports and colours are compared on the editor's side too, since a loss there need not show in
    // the saved form.
    const portsOf = ({ nodes }: FlowGraph) =>
      nodes.map(({ id, data }) => [id, data.input, data.output, data.colors])
    expect(portsOf(reopened)).toEqual(portsOf(graph))
    // The form to fill in has one item for each input node, under the node's id and in the order
    // of the nodes.
    const inputs = graph.nodes.filter(({ type }) => type.startsWith('10')).map(({ id }) => id)
    expect(inputFormItems(graph.nodes.map(({ data }) => data)).map(({ id }) => id)).toEqual(inputs)
  }
  // Without this, a run in which most edits are refused would pass while checking the same graph
  // over and over.
  expect(changes).toBeGreaterThan(EDITS / 4)
})
