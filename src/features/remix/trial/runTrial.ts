import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { testForm } from '#/domain/build/form/testForm'

/** Runs the remix as it is filled in. */
export const runTrial = (draft: FormDraft) => testForm(draft, PaymentLocation.generateRemix)
