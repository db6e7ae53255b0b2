import type { FlowEdge, FlowGraph, FlowNode, Position } from './FlowNode'
import { type FlowNodeType, isInputNodeType } from './nodeTypes'
import { buildAdjacency, indexFlowNodes, sortByLines } from './reach'

// The board is a column. Rows of input nodes share its width at the top, rows of all others follow below.

export const FLOW_LAYOUT = { SIDE_WIDTH: 48, PADDING: 12, PADDING_RIGHT: 24, FLOW_WIDTH: 854 } as const
export const ROW_WIDTH = FLOW_LAYOUT.FLOW_WIDTH - FLOW_LAYOUT.SIDE_WIDTH - FLOW_LAYOUT.PADDING_RIGHT

interface Band {
  rowHeight: number
  /** From the top of a row to its nodes. */
  gap: number
  perRow: number
  width: number
  height: number
  /** From the top of a node to that of a line that marks a place beside it. */
  lineTop: number
}

export const INPUT_BAND: Band = { rowHeight: 92, gap: 26, perRow: 5, width: 100, height: 40, lineTop: -14 }
export const WORK_BAND: Band = { rowHeight: 332, gap: 42, perRow: 4, width: 160, height: 248, lineTop: 35 }
export const bandOf = (type: FlowNodeType) => (isInputNodeType(type) ? INPUT_BAND : WORK_BAND)

export interface Rows {
  inputs: FlowNode[][]
  work: FlowNode[][]
}

/** How high the part of the board is in which input nodes stand. An empty one has room for a row. */
export const inputBandHeight = ({ inputs }: Pick<Rows, 'inputs'>) =>
  2 * FLOW_LAYOUT.PADDING + INPUT_BAND.rowHeight * Math.max(1, inputs.length)

/** How high the board has to be for all its rows. */
export const boardHeight = (rows: Rows) =>
  inputBandHeight(rows) + WORK_BAND.rowHeight * rows.work.length + 3 * FLOW_LAYOUT.PADDING

const rowTop = (band: Band, rows: Rows, row: number) =>
  (band === INPUT_BAND ? FLOW_LAYOUT.PADDING : inputBandHeight(rows) + FLOW_LAYOUT.PADDING) +
  row * band.rowHeight

/** While a node is dragged, its board is asked again and again. */
const known = new WeakMap<FlowNode[], { edges: FlowEdge[]; rows: Rows }>()

/** The rows in which the nodes stand. Those that stand nowhere, or where another one does, follow in the order of the lines. */
export function readRows(graph: FlowGraph): Rows {
  const before = known.get(graph.nodes)
  if (before?.edges === graph.edges) return before.rows
  const rows = findRows(graph)
  known.set(graph.nodes, { edges: graph.edges, rows })
  return rows
}

function findRows({ nodes, edges }: FlowGraph): Rows {
  const isInput = ({ type }: FlowNode) => isInputNodeType(type)
  return {
    inputs: group(nodes.filter(isInput), edges, INPUT_BAND),
    work: group(
      nodes.filter(node => !isInput(node)),
      edges,
      WORK_BAND,
    ),
  }
}

function group(nodes: FlowNode[], edges: FlowEdge[], band: Band): FlowNode[][] {
  const top = Math.min(...nodes.map(({ position }) => position.y).filter(Number.isFinite))
  const places = new Map<string, FlowNode[]>()
  for (const node of nodes) {
    const { x, y } = node.position
    const place = `${Math.round((y - top) / band.rowHeight)},${Math.round(x)}`
    places.set(place, [...(places.get(place) ?? []), node])
  }
  const rows = new Map<number, FlowNode[]>()
  for (const [place, [node, ...others]] of places) {
    const index = Number.parseInt(place, 10)
    const row = rows.get(index) ?? []
    if (!others.length && row.length < band.perRow && Number.isFinite(index)) rows.set(index, [...row, node])
  }
  const placed = [...rows]
    .sort(([a], [b]) => a - b)
    .map(([, row]) => row.sort((a, b) => a.position.x - b.position.x))
  return placed.flat().length === nodes.length ? placed : fillRows(placed, nodes, edges, band)
}

/** Nobody new stands beside what feeds it. */
function fillRows(placed: FlowNode[][], nodes: FlowNode[], edges: FlowEdge[], band: Band): FlowNode[][] {
  const { nodeMap } = indexFlowNodes(nodes)
  const sources = buildAdjacency(edges, nodeMap, 'in')
  const settled = new Set(placed.flat())
  const rows = [...placed]
  for (const node of new Set([...sortByLines(buildAdjacency(edges, nodeMap)), ...nodes])) {
    if (settled.has(node)) continue
    const row = rows.at(-1)
    const isFed = row?.some(other => sources.get(node)?.includes(other))
    if (row && row.length < band.perRow && !isFed) rows.splice(-1, 1, [...row, node])
    else rows.push([node])
  }
  return rows
}

/** Where each node of these rows stands. The others of the graph, and whoever stands there already, stay as they are. */
export function layRows({ nodes, edges }: FlowGraph, rows: Rows): FlowGraph {
  const places = new Map<string, Pick<FlowNode, 'position' | 'width'>>()
  const lay = (band: Band, all: FlowNode[][]) => {
    for (const [index, row] of all.entries()) {
      const cell = Math.floor(ROW_WIDTH / row.length)
      const isInput = band === INPUT_BAND
      const y = rowTop(band, rows, index) + band.gap
      for (const [column, { id }] of row.entries()) {
        const x = FLOW_LAYOUT.SIDE_WIDTH + column * cell + (isInput ? 0 : (cell - band.width) / 2)
        places.set(id, { position: { x, y }, width: isInput ? cell : band.width })
      }
    }
  }
  lay(INPUT_BAND, rows.inputs)
  lay(WORK_BAND, rows.work)
  const laid = nodes.map(node => {
    const { position, width } = places.get(node.id) ?? node
    const stays = node.width === width && isSamePlace(node.position, position)
    return stays ? node : { ...node, position, width }
  })
  return { nodes: laid.every((node, index) => node === nodes[index]) ? nodes : laid, edges }
}

const isSamePlace = (a: Position, b: Position) => a.x === b.x && a.y === b.y
