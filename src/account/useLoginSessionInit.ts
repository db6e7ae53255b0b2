import { useEffect } from 'react'
import { taskContexts } from '#/analytics/context/taskContexts'
import { pageChain } from '#/analytics/pages/pageChain'
import { forgetVisitTo } from '#/analytics/visitor/marketingChannel'
import { accountApi } from '#/foundation/api/accountApi'
import type { UserId } from '#/foundation/api/records/common'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { requestCache } from '#/foundation/net/requestCache'
import { hostBridge } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { forgetChanges } from '#/foundation/state/liveRecords'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { onUserChange } from './onUserChange'
import { openLoginWithReason } from './requireLogin'
import { useCreditsStore } from './useCreditsStore'
import { useLoginPopupStore } from './useLoginPopupStore'
import { useUserBehaviorStore } from './useUserBehaviorStore'
import { useUserStore } from './useUserStore'

/** Loads what the signed-in user owns, and forgets it before the next one is shown. */
export function useLoginSessionInit(): void {
  usePushBinding()
  useEffect(() => {
    startSession(useUserStore.getState().getUserId())
    const stopWatching = onUserChange((userId, previousId) => {
      resetUserData(previousId)
      startSession(userId)
    })
    return () => {
      stopWatching()
      resetUserData('')
    }
  }, [])
  useCampaign()
}

function startSession(userId: UserId): void {
  if (!userId) return
  useUserBehaviorStore.getState().initUserBehaviorData()
  useCreditsStore.getState().init()

  const isAskedToBind = sessionStorage.getItem(SESSION_KEYS.NEED_SHOW_LOGIN_BIND_POPUP) !== null
  if (isAskedToBind && useUserStore.getState().getIsTourist()) {
    sessionStorage.removeItem(SESSION_KEYS.NEED_SHOW_LOGIN_BIND_POPUP)
    openLoginWithReason('tourist_subscribe')
  }
}

/** Forgets what belonged to the user who was signed in until now. */
function resetUserData(previousId: UserId): void {
  requestCache.clear()
  forgetChanges()
  useCreditsStore.getState().reset()
  useUserBehaviorStore.getState().reset()
  if (!previousId) return
  taskContexts.forgetAll()
  pageChain.forget()
  forgetVisitTo(previousId)
  // Its apps carry the likes of the user before.
  localStorage.removeItem(STORAGE_KEYS.LAST_CACHED_FEEDS)
  // Events would name them as the next user's.
  localStorage.removeItem(STORAGE_KEYS.SEARCH_KEYWORD)
  localStorage.removeItem(STORAGE_KEYS.SEARCH_METHOD)
  // What a visitor asked for is still to be carried out; what another user asked for is not.
  useLoginPopupStore.getState().takePendingAction()
}

/** Lets the server send push messages to this device in the user's name. Comes with the desktop layout. */
function usePushBinding(): void {
  const userId = useUserStore(state => state.userState.userId)

  useEffect(() => {
    if (!platform.isWideLayout) return
    window.fetchCIdBinding = (clientId, appOrigin) => {
      const data = { clientId, appOrigin, language: currentLocale(), userId: userId ?? '' }
      accountApi.bindPush(data).catch(() => {})
    }
    if (userId) hostBridge.triggerFetchCIdBinding?.()
  }, [userId])
}

/** Keeps the ad campaign that the user came from with their behaviour data. */
function useCampaign(): void {
  const userState = useUserStore(state => state.userState)

  useEffect(() => {
    if (!userState.userId) return
    const referrer = localStorage.getItem(STORAGE_KEYS.REFERRER_DECODE_RESULT) ?? ''
    useUserBehaviorStore.getState().initUserRegisterData(referrer)
  }, [userState])
}
