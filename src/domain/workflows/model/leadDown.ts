import type { FlowGraph, FlowNode } from './FlowNode'
import { buildAdjacency, findReached, indexFlowNodes, sortByLines } from './reach'
import { layRows, type Rows, readRows, WORK_BAND } from './rows'

/** Brings a node below all that feed it, and what it feeds below that: a new line leads down the board. */
export function leadDown(graph: FlowGraph, nodeId: string): FlowGraph {
  const { nodeMap } = indexFlowNodes(graph.nodes)
  const node = nodeMap.get(nodeId)
  if (!node) return graph
  const fed = buildAdjacency(graph.edges, nodeMap)
  const sources = buildAdjacency(graph.edges, nodeMap, 'in')
  const moving = findReached(node, fed).add(node)
  const rows = readRows(graph)
  const work = sortByLines(fed)
    .filter(other => moving.has(other))
    .reduce((present, other) => lower(present, other, sources.get(other) ?? []), rows.work)
  return work === rows.work ? graph : layRows(graph, { ...rows, work })
}

/** It keeps its side of the board, and gets a row of its own where the next one is full. */
function lower(rows: Rows['work'], node: FlowNode, sources: FlowNode[]): Rows['work'] {
  const rowOf = (other: FlowNode) => rows.findIndex(row => row.includes(other))
  const above = Math.max(...sources.map(rowOf))
  if (rowOf(node) > above) return rows
  const others = rows.map(row => row.filter(other => other !== node))
  const next = others.at(above + 1)
  if (!next || next.length >= WORK_BAND.perRow) others.splice(above + 1, 0, [node])
  else {
    const beside = next.findIndex(({ position }) => position.x > node.position.x)
    next.splice(beside < 0 ? next.length : beside, 0, node)
  }
  return others.filter(row => row.length)
}
