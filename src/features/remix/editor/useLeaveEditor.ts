import { useEffect, useEffectEvent, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { autoSave } from '#/domain/build/autoSave'
import { type BuildState, isForkModified, useBuildStore } from '#/domain/build/useBuildStore'
import { useWorkListStore } from '#/domain/runs/works/useWorkListStore'
import { publicationApi } from '#/foundation/api/publicationApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { CONSUME_COUNT, FREE_COUNT, GENERATE_SUCCESS_COUNT } from '#/foundation/storage/sessionKeys'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { holdBack, usePopupStackStore } from '#/navigation/popupStack'
import { useDisableBackRule, usePopupBack } from '#/navigation/usePopupBack'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'

type Works = ReturnType<typeof useWorkListStore.getState>

/** What the close button does. Back asks the same question. */
export function useLeaveEditor(): () => void {
  const isPopup = useInPopup() !== false
  const goBack = usePopupBack(PopupId.RemixPopup, '/')
  useDisableBackRule(askToLeave)

  // Entered by its address, as after a reload, the editor is no popup: then it holds the next Back itself.
  const isOnTop = usePopupStackStore(({ stack }) => stack.length === 0)
  const mustAsk = useMustAsk()
  const [refusals, setRefusals] = useState(0)
  const askOnBack = useEffectEvent(() => askToLeave(goBack, () => setRefusals(refusals + 1)))
  useEffect(() => {
    if (!isPopup && isOnTop && mustAsk) return holdBack(() => askOnBack())
  }, [isPopup, isOnTop, mustAsk, refusals])

  return () => {
    tracker.action.back_click({})
    if (isPopup) goBack()
    else askToLeave(goBack, () => {})
  }
}

function askToLeave(leave: () => void, stay: () => void): void {
  if (!hasSomethingToLose(useBuildStore.getState(), useWorkListStore.getState())) {
    leave()
    return
  }
  const { appId } = useBuildStore.getState()
  // Not the one that is fetched when it is needed: without a connection nobody could leave.
  showConfirm({
    title: i18n.get('Remix_Leave_Title'),
    subTitle: i18n.get('Remix_Leave_Desc'),
    cancelText: i18n.get('Remix_Leave_Cancel'),
    okText: i18n.get('Remix_Leave_Still_Leave'),
    onOk() {
      tracker.action.back_pop_stillleave_click({
        app_id: appId,
        is_generating: useBuildStore.getState().isGenerating,
      })
      deleteFork(appId)
      leave()
    },
    onCancel() {
      tracker.action.back_pop_cancel_click({ app_id: appId })
      stay()
    },
  })
}

function useMustAsk(): boolean {
  const works = useWorkListStore()
  return useBuildStore(state => hasSomethingToLose(state, works))
}

/** An untouched copy can be had again at any time, and what is published stays. */
function hasSomethingToLose(state: BuildState, { workListMap: { result, history } }: Works): boolean {
  const { appId, appPageLoaded, isFirstPublish, needTest, isGenerating } = state
  const isTouched = needTest || isForkModified(appId) || isGenerating || result.length + history.length > 0
  return appPageLoaded && isFirstPublish && isTouched
}

function deleteFork(appId: string): void {
  autoSave.discard()
  for (const count of [GENERATE_SUCCESS_COUNT, FREE_COUNT, CONSUME_COUNT]) {
    encryptedSessionStorage.removeItem(count)
  }
  publicationApi.deleteAppById(appId).catch(error => {
    logger.error(LogCategory.APP_BUILD, 'A remix that was given up could not be deleted', error)
  })
}
