import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { RewardSourceType } from '#/domain/plans/RewardSourceType'
import { useCheckInStore } from '#/domain/plans/useCheckInStore'
import { useRewardStore } from '#/domain/plans/useRewardStore'
import type { UserId } from '#/foundation/api/records/common'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { socketClient } from '#/foundation/realtime/socketClient'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { Toast } from '#/foundation/util/Toast'
import { onceScreenIsFree } from '#/navigation/onceScreenIsFree'
import { isPopupOpen, openStack } from '#/navigation/popupStack'
import { readTodaysCredits } from './readTodaysCredits'

const START_DELAY_MS = 1000
/** A page that stays open over midnight gets the new day's credits, too. */
const ASK_AGAIN_MS = 30 * 60_000
/** The balance doesn't wait longer than this for the popup that announces today's credits. */
const PATIENCE_MS = 1500

const settle = () => useCheckInStore.setState({ isSettled: true })

/**
 * Checks a user in, at the start and whenever they come back, and books the rewards that arrive meanwhile. The server
 * alone knows what day it is and whether this one has been rewarded. Returns the undo.
 */
export function followRewards(userId: UserId): () => void {
  const { receive, loadLog } = useRewardStore.getState()
  let isOver = false
  let isAsking = false
  let wasLost = false
  let hasComplained = false
  let patience: ReturnType<typeof setTimeout> | undefined
  let withdrawPopup = () => {}

  async function checkIn(): Promise<void> {
    if (isAsking) return
    isAsking = true
    const reply = await userMarketApi.postSignInHandle().catch(() => undefined)
    isAsking = false
    if (isOver) return
    // The page may have been left before anybody was free to look.
    const isUnannounced = sessionStorage.getItem(SESSION_KEYS.UNANNOUNCED_CHECK_IN) === userId
    if (reply?.code === 0 && (reply.data?.first || isUnannounced)) return announce()
    settle()
    // The credits may have come with an answer that was lost on its way.
    if (reply && wasLost) void refreshCredits()
    wasLost = !reply
    // It is tried again without being asked for: saying so once is enough.
    if (!reply || reply.code === 0 || hasComplained) return
    hasComplained = true
    Toast.error(i18n.get('Checkin_Failed_Toast'))
  }

  async function refreshCredits(): Promise<void> {
    await useCreditsStore.getState().fetchProperty()
    await loadLog()
  }

  async function announce(): Promise<void> {
    sessionStorage.setItem(SESSION_KEYS.UNANNOUNCED_CHECK_IN, userId)
    patience = setTimeout(settle, PATIENCE_MS)
    await loadLog()
    if (isOver) return
    useCheckInStore.setState({ unannounced: readTodaysCredits() })
    await useCreditsStore.getState().fetchProperty()
    if (isOver) return
    withdrawPopup()
    withdrawPopup = onceScreenIsFree(() => {
      clearTimeout(patience)
      sessionStorage.removeItem(SESSION_KEYS.UNANNOUNCED_CHECK_IN)
      if (!isPopupOpen(PopupId.CheckInPopup)) openStack(PopupId.CheckInPopup)
    })
  }

  function comeBack(): void {
    if (document.visibilityState !== 'visible') return
    void checkIn()
    useUserOriginStore.getState().checkAreNotificationsEnabled()
  }

  const leaveRoom = socketClient.join(userId, 'market_base', 'market_assets_reward').listen(({ data }) => {
    receive(data)
    // Also from another device.
    if (data.type === RewardSourceType.signIn) void loadLog()
  })
  const start = setTimeout(async () => {
    await loadLog()
    if (!isOver) void checkIn()
  }, START_DELAY_MS)
  const clock = setInterval(comeBack, ASK_AGAIN_MS)
  document.addEventListener('visibilitychange', comeBack)
  return () => {
    isOver = true
    clearTimeout(start)
    clearInterval(clock)
    clearTimeout(patience)
    withdrawPopup()
    document.removeEventListener('visibilitychange', comeBack)
    leaveRoom()
    useCheckInStore.setState({ isSettled: false, unannounced: 0, collected: 0 })
  }
}
