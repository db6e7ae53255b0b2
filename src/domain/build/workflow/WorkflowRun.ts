import type { Result } from '#/domain/runs/model/readResult'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import type { TraceId } from '#/foundation/api/records/common'
import type { NodeResult } from '#/foundation/api/records/tasks'

/** What a test run makes of a workflow, node by node. It stays until the next one. */
export interface WorkflowRun {
  task: TraceId
  /** As it was when it ran. */
  graph: FlowGraph
  tasks: FlowTask[]
  /** The node whose result the server takes for that of the app. */
  resultNodeId: string
}

export interface FlowTask {
  nodeId: string
  state: FlowTaskState
  /** The shape of what is to come, or has come. */
  width: number
  height: number
  generation?: Result
  /** Of an AI text, by its outputs. */
  llmGeneration?: NodeResult['llmResp']
}

/** Sets of bits: 1 is a failure, 2 has ended, 4 is under way; 16 comes of a run, 32 of an enhancement. */
export enum FlowTaskState {
  INIT = 2,
  ERROR = 3,
  WAITING = 4,
  COMPLETE = 18,
  NSFW = 19,
  GENERATING = 20,
  OPTIMIZED = 34,
  OPTIMIZING = 36,
}

const has = (flag: number) => (state: FlowTaskState) => (state & flag) !== 0
export const isErrorState = has(1)
export const isRunningState = has(4)
/** It has ended, well or not. */
export const isOperableState = (state: FlowTaskState) => has(2)(state) && state !== FlowTaskState.INIT
