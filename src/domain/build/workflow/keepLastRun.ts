import { createAppShelf } from '../createAppShelf'
import { isRunningState, type WorkflowRun } from './WorkflowRun'
import type { WorkflowDraft } from './workflowDraft'

const lastRuns = createAppShelf<WorkflowRun>('workflows', 'last_runs')

/** The server says once what a node has made: who comes back finds it here, until the next run. */
export function keepLastRun(draft: WorkflowDraft): () => void {
  const { getState, setState } = draft
  const { id } = getState().app
  void lastRuns.dropOld()
  void lastRuns.find(id).then(run => {
    const { run: present, test } = getState()
    if (run && !present && !test?.isRunning) setState({ run })
  })
  return draft.subscribe(({ run }, before) => {
    if (!run || run === before.run) return
    if (run.tasks.some(({ state }) => isRunningState(state))) lastRuns.drop(id)
    else lastRuns.keep(id, run)
  })
}
