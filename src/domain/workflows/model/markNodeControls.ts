import { markControls } from '#/domain/forms/model/baseModel'
import type { ControlNet } from '#/foundation/api/records/forms'
import type { FlowGraph } from './FlowNode'
import { replaceNodes, withData } from './settle'

/** Marks in each picture node the controls that its own style cannot use. */
export const markNodeControls = (graph: FlowGraph, controlNets: ControlNet[]): FlowGraph =>
  replaceNodes(
    graph,
    graph.nodes.map(node =>
      node.type === '2010' ? withData(node, { form: markControls(node.data.form, controlNets) }) : node,
    ),
  )
