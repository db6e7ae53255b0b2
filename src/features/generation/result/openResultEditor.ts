/*
 * Opens the popups in which a result is taken further: a higher resolution, added text, or a video
 * made from the picture. Each opener reports the tap and puts a popup on the stack with what it
 * needs of the result. The text and video editors are also told where the picture stands on the
 * screen, which `findShownResult` reads from the page by way of the topmost visible popup. The
 * video editor has two gates before it: the check of credits, and a guide that is shown once.
 */
import { hasCredits } from '#/account/hasCredits'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { taskContexts } from '#/analytics/context/taskContexts'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { abilityOfTaskType } from '#/domain/runs/model/taskDisplay'
import { currentPress, NO_CREDITS, refusePress } from '#/domain/runs/start/refuseRun'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { ElementId, MarkerClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack, usePopupStackStore } from '#/navigation/popupStack'
import type { LiftParams } from '#/phone-kit/useLiftedPicture'
import { reportNextIntention } from './reportNextIntention'

/** The element around a view of results, by the key of its popup. */
export const taskViewId = (popupKey: unknown) => `${ElementId.resultView}${popupKey}`

export function openResolutions(image: Result): void {
  // Taken from the trace of this result, so the report names where it was started and not where
  // the latest run was.
  const { generatePlace: entry_point, location1, location2 } = taskContexts.of(image.traceId)
  trackRecorder.noteRun({ isRegenerate: 'create' })
  openStack(PopupId.VideoResolutionPopup, { imageInfo: image })
  const ability_name = StudioTool.VideoEnhanceResolution
  tracker.action.video_resolution_click({ ability_name, entry_point, location1, location2 })
}

export function openTextEditor(image: Result): void {
  const user_scene = userSceneName(image) ?? ''
  tracker.action.text_function_click({ user_scene })
  // The tap has been reported by now, even if there is no address and so nothing opens.
  const imageUrl = image.url
  if (!imageUrl) return
  const { picture, card } = findShownResult()
  openStack(PopupId.EditTextPopup, {
    imageUrl,
    imageId: image.id,
    trackParam: { user_scene, source: 'edit_button_click' },
    animParams: {
      src: picture?.getAttribute('src'),
      startPos: picture?.getBoundingClientRect(),
      hiddenControl: card,
    },
  })
}

export function openVideoEditor(image: Result): void {
  const imageUrl = image.url
  if (!imageUrl) return
  tracker.action.video_function_click({
    user_scene: userSceneName(image),
    ability_name: abilityOfTaskType(image.task.type),
    location2: 'task',
    trace_info: getTraceInfo(image.appId),
  })
  const press = currentPress()
  // Premium users pass without credits. For the others the intention is reported here, as the
  // editor does not open, and the retry starts this function afresh, so that credits are checked
  // again.
  if (!useCreditsStore.getState().isPremiumVIP && !hasCredits()) {
    reportNextIntention({
      ability_name: StudioTool.AiVideo,
      object_type: 'video',
      generate_location: 'create',
    })
    refusePress(press, NO_CREDITS.tell, () => openVideoEditor(image))
    return
  }

  // A function and not a ready object, because `findLift` has to measure the page at the moment
  // the editor opens, which may be after the guide has gone.
  const open = () =>
    openStack(PopupId.AiVideoCustomPopup, {
      imageUrl,
      imageId: image.id,
      traceId: image.traceId,
      animParams: findLift(),
    })
  const { genVideoGuideIsRead, genVideoNewIsRead, setGenVideoGuideIsRead, setGenVideoNewIsRead } =
    useUserBehaviorStore.getState()
  if (genVideoGuideIsRead) {
    open()
    return
  }
  openStack(PopupId.AiVideoGuidePopup, {
    // The guide must be off the stack before `open` runs: while it is the topmost visible popup,
    // `findShownResult` would look for the picture in the guide's view and not in that of the
    // results.
    handleButtonClick: () => void popStack(PopupId.AiVideoGuidePopup).then(open),
  })
  // Marked as read on being shown, not on the press of its button, so closing it in another way
  // does not bring it back.
  setGenVideoGuideIsRead(true)
  tracker.action.is_read({ scene: 'gen_video_guide' })
  // Whoever sees the guide has seen the novelty too; the second flag is set and reported just if
  // it was still open.
  if (genVideoNewIsRead) return
  setGenVideoNewIsRead(true)
  tracker.action.is_read({ scene: 'gen_video_new' })
}

/** For a sheet that lifts the shown picture out of the view, and leaves only that. */
export function findLift(): LiftParams {
  // `hiddenControl` holds the direct `header` and `main` children of the view. Without a view both
  // fields stay empty.
  const { picture, view } = findShownResult()
  return {
    startPos: picture?.getBoundingClientRect(),
    hiddenControl: view && [...view.querySelectorAll(':scope > :is(header, main)')],
  }
}

/** Editors grow out of the picture on the screen. */
function findShownResult() {
  // Hidden popups higher up the stack are passed over. If none is visible, the id ends in
  // "undefined", no element is expected to match, and the editors open without a starting
  // position.
  const top = usePopupStackStore.getState().stack.findLast(({ visible }) => visible)
  const view = document.getElementById(taskViewId(top?.key))
  // The view can hold several pages; the first one that is not inert is taken as the page on show.
  const page = view?.querySelector('section:not([inert])')
  return {
    view,
    picture: page?.querySelector(`.${MarkerClass.resultMedia}`),
    card: page?.querySelector(`.${MarkerClass.resultCard}`),
  }
}
