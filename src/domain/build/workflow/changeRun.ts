/*
 * Computes the states of a workflow's test run without changing the run it is given: a step that
 * alters something returns a new one. A run begins with tasks for its outputs and inputs, then
 * takes in the end of one node after another, and each time the nodes that no longer wait for a
 * source are set to work. Closing the run turns whatever is still at work into a failure.
 */
import { resultShape } from '#/domain/forms/model/resultShape'
import { readResult } from '#/domain/runs/model/readResult'
import { UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import type { FlowGraph, FlowNode } from '#/domain/workflows/model/FlowNode'
import { isInputNodeType, OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { getPossibleOutputs } from '#/domain/workflows/model/validateFlowGraph'
import type { TraceId } from '#/foundation/api/records/common'
import type { NodeResult } from '#/foundation/api/records/tasks'
import {
  type FlowTask,
  FlowTaskState,
  isOperableState,
  isRunningState,
  type WorkflowRun,
} from './WorkflowRun'

const DEFAULT_SIDE = 704

/** A run that has just begun: whoever waits for nobody is at work. */
export function beginRun(task: TraceId, graph: FlowGraph): WorkflowRun {
  const outputs = getPossibleOutputs(graph)
  const begin = (state: FlowTaskState) => (node: FlowNode) => ({ nodeId: node.id, state, ...shapeOf(node) })
  const inputs = graph.nodes.filter(({ type }) => isInputNodeType(type))
  // Inputs count as complete from the start, so `release` lets the outputs fed by them alone begin
  // at once.
  const tasks = [...outputs.map(begin(FlowTaskState.INIT)), ...inputs.map(begin(FlowTaskState.COMPLETE))]
  return release({ task, graph, tasks, resultNodeId: outputs[0]?.id ?? '' })
}

/** The shape that the result of a node will have. */
export function shapeOf(node?: FlowNode): { width: number; height: number } {
  if (node?.type === OutputNodeType.Canvas) {
    const { w: width, h: height } = node.data.canvasInfo.size
    return { width, height }
  }
  if (node?.type !== OutputNodeType.Image) return { width: DEFAULT_SIDE, height: DEFAULT_SIDE }
  const { width, height } = resultShape(node.data.form)
  return { width, height }
}

/** A node has ended, which may let others begin. Told twice, nothing changes. */
export function endNode(
  run: WorkflowRun,
  { nodeId, imageResp, llmResp }: NodeResult,
  code: number,
): WorkflowRun {
  const [image] = imageResp ?? []
  const generation = image && readResult(image)
  // The present state isn't looked at, so word that comes after `endRun` still replaces the
  // failure set there.
  const end = (task: FlowTask): FlowTask => ({
    ...task,
    state: code === 0 ? FlowTaskState.COMPLETE : failureOf(code),
    ...(generation && { generation, width: generation.width, height: generation.height }),
    ...(llmResp?.length && { llmGeneration: llmResp }),
  })
  return release({ ...run, tasks: run.tasks.map(task => (task.nodeId === nodeId ? end(task) : task)) })
}

/** What is still at work when all is over has failed. */
export function endRun(run: WorkflowRun, code?: number): WorkflowRun {
  const isLeft = ({ state }: FlowTask) => isRunningState(state)
  // INIT (2) lacks the running bit (4), so nodes that never began stay as they are. With nothing
  // at work, the same object comes back.
  if (!run.tasks.some(isLeft)) return run
  const state = failureOf(code)
  return { ...run, tasks: run.tasks.map(task => (isLeft(task) ? { ...task, state } : task)) }
}

const failureOf = (code?: number) => (code === UNSAFE_CONTENT_CODE ? FlowTaskState.NSFW : FlowTaskState.ERROR)

/** Lets those nodes begin whose sources have ended. What doesn't run keeps nobody waiting. */
function release(run: WorkflowRun): WorkflowRun {
  // A failed node (3) has ended too, so it holds nobody back. In a chain A to B, both start as
  // INIT and B waits; once A goes from 20 to 18 or 3, B becomes 20.
  const open = new Set(run.tasks.flatMap(({ nodeId, state }) => (isOperableState(state) ? [] : nodeId)))
  const waiting = new Set(run.graph.edges.flatMap(({ source, target }) => (open.has(source) ? target : [])))
  const isReady = ({ nodeId, state }: FlowTask) => state === FlowTaskState.INIT && !waiting.has(nodeId)
  return {
    ...run,
    tasks: run.tasks.map(task => (isReady(task) ? { ...task, state: FlowTaskState.GENERATING } : task)),
  }
}
