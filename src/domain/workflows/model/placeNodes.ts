import type { FlowGraph, FlowNode, Position } from './FlowNode'
import { canAddNodeOfType } from './nodeLimits'
import { type FlowNodeType, isInputNodeType } from './nodeTypes'
import {
  bandOf,
  FLOW_LAYOUT,
  INPUT_BAND,
  inputBandHeight,
  layRows,
  ROW_WIDTH,
  type Rows,
  readRows,
} from './rows'

const MAX_INPUT_ROWS = 2

/** Closes the gaps of the board, and gives all a place that have none. */
export function placeNodes(graph: FlowGraph): FlowGraph {
  const placed = layRows(graph, readRows(graph))
  return placed.nodes === graph.nodes ? graph : placed
}

/**
 * The graph with a node where it was dropped: a new one, or one of its own. The others make room. Nothing where it can't stand.
 * While it is dragged, this is what the board will look like.
 */
export function dropNode(graph: FlowGraph, node: FlowNode, at: Position): FlowGraph | undefined {
  const slot = findSlot(graph, node, at)
  return slot && takeSlot(graph, node, slot)
}

/** The graph with a new node behind all others of its part. */
export function appendNode(graph: FlowGraph, node: FlowNode): FlowGraph | undefined {
  const rows = readRows(graph)
  const { all, band } = partOf(rows, node.type)
  const isFree = (row: FlowNode[]) => row.length < band.perRow
  const index = band === INPUT_BAND ? all.findIndex(isFree) : isFree(all.at(-1) ?? []) ? all.length - 1 : -1
  if (index >= 0)
    return takeSlot(graph, node, { rows, row: index, column: all[index].length, isNewRow: false })
  if (band === INPUT_BAND && all.length >= MAX_INPUT_ROWS) return undefined
  return takeSlot(graph, node, { rows, row: all.length, column: 0, isNewRow: true })
}

interface Slot {
  /** Of all other nodes. */
  rows: Rows
  row: number
  column: number
  /** It gets a row of its own, before the one that has this number now. */
  isNewRow: boolean
}

const partOf = ({ inputs, work }: Rows, type: FlowNodeType) => ({
  all: isInputNodeType(type) ? inputs : work,
  band: bandOf(type),
})

let latest: { nodes: FlowNode[]; id: string; others: FlowNode[] } | undefined

/** The same list as long as the same node is in the hand. */
function nodesWithout(nodes: FlowNode[], id: string): FlowNode[] {
  if (latest?.nodes !== nodes || latest.id !== id) {
    latest = { nodes, id, others: nodes.filter(node => node.id !== id) }
  }
  return latest.others
}

function findSlot(
  graph: FlowGraph,
  { id, type }: Pick<FlowNode, 'id' | 'type'>,
  at: Position,
): Slot | undefined {
  const rows = readRows({ ...graph, nodes: nodesWithout(graph.nodes, id) })
  const { all, band } = partOf(rows, type)
  const isInput = band === INPUT_BAND
  const border = inputBandHeight(readRows(graph))
  if (at.y < 0 || isInput !== at.y < border) return undefined
  const newRow = (row: number): Slot => ({ rows, row, column: 0, isNewRow: true })
  if (!all.length) return newRow(0)

  const below = all.findIndex(([first]) => at.y < first.position.y + band.height + (isInput ? band.gap : 0))
  if (isInput) {
    const isOnlyRowFull = all.length < MAX_INPUT_ROWS && all[0].length === band.perRow
    if (isOnlyRowFull) return newRow(1)
  } else if (below < 0 || at.y < all[below][0].position.y) {
    return newRow(below < 0 ? all.length : below)
  }
  const row = below < 0 ? all.length - 1 : below
  if (all[row].length === band.perRow) return undefined
  const before = all[row].findIndex(node => node.position.x + node.width / 2 > at.x)
  return { rows, row, column: before < 0 ? all[row].length : before, isNewRow: false }
}

function takeSlot(graph: FlowGraph, node: FlowNode, { rows, row, column, isNewRow }: Slot): FlowGraph {
  const isKnown = graph.nodes.some(({ id }) => id === node.id)
  const insert = (all: FlowNode[][]) =>
    isNewRow ? all.toSpliced(row, 0, [node]) : all.with(row, all[row].toSpliced(column, 0, node))
  const filled = isInputNodeType(node.type)
    ? { ...rows, inputs: insert(rows.inputs) }
    : { ...rows, work: insert(rows.work) }
  return layRows(isKnown ? graph : { ...graph, nodes: [...graph.nodes, node] }, filled)
}

/** A line that marks where a node would go: between two others, or between two rows. */
export interface DropLine {
  direction: 'horizontal' | 'vertical'
  position: Position
}

/** `widthOf`: how wide a node is drawn, where that isn't the width that it has. */
export function findDropLine(
  graph: FlowGraph,
  node: Pick<FlowNode, 'id' | 'type'>,
  at: Position,
  widthOf = (other: FlowNode) => (isInputNodeType(other.type) ? INPUT_BAND.width : other.width),
): DropLine | undefined {
  const isNew = !graph.nodes.some(({ id }) => id === node.id)
  if (isNew && !canAddNodeOfType(graph.nodes, node.type)) return undefined
  const slot = findSlot(graph, node, at)
  const { all, band } = partOf(slot?.rows ?? { inputs: [], work: [] }, node.type)
  if (!slot || !all.length) return undefined
  const { row, column, isNewRow } = slot
  if (isNewRow) {
    const last = all.at(-1)?.[0].position.y ?? 0
    const y = all[row]?.[0].position.y ?? last + band.rowHeight
    return { direction: 'horizontal', position: { x: 0, y: y - band.gap } }
  }
  const sides = all[row].map(other => {
    const left = isInputNodeType(other.type)
      ? other.position.x + (other.width - widthOf(other)) / 2
      : other.position.x
    return { left, right: left + widthOf(other) }
  })
  const [start, end] = [FLOW_LAYOUT.SIDE_WIDTH, FLOW_LAYOUT.SIDE_WIDTH + ROW_WIDTH]
  const isAlone = sides.length === 1
  const before = sides[column - 1]?.right ?? start
  const after = sides[column]?.left ?? end
  const isInside = isAlone || (column > 0 && column < sides.length)
  const x = isInside ? (before + after) / 2 : column > 0 ? end : start
  return { direction: 'vertical', position: { x, y: all[row][0].position.y + band.lineTop } }
}
