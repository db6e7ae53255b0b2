import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import type { TraceId } from '#/foundation/api/records/common'
import { socketClient } from '#/foundation/realtime/socketClient'
import type { Draft } from '../Draft'
import { notedTests } from '../notedTests'
import { beginRun, endNode, endRun } from './changeRun'
import { isOperableState, type WorkflowRun } from './WorkflowRun'

/** After a good end, the last words of nodes may still be on their way. */
const LATE_MS = 5000

/**
 * Shows how a test run goes on, node by node: each tells its end in a room of its own, once. Answers what is to be called when
 * all is over.
 */
export function followNodes(draft: Draft<FlowGraph>, task: TraceId, graph: FlowGraph) {
  const { id: appId } = draft.getState().app
  const noted = notedTests.find(appId)
  const told = noted?.task === task ? (noted.nodes ?? []) : []
  const begun = told.reduce((run, { code, data }) => endNode(run, data, code), beginRun(task, graph))
  draft.setState({ run: begun })
  const change = (update: (run: WorkflowRun) => WorkflowRun) =>
    draft.setState(({ run }) => (run?.task === task ? { run: update(run) } : {}))

  const rooms = new Map(
    begun.tasks
      .filter(({ state }) => !isOperableState(state))
      .map(({ nodeId }) => {
        const room = socketClient.join(`${task}_${nodeId}`, 'node_app_base', 'node_app_chain')
        const leave = room.listen(({ code, data }) => {
          if (data?.traceId !== task || data.nodeId !== nodeId) return
          leaveRoom(nodeId)
          notedTests.noteNode(appId, { code, data })
          change(run => endNode(run, data, code))
        })
        return [nodeId, leave]
      }),
  )

  function leaveRoom(nodeId: string): void {
    rooms.get(nodeId)?.()
    rooms.delete(nodeId)
    if (!rooms.size) stopWatching()
  }

  const leaveAll = () => {
    for (const nodeId of rooms.keys()) leaveRoom(nodeId)
  }
  // A word that comes after the end still counts, unless nobody is there any more.
  const stopWatching = draft.subscribe(({ isClosed, run }) => {
    if (isClosed || run?.task !== task) leaveAll()
  })

  return (problem?: unknown) => {
    const { code } = (problem ?? {}) as { code?: number }
    const end = () => change(run => endRun(run, code))
    if (problem) end()
    else setTimeout(end, LATE_MS)
  }
}
