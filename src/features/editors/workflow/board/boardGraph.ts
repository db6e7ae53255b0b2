import { type Edge, type Node, type NodeHandle, Position } from '@xyflow/react'
import { placeholderPortId } from '#/domain/workflows/model/connect'
import type { FlowEdge, FlowGraph, FlowNode } from '#/domain/workflows/model/FlowNode'
import { isInputNodeType, OutputNodeType, PortType } from '#/domain/workflows/model/nodeTypes'
import { bandOf, readRows } from '#/domain/workflows/model/rows'
import { getPossibleOutputs } from '#/domain/workflows/model/validateFlowGraph'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { findLane, type Lane } from './lanes'

/** A node as the board's library takes it: its place and its ports, which our own rules know. */
export type BoardNode = Node<{ node: FlowNode }, 'inputCard' | 'workCard'>
/** `from` and `to` are the names of its ends. */
export type BoardEdge = Edge<
  { from: string; to: string; color?: string; isLeading: boolean; lane?: Lane },
  'line'
>

const DOT_PX = 10

/** Ports of a kind stand together. */
const ORDER: FlowPort['type'][] = [PortType.Image, PortType.Text, PortType.Video]

/** The inputs that a line may lead to. What holds something of its own needs none. */
export const openPorts = ({ data }: FlowNode): FlowPort[] =>
  data.input
    .filter(({ imageUrl, path, text }) => !imageUrl && !path && !text)
    .sort((a, b) => ORDER.indexOf(a.type) - ORDER.indexOf(b.type))

/** Where a port stands on its edge of the card, as a share of its width. */
export const portPlace = (index: number, count: number) => (index + 1) / (count + 1)

const known = new WeakMap<FlowNode, BoardNode>()

/** What hasn't changed stays the same object: the board draws nothing of it anew. */
export function toBoardNode(node: FlowNode): BoardNode {
  const present = known.get(node) ?? createBoardNode(node)
  known.set(node, present)
  return present
}

function createBoardNode(node: FlowNode): BoardNode {
  const { id, position, width } = node
  const { height } = bandOf(node.type)
  const handleOf =
    (type: NodeHandle['type']) =>
    (port: Pick<FlowPort, 'id'>, index: number, { length }: readonly unknown[]): NodeHandle => ({
      id: port.id,
      type,
      position: type === 'source' ? Position.Bottom : Position.Top,
      x: width * portPlace(index, length) - DOT_PX / 2,
      y: (type === 'source' ? height : 0) - DOT_PX / 2,
      width: DOT_PX,
      height: DOT_PX,
    })
  const whole: NodeHandle = {
    id: placeholderPortId(id),
    type: 'target',
    position: Position.Top,
    x: 0,
    y: 0,
    width,
    height,
  }
  return {
    id,
    type: isInputNodeType(node.type) ? 'inputCard' : 'workCard',
    position,
    width,
    height,
    measured: { width, height },
    data: { node },
    handles: [...openPorts(node).map(handleOf('target')), whole, ...node.data.output.map(handleOf('source'))],
  }
}

/** Lines in the colour of their source, as long as they lead to the app's result. */
export function toBoardEdges(graph: FlowGraph): BoardEdge[] {
  const nodes = new Map(graph.nodes.map(node => [node.id, node]))
  const leading = new Set([
    ...getPossibleOutputs(graph).map(({ id }) => id),
    ...graph.nodes.filter(({ type }) => isInputNodeType(type)).map(({ id }) => id),
  ])
  const { work } = readRows(graph)
  const rowOf = new Map(work.flatMap((row, index) => row.map(({ id }) => [id, index])))
  const lanes: Lane[] = []

  function laneOf({ source, sourceHandle, target, targetHandle }: FlowEdge): Lane | undefined {
    const [from, to] = [nodes.get(source), nodes.get(target)]
    const passed = work.slice((rowOf.get(source) ?? -1) + 1, rowOf.get(target) ?? 0)
    if (!from || !to || !passed.length) return undefined
    const start = portX(from, from.data.output, sourceHandle)
    const lane = findLane(passed, start, portX(to, openPorts(to), targetHandle), lanes)
    if (lane) lanes.push(lane)
    return lane
  }

  return graph.edges.map(edge => {
    const { id, source, sourceHandle, target, targetHandle } = edge
    return {
      id,
      source,
      sourceHandle,
      target,
      targetHandle,
      type: 'line',
      data: {
        from: nodes.get(source)?.data.title ?? '',
        to: nodes.get(target)?.data.title ?? '',
        color: nodes.get(source)?.data.colors[sourceHandle],
        isLeading: leading.has(source) && leading.has(target),
        lane: laneOf(edge),
      },
    }
  })
}

const portX = ({ position, width }: FlowNode, ports: FlowPort[], portId: string) =>
  position.x +
  width *
    portPlace(
      Math.max(
        0,
        ports.findIndex(({ id }) => id === portId),
      ),
      ports.length,
    )

/** A canvas can take back the lines that came to it or left. The board itself has no undo. */
export const placeOfLine = ({ nodes }: FlowGraph, target: string): string | undefined =>
  nodes.find(({ id, type }) => id === target && type === OutputNodeType.Canvas)?.id
