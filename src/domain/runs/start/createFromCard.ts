/*
 * Starts a run straight from an app's card with a photo as the only input. The form derived from
 * the app decides the way: without a place for a quick upload, or when the user has an image
 * history, the caller's full form opens and nothing is reported or run here. Otherwise the
 * intention is reported, `guideToPhoto` gets the upload as its next step, and the uploaded photo
 * is filled into the form that goes to `runApp`.
 */
import { tagContext } from '#/analytics/context/loggingContext'
import { searchProps } from '#/analytics/context/searchTrackingContext'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { isShortFilm } from '#/domain/apps/model/appCategory'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Publication } from '#/foundation/api/records/apps'
import { videoResolutionRules } from '#/foundation/config/formConstants'
import type { RunPlace } from './AppRun'
import { followRun } from './RunAnswer'
import { runApp } from './runApp'
import { showWaiting } from './showWaiting'
import { guideToPhoto, uploadPhoto } from './uploadPhoto'

const SHORT_FILM_FACTOR = 4

type Options = {
  place: RunPlace
  /** For apps that ask for more than one photo, and for users who have earlier photos to choose from. */
  openForm: (app: Publication) => void
  /**
   * Called right after `openForm` as well; on the photo path it is handed to both the guide and
   * the upload.
   */
  onEnd: () => void
}

/** Runs an app from its card: the user picks a photo, and that is all. */
export function createFromCard(app: Publication, { place, openForm, onEnd }: Options): void {
  const { appDetailData, completeFormNode } = parseAppDetail(app)
  const formNode = deriveConsumeItems(completeFormNode)
  const { cNetNode } = getQuickUploadCnet(formNode)
  if (!cNetNode || imageHistoryStore.getState().hasHistory) {
    openForm(app)
    onEnd()
    return
  }

  reportIntention(appDetailData, place)
  const runWithPhoto = () =>
    uploadPhoto(
      app.id,
      ({ filename, path }, pressedAt) => {
        // Every `cnet` item gets the same photo, as a copy, so `formNode` itself stays unchanged.
        const filled: FormItem[] = formNode.map(item =>
          item.type === 'cnet' ? { ...item, imgData: filename, path } : item,
        )
        void imageHistoryStore.getState().updateImageHistory()
        const cost = costOf(appDetailData)
        const run = runApp({ app: appDetailData, formNode: filled, place, pressedAt, cost })
        // A refused run has no task, and then no waiting view opens.
        return followRun(run, ({ task }) => task && showWaiting(appDetailData, task))
      },
      onEnd,
    )
  guideToPhoto(appDetailData, runWithPhoto, onEnd)
}

/** Credits of the run; the server knows them better and has the last word. */
function costOf({ resource: { appCategory } }: Publication): number {
  const { isVideoResolutionApp, defaultVideoResolution } = videoResolutionRules
  const { defaultResolutionTest } = commercialStore.getState()
  // The factors multiply: a short film with a default resolution of 2 costs 2 * 4 = 8, an app that
  // is neither costs 1 * 1 = 1.
  const resolution = isVideoResolutionApp(appCategory) ? defaultVideoResolution(defaultResolutionTest) : 1
  return resolution * (isShortFilm(appCategory) ? SHORT_FILM_FACTOR : 1)
}

function reportIntention({ id }: Publication, { origin, isSearch = false }: RunPlace) {
  tracker.action.generate_intention({
    app_id: id,
    ability_name: IMAGE_ABILITY,
    object_type: 'image',
    generate_location: 'create',
    origin: origin || 'none',
    tag_id: tagContext().labelId,
    ...searchProps(isSearch),
  })
}
