import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { AppSession } from '#/domain/runs/session/AppSession'
import { useTestSession } from '../useTestSession'
import type { FormDraft } from './formDraft'
import { findTestRefusal, testForm } from './testForm'

/** The open form app, ready to be tried. `paywall` names the place to the plans that its runs may lead to. */
export const useFormSession = (draft: FormDraft, paywall: PaymentLocation): AppSession =>
  useTestSession(draft, {
    findRefusal: state => findTestRefusal(state, paywall),
    test: () => testForm(draft, paywall),
  })
