import { hasCredits } from '#/account/hasCredits'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import type { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { groupByType } from '#/domain/forms/model/formGroups'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { RUN_CHECKS } from '#/domain/runs/start/findRefusal'
import { uploadWordArt, wordArtRatio } from '#/domain/runs/start/postGenerate'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { NO_CREDITS, type Refusal } from '#/domain/runs/start/refuseRun'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { testDraft } from '../testDraft'
import { cutMotionClip } from './cutMotionClip'
import { drawFixedWord } from './drawFixedWord'
import type { FormDraft, FormDraftState } from './formDraft'

/** Runs the open form app as it is filled in. `paywall` names the place to the plans that a test may lead to. */
export const testForm = (draft: FormDraft, paywall: PaymentLocation): Promise<RunAnswer> =>
  testDraft(draft, {
    check: state => findTestRefusal(state, paywall),
    async paramsOf({ app }) {
      await cutMotionClip(draft)
      await drawFixedWord(draft)
      const { content, runForm } = draft.getState()
      const items = syncReferencedImages(runForm)
      const wordArtImage = await uploadWordArt(items, app.id, wordArtRatio(items, content))
      return toGenerateParams(groupByType(items), { wordArtImage, needReport: true })
    },
  })

/** What keeps the open form app from running as it is filled in now: first the form, then what it costs. */
export const findTestRefusal = (state: FormDraftState, paywall: PaymentLocation): Refusal | undefined =>
  findProblem(state) ?? findCost(state, paywall)

function findProblem({ content, runForm, coming }: FormDraftState): Refusal | undefined {
  const tell = (text: TextKey) => () => Toast.info(i18n.get(text))
  if (Object.keys(coming).length) return { reason: 'upload', tell: tell('Build_BuildPage_IsUpload_Toast') }
  // Its creator has written a prompt, perhaps, but nothing in it is anybody's to change.
  if (!runForm.length) return { reason: 'form', tell: tell('Build_BuildPage_BeforePublish1_Tooltip') }
  const items = syncReferencedImages(runForm)
  const problem = validateGenerateForm(true, items, RUN_CHECKS, content)
  return problem && { reason: 'form', missing: findMissingIds(items), tell: tell(problem.text) }
}

function findCost({ app }: FormDraftState, paywall: PaymentLocation): Refusal | undefined {
  if (hasCredits('generate', app.cost)) return undefined
  return {
    ...NO_CREDITS,
    tell() {
      setPurchaseContext(app.id)
      openPurchasePopup(paywall)
    },
  }
}
