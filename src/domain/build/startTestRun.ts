/*
 * Starts a generation of the app open in the build store and hands it over to be followed.
 * `startTestRun` refuses while a run is on or `findRefusal` objects; otherwise it marks the store
 * as generating and lets `send` save the app, build the parameters and make the request. An answer
 * with a task goes on to `followTestRun`, one without a task takes the mark back. The user and the
 * open app can change during the awaits, so both are compared with those of the start before the
 * run is requested.
 */
import { hasCredits } from '#/account/hasCredits'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { resolveGenerateSize } from '#/domain/apps/model/resultSize'
import { findMissingIds } from '#/domain/forms/model/findMissingIds'
import { groupByType } from '#/domain/forms/model/formGroups'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import { RUN_CHECKS } from '#/domain/runs/start/findRefusal'
import { uploadWordArt } from '#/domain/runs/start/postGenerate'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import {
  currentPress,
  NO_CREDITS,
  type Refusal,
  type RunPress,
  refuseRun,
} from '#/domain/runs/start/refuseRun'
import { startRun } from '#/domain/runs/start/startRun'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import type { ApplicationId } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { autoSave } from './autoSave'
import { findTestWorks, followTestRun } from './followTestRun'
import { requestTest } from './requestTest'
import { AutoSaveRequestStatus, type BuildState, useBuildStore } from './useBuildStore'

const { getState, setState } = useBuildStore

/**
 * Runs the open app for its creator: saved, with what stands in its run form then. The store says how it goes on
 * (`isGenerating`), and the results join its works.
 */
export async function startTestRun(): Promise<RunAnswer> {
  const press = currentPress()
  const { appId, isGenerating, buildData, consumeData, imageSizes } = getState()
  // Nothing is awaited between this check and the `setState` below, so a second tap finds the flag
  // already set.
  if (isGenerating) {
    Toast.info(i18n.get('Business_GenerateLoading_Text'))
    return { refused: { reason: 'running' } }
  }
  // Starts over from the top, so it reads the form as it is by then, and runs every check again.
  // If another app is open by that time, it is refused instead of running the wrong one.
  const again = async (): Promise<RunAnswer> =>
    getState().appId === appId ? startTestRun() : { refused: { reason: 'subject' } }
  const refusal = findRefusal(getState())
  if (refusal) return refuseRun(press, refusal, again)

  const { aspectRatio } = resolveGenerateSize(buildData, consumeData, { imageSize: { common: imageSizes } })
  setState({ isGenerating: true, generateStart: Date.now(), aspectRatio })
  const answer = await send(appId, press, again)
  // With a task the flag stays set here, as the run is still going on. If another app has been
  // opened meanwhile, the flag in the store is that app's and must be left alone.
  if (!answer.task && getState().appId === appId) setState({ isGenerating: false })
  return answer
}

/** First the form, then what it costs. */
function findRefusal({ appId, cost, buildData, consumeData }: BuildState): Refusal | undefined {
  const items = syncReferencedImages(consumeData)
  const problem = validateGenerateForm(true, items, RUN_CHECKS, buildData)
  if (problem) {
    return { reason: 'form', missing: findMissingIds(items), tell: () => Toast.info(i18n.get(problem.text)) }
  }
  // Reached when the form has no problem, so nobody is asked to buy credits for a form that could
  // not run anyway.
  if (hasCredits('generate', cost)) return
  return {
    ...NO_CREDITS,
    tell: () => {
      setPurchaseContext(appId)
      openPurchasePopup(PaymentLocation.generateRemix)
    },
  }
}

async function send(
  appId: ApplicationId,
  press: RunPress,
  again: () => Promise<RunAnswer>,
): Promise<RunAnswer> {
  const isSameUser = watchUser()
  // Edits made while a save is under way are not part of it. If `edits` is 6 and `savedEdits` 5
  // after a flush, it saves once more; the loop ends when both are equal or a save fails.
  do {
    if (!(await autoSave.flush())) {
      tellUnsaved()
      return { refused: { reason: 'unsaved' } }
    }
  } while (getState().edits !== getState().savedEdits)
  if (!isSameUser()) return { refused: { reason: 'user' } }
  if (getState().appId !== appId) return { refused: { reason: 'subject' } }

  // Read again, as what `startTestRun` has read is older than the saves. Nothing is awaited since
  // the loop compared the edits, so this form is the one that was found saved.
  const { versionId, buildData, consumeData, edits, generateStart: start } = getState()
  const items = syncReferencedImages(consumeData)
  const answer = await startRun({
    request: async () => {
      const wordArtImage = await uploadWordArt(items, appId)
      const params = toGenerateParams(groupByType(items), { wordArtImage, needReport: true })
      // The arguments are evaluated first, so `watchForWork` collects the known works before the
      // request goes out. Otherwise the new work could be taken for an old one.
      return requestTest(
        () => appBuildApi.testGenerate({ ...params, appId, versionId }),
        watchForWork(appId),
        () => getState().appId === appId,
      )
    },
    press,
    again,
  })
  // Not awaited: the caller gets its answer as soon as there is a task, not when the results are
  // there.
  if (answer.task) void followTestRun({ task: answer.task, appId, versionId, buildData, edits, start })
  return answer
}

/** Finds what the next test of the app makes; nothing while its earlier works aren't known. */
function watchForWork(appId: ApplicationId) {
  const { history, result } = useWorkListStore.getState().workListMap
  // An empty history with more to come has not been loaded, and an old work would then pass for
  // the new one. With nothing more to come, empty means that there are none.
  if (!history.length && getState().genHistoryData.hasMore) return undefined
  const known = new Set([...history, ...result].map(({ traceId }) => traceId))
  return async () => (await findTestWorks(appId, ({ traceId }) => !known.has(traceId))).at(0)
}

function tellUnsaved() {
  const { REQUEST_ERROR, NETWORK_OFFLINE } = AutoSaveRequestStatus
  const reasons: Partial<Record<AutoSaveRequestStatus, TextKey>> = {
    [REQUEST_ERROR]: 'Common_Save_Failed_Toast',
    [NETWORK_OFFLINE]: 'Remix_Save_Offline',
  }
  // Stages without a reason of their own get the general autosave text.
  Toast.error(i18n.get(reasons[getState().autoSaveStage] ?? 'Build_BuildPage_Autosave_Toast'))
}
