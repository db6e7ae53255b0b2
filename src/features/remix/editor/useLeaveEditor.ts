import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react'
import { tracker } from '#/analytics/tracker'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { isTesting } from '#/domain/build/isTesting'
import { publishObstacle } from '#/domain/build/publishObstacle'
import { publicationApi } from '#/foundation/api/publicationApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { holdBack, usePopupStackStore } from '#/navigation/popupStack'
import { useDisableBackRule, usePopupBack } from '#/navigation/usePopupBack'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'

/** What the close button does. Back asks the same question. */
export function useLeaveEditor(draft?: FormDraft): () => void {
  const isPopup = useInPopup() !== false
  const goBack = usePopupBack(PopupId.RemixPopup, '/')
  useDisableBackRule((leave, stay) => askToLeave(draft, leave, stay))

  // Entered by its address, as after a reload, the editor is no popup: then it holds the next Back itself.
  const isOnTop = usePopupStackStore(({ stack }) => stack.length === 0)
  const mustAsk = useSyncExternalStore(draft?.subscribe ?? subscribeToNothing, () =>
    hasSomethingToLose(draft),
  )
  const [refusals, setRefusals] = useState(0)
  const askOnBack = useEffectEvent(() => askToLeave(draft, goBack, () => setRefusals(refusals + 1)))
  useEffect(() => {
    if (!isPopup && isOnTop && mustAsk) return holdBack(() => askOnBack())
  }, [isPopup, isOnTop, mustAsk, refusals])

  return () => {
    tracker.action.back_click({})
    if (isPopup) goBack()
    else askToLeave(draft, goBack, () => {})
  }
}

const subscribeToNothing = () => () => {}

function askToLeave(draft: FormDraft | undefined, leave: () => void, stay: () => void): void {
  if (!draft || !hasSomethingToLose(draft)) {
    leave()
    return
  }
  const app_id = draft.getState().app.id
  // Not the one that is fetched when it is needed: without a connection nobody could leave.
  showConfirm({
    title: i18n.get('Remix_Leave_Title'),
    subTitle: i18n.get('Remix_Leave_Desc'),
    cancelText: i18n.get('Remix_Leave_Cancel'),
    okText: i18n.get('Remix_Leave_Still_Leave'),
    onOk() {
      const is_generating = isTesting(draft.getState())
      tracker.action.back_pop_stillleave_click({ app_id, is_generating })
      deleteFork(draft)
      leave()
    },
    onCancel() {
      tracker.action.back_pop_cancel_click({ app_id })
      stay()
    },
  })
}

/** An untouched copy can be had again at any time, and what is published stays. */
function hasSomethingToLose(draft?: FormDraft): boolean {
  if (!draft) return false
  const state = draft.getState()
  return state.app.isFirstPublish && (publishObstacle(state) !== 'copy' || state.test?.isRunning === true)
}

function deleteFork(draft: FormDraft): void {
  draft.discard()
  publicationApi.deleteAppById(draft.getState().app.id).catch(error => {
    logger.error(LogCategory.APP_BUILD, 'A remix that was given up could not be deleted', error)
  })
}
