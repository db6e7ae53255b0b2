/*
 * Starts a test run of a workflow draft and decides beforehand whether it may start.
 * `testWorkflow` hands `testDraft` a check and a way to get the parameters, and the check is
 * `findTestRefusal`, which can also be asked without starting anything. Both treat a lone picture
 * or film as the final node, so they judge the same graph. A refusal tells the user nothing by
 * itself: its `tell` shows the toast or opens the plans when somebody calls it.
 */
import { hasCredits } from '#/account/hasCredits'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { formToNodeParam } from '#/domain/apps/model/nodeParams'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { groupByType } from '#/domain/forms/model/formGroups'
import { hasProhibitedWord } from '#/domain/forms/model/prohibitedWords'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { NO_CREDITS, type Refusal } from '#/domain/runs/start/refuseRun'
import { changeNodeMarkFinal, listMakers } from '#/domain/workflows/model/changeGraph'
import type { FlowGraph, FlowNode } from '#/domain/workflows/model/FlowNode'
import { OutputNodeType } from '#/domain/workflows/model/nodeTypes'
import { indexFlowNodes } from '#/domain/workflows/model/reach'
import { getPossibleOutputs, validateFlowGraph } from '#/domain/workflows/model/validateFlowGraph'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { testDraft } from '../testDraft'
import type { WorkflowDraft, WorkflowDraftState } from './workflowDraft'

const MIN_CLIPS = 2

/** Runs the open workflow as it is filled in. `paywall` names the place to the plans that a test may lead to. */
export function testWorkflow(draft: WorkflowDraft, paywall: PaymentLocation): Promise<RunAnswer> {
  // The mark is put into the draft before the test begins, so the run has a final node to take its
  // result from.
  draft.change(markOnlyResult, 'step')
  return testDraft(draft, {
    check: state => findTestRefusal(state, paywall),
    paramsOf: async ({ runForm }) => formToNodeParam(toGenerateParams(groupByType(runForm))),
  })
}

/** Where there is only one picture or film, it is the app's result. */
function markOnlyResult(graph: FlowGraph): FlowGraph {
  const [only, ...others] = listMakers(graph)
  // One maker and no final node: it gets the mark. With two makers the choice is the user's, the
  // graph stays as it is and the check can ask for a final node.
  const isClear = only && !others.length && !indexFlowNodes(graph.nodes).finalNode
  return isClear ? changeNodeMarkFinal(graph, only.id, true) : graph
}

/** What keeps the open workflow from running as it is filled in now: first the app, then what it costs. */
export function findTestRefusal(state: WorkflowDraftState, paywall: PaymentLocation): Refusal | undefined {
  const { app, runForm, coming } = state
  // Marks a graph for this check only and leaves the draft alone. A caller may ask before
  // `testWorkflow` has stored the mark.
  const graph = markOnlyResult(state.content)
  const refuse = (reason: Refusal['reason'], text: TextKey, missing?: string[]): Refusal => ({
    reason,
    missing,
    tell: () => Toast.info(i18n.get(text)),
  })
  // The first problem found is the one that is told, so the order of these checks decides what the
  // user hears about a workflow with several.
  const problem = findContentProblem(graph, runForm)
  if (problem) return refuse('subject', problem)
  if (Object.keys(coming).length || runForm.some(item => item.type === 'cnet' && item.isUploading))
    return refuse('upload', 'Build_BuildPage_IsUpload_Toast')
  // The missing ids go along with the refusal, so the caller can tell which inputs are meant.
  const missing = findMissingIds(runForm, true)
  if (missing.length) return refuse('form', 'Workflow_Toast_InputRequired', missing)
  const gap = validateFlowGraph(graph)
  if (gap) return refuse('subject', gap)
  // Credits come last, so nobody is led to the plans for a workflow that could not run anyway.
  if (hasCredits('generate', app.cost)) return undefined
  return {
    ...NO_CREDITS,
    tell() {
      // The purchase context is set before the popup opens, so that it is there for whatever
      // happens in it.
      setPurchaseContext(app.id)
      openPurchasePopup(paywall)
    },
  }
}

function findContentProblem(graph: FlowGraph, runForm: FormItem[]): TextKey | undefined {
  const answers = runForm.flatMap(item =>
    item.type === 'description' ? item.inputs.map(({ userValue }) => userValue) : [],
  )
  if (answers.some(hasProhibitedWord)) return 'Build_BuildPage_Prohbitwords_Toast'
  // Nodes outside the possible outputs are not looked at, so an unused one may have an empty
  // prompt. The set compares by identity: it has to hold the graph's own node objects.
  const running = new Set(getPossibleOutputs(graph))
  for (const node of graph.nodes) {
    const problem = running.has(node) ? findNodeProblem(node, graph) : undefined
    if (problem) return problem
  }
}

function findNodeProblem(node: FlowNode, { edges }: FlowGraph): TextKey | undefined {
  if (node.type === OutputNodeType.LongVideo) {
    // Counts the lines that end here. With one line the toast comes, with two the node may run.
    const clips = edges.filter(({ target }) => target === node.id)
    return clips.length < MIN_CLIPS ? 'Workflow_Stitcher_Toast' : undefined
  }
  const text = promptOf(node)
  // Spaces alone count as empty. A text node with no prompt at all gets past this line, as do
  // pictures and films with an empty one.
  if (node.type === OutputNodeType.Text && text?.trim() === '') return 'Workflow_Toast_LLMEmpty'
  return text && hasProhibitedWord(text) ? 'Build_BuildPage_Prohbitwords_Toast' : undefined
}

function promptOf(node: FlowNode): string | undefined {
  switch (node.type) {
    case OutputNodeType.Image:
      return node.data.form.find(item => item.type === 'description')?.text
    case OutputNodeType.Text:
      return node.data.llmInfo.prompt?.text
    case OutputNodeType.Video:
      return node.data.videoInfo.prompt?.text
    // Other kinds of node have no prompt to look at and so cause no problem here.
    default:
      return undefined
  }
}
