/*
 * Tells the general draft how to deal with a workflow: how its graph is read and written, which
 * form it asks for, and when it has to be tested again. A graph goes through the same three steps
 * after reading and after a change: controls are marked, the graph is settled, and the nodes are
 * placed. A result that has moved to another node of the last run links testing and saving,
 * because it spares the test and is written along with the graph.
 */
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FlowGraph } from '#/domain/workflows/model/FlowNode'
import { guessRunSeconds } from '#/domain/workflows/model/guessRunSeconds'
import { inputFormItems } from '#/domain/workflows/model/inputFormItems'
import { markNodeControls } from '#/domain/workflows/model/markNodeControls'
import { placeNodes } from '#/domain/workflows/model/placeNodes'
import { indexFlowNodes } from '#/domain/workflows/model/reach'
import { parseSavedGraph } from '#/domain/workflows/model/savedGraph'
import { settle } from '#/domain/workflows/model/settle'
import { toEditorGraph } from '#/domain/workflows/model/toEditorGraph'
import { toSavedGraph } from '#/domain/workflows/model/toSavedGraph'
import { LogCategory, logger } from '#/foundation/log/logger'
import { createDraftContext } from '../createDraftContext'
import type { Draft, DraftKind, DraftState } from '../Draft'
import { loadFormCatalogue, useFormCatalogue } from '../form/useFormCatalogue'
import { UnreadableApp } from '../UnreadableApp'
import { shapeOf } from './changeRun'
import { followNodes } from './followNodes'
import { findMovedResult, isTestedAlike, noteMovedResult } from './moveResult'

/** The open app of a workflow builder: its content is the graph. */
export type WorkflowDraft = Draft<FlowGraph>
export type WorkflowDraftState = DraftState<FlowGraph>

/** What pictures can take from others is a small part of a workflow. */
function goOnWithout(error: unknown) {
  // Logs the failure and goes on with what the catalogue holds at the moment, so a workflow still
  // opens when the controls cannot be loaded.
  logger.error(LogCategory.APP_BUILD_FLOW, 'The kinds of control could not be loaded', error)
  return useFormCatalogue.getState()
}

export const workflowKind: DraftKind<FlowGraph> = {
  type: 'node',
  async read(app) {
    // Loaded first, because both the conversion to an editor graph and the marking below need the
    // kinds of control.
    const { controlNets } = await loadFormCatalogue().catch(goOnWithout)
    // Some have it where other apps have their form.
    const saved = parseSavedGraph(app.node || app.form)
    // Throws where an empty graph would be the easy way out: that one could then be saved over the
    // stored workflow.
    if (!saved) throw new UnreadableApp('The stored workflow cannot be read')
    const graph = toEditorGraph(saved, { ...app, cnets: controlNets })
    return placeNodes(settle(markNodeControls(graph, controlNets)))
  },
  write: ({ content, run }) => ({
    node: JSON.stringify(toSavedGraph(content)),
    nodeInfo: findMovedResult(content, run) ?? { sourceImageId: '', targetImageId: '' },
  }),
  // Derived from the nodes that are there now, so the question of a deleted input goes with it.
  toRunForm: ({ nodes }) => deriveConsumeItems(inputFormItems(nodes.map(({ data }) => data))),
  guessSeconds: guessRunSeconds,
  // The shape follows the final node, and `shapeOf` has to cope with a graph that has none.
  resultShape: ({ content }) => shapeOf(indexFlowNodes(content.nodes).finalNode),
  // No test is needed if the graph is alike to the tested one, or if its final node already has a
  // result from the run. Deleting the final node asks for a test, and marking another one whose
  // picture is there takes that back.
  needsTest: (earlier, present, run) =>
    !isTestedAlike(earlier, present) && findMovedResult(present, run) === undefined,
  // An undone step may bring a node back to where another one stands by now.
  settle: graph => placeNodes(settle(markNodeControls(graph, useFormCatalogue.getState().controlNets))),
  noteSaved: noteMovedResult,
  followTest: followNodes,
}

export const { DraftContext: WorkflowDraftContext, useDraft: useWorkflowDraft } =
  createDraftContext<FlowGraph>()
