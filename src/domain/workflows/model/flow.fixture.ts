import { type Connection, connect, placeholderPortId } from './connect'
import { createFlowNode } from './createFlowNode'
import type { FlowGraph, FlowNode } from './FlowNode'
import { InputNodeType, OutputNodeType } from './nodeTypes'
import { placeNodes } from './placeNodes'
import { settle } from './settle'

const TYPES = {
  photo: InputNodeType.Image,
  words: InputNodeType.Text,
  picture: OutputNodeType.Image,
  writer: OutputNodeType.Text,
  canvas: OutputNodeType.Canvas,
  film: OutputNodeType.Video,
  joiner: OutputNodeType.LongVideo,
}

/** For tests: a workflow of nodes whose ids say what they are: "photo", "film2". Each line is "from > to". */
export function createFlow(names: string[], lines: string[] = []): FlowGraph {
  const nodes = names.map((id): FlowNode => {
    const type = TYPES[id.replace(/\d+$/, '') as keyof typeof TYPES]
    const node = createFlowNode(type)
    const output = node.data.output.map(port => ({ ...port, id: `out_${id}` }))
    const config = type === OutputNodeType.Text && {
      llmInfo: {
        prompt: { id: 'p', text: '', inputs: [] },
        images: [],
        outputConfig: [{ id: `out_${id}`, title: 'Answer', description: '' }],
      },
    }
    return { ...node, id, data: { ...node.data, id, title: id, output, ...config } } as FlowNode
  })
  const graph = placeNodes(settle({ nodes, edges: [] }))
  return lines.reduce((drawn, line) => mustConnect(drawn, line), graph)
}

/** "photo > film" leads to the place for new inputs, "photo > film.port" to a port that is there. */
export function readLine(line: string): Connection {
  const [source, end] = line.split(' > ')
  const [target, port] = end.split('.')
  return { source, sourceHandle: `out_${source}`, target, targetHandle: port ?? placeholderPortId(target) }
}

export function mustConnect(graph: FlowGraph, line: string): FlowGraph {
  const connected = connect(graph, readLine(line))
  if (!connected) throw new Error(`${line} is not allowed`)
  return connected
}

export function findNode(graph: FlowGraph, id: string): FlowNode {
  const node = graph.nodes.find(other => other.id === id)
  if (!node) throw new Error(`There is no node ${id}`)
  return node
}

/** The inputs of a node: what feeds each, or nothing. */
export const listFed = (graph: FlowGraph, id: string) =>
  findNode(graph, id).data.input.map(
    port => graph.edges.find(({ targetHandle }) => targetHandle === port.id)?.source,
  )
