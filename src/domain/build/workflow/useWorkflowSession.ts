import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { AppSession } from '#/domain/runs/session/AppSession'
import { useTestSession } from '../useTestSession'
import { findTestRefusal, testWorkflow } from './testWorkflow'
import type { WorkflowDraft } from './workflowDraft'

/** The open workflow, ready to be tried. `paywall` names the place to the plans that its runs may lead to. */
export const useWorkflowSession = (draft: WorkflowDraft, paywall: PaymentLocation): AppSession =>
  useTestSession(draft, {
    findRefusal: state => findTestRefusal(state, paywall),
    test: () => testWorkflow(draft, paywall),
  })
