/*
 * Starts a run of the app in `settings.textToImageApp` with nothing but words and a size. Credits
 * are checked first, and a shortage ends in a refusal with an offer to buy some. Otherwise
 * `startRun` gets a request that loads the app's form, fills in the words and sends it. Both ways
 * also get the same `press` and a function to try again.
 */
import { hasCredits } from '#/account/hasCredits'
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { setPurchaseContext } from '#/analytics/purchases/commercialEventCache'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { requestTest } from '#/domain/build/requestTest'
import { findItem } from '#/domain/forms/model/FormItem'
import { parseForm } from '#/domain/forms/model/parseForm'
import { openPurchasePopup } from '#/domain/plans/purchasePopupDispatcher'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import { currentPress, NO_CREDITS, refuseRun } from '#/domain/runs/start/refuseRun'
import { startRun } from '#/domain/runs/start/startRun'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { SizeId } from '#/foundation/api/records/forms'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { settings } from '#/foundation/config/settings'

/**
 * Both the price on the button and the amount checked before a run.
 */
export const PICTURE_COST = 1

/** Has a picture made from words alone. The run belongs to an app of ours: it says nothing about the one that is open. */
export async function startPicture(
  words: string,
  sizeId: SizeId,
  findPicture?: () => Promise<ResultImage | undefined>,
): Promise<RunAnswer> {
  // Read before anything is awaited, so it belongs to the press that led here.
  const press = currentPress()
  // Goes through the whole function again, with a new look at the credits and at the current
  // press.
  const again = () => startPicture(words, sizeId, findPicture)
  if (!hasCredits('generate', PICTURE_COST))
    return refuseRun(press, { ...NO_CREDITS, tell: offerCredits }, again)
  const request = async () => {
    // Loaded with each request, so the version and the form that are sent belong together.
    const { data } = await publicationApi.getUserApplication(settings.textToImageApp, undefined, false)
    const { id: appId, versionId, form } = data.resource
    const prompt = findItem(parseForm(form), 'description')
    // The words go under the id of the first input, or that of the item if it has none: input '7'
    // in item '3' gives '7', no inputs give '3'.
    const description = [{ id: prompt?.inputs[0]?.id ?? prompt?.id ?? '', value: words }]
    const run = { appId, versionId, cnet: [], description, size: { sizeId } }
    return requestTest(() => appBuildApi.testGenerate(run), findPicture)
  }
  return startRun({ request, press, again })
}

/**
 * The context is set before the popup opens, and it names the app that makes the picture, not the
 * open one.
 */
function offerCredits(): void {
  setPurchaseContext(settings.textToImageApp)
  openPurchasePopup(PaymentLocation.generateRemix)
}

/**
 * Unlike the run, this reports the ids of the open app, where the button was pressed.
 */
export function reportPicturePress({ getState }: FormDraft): void {
  const { app } = getState()
  trackGenerateButtonClick({
    app_id: app.id,
    short_id: app.shortId,
    type: 'test_t2i',
    origin: 'remix',
    generate_location: 'create',
    ability_name: 'orvo',
    object_type: 'image',
    button_type: 'normal',
    trace_info: '',
  })
}
