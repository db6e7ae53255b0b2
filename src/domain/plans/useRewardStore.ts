import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { Id } from '#/foundation/api/records/common'
import type { RewardLog, RewardRecord } from '#/foundation/api/records/plans'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { currentUser, watchUser } from '#/foundation/state/currentUser'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { isWithdrawal, RewardSourceType } from './RewardSourceType'

interface RewardStore {
  /** Where credits came from and what was taken back, the latest first. */
  history: PagedList<RewardRecord>
  /** The week of check-ins. */
  log: RewardLog
  /** Credits that have arrived since the page was loaded, without those for checking in. */
  newPoint: number
  loadMoreHistory: () => Promise<void>
  refreshHistory: () => Promise<void>
  loadLog: () => Promise<void>
  /** Books a reward that the server tells of by itself. */
  receive: (reward: RewardRecord) => void
  reset: () => void
}

const NOTHING_LOGGED: RewardLog = {
  continuousDays: 0,
  cycleInfos: [],
  remainingDaysToFreeTrailMember: 0,
  totalNumber: 0,
}

/** Messages may come twice. */
const received = new Set<Id>()

export const useRewardStore = create<RewardStore>()((set, get) => {
  const history = pagedList<RewardRecord>({
    read: () => get().history,
    write: list => set({ history: list }),
    request: ({ lastValue }) => userMarketApi.getUserReward(currentUser.id, lastValue),
  })

  /** A list that is still to come brings the reward itself. */
  function insert(reward: RewardRecord): void {
    const { items, hasMore } = get().history
    const isLoaded = items.length > 0 || !hasMore
    if (!isLoaded || items.some(({ id }) => id === reward.id)) return
    set(state => ({ history: { ...state.history, items: [reward, ...state.history.items] } }))
  }

  function book({ type, value, unit }: RewardRecord): void {
    // Some rewards are days of membership.
    if (!unit) useCreditsStore.getState().addFreeCredit(isWithdrawal(type) ? -value : value)
  }

  return {
    history: emptyList(),
    log: NOTHING_LOGGED,
    newPoint: 0,
    loadMoreHistory: history.loadMore,
    refreshHistory: history.refresh,

    loadLog: async () => {
      const isSameUser = watchUser()
      const reply = await userMarketApi.getUserDailySignIn().catch(() => undefined)
      if (reply?.data && isSameUser()) set({ log: reply.data })
    },

    receive: reward => {
      if (received.has(reward.id)) return
      received.add(reward.id)
      const { type, value, invitationInfo } = reward
      if (!get().history.items.some(({ id }) => id === reward.id)) book(reward)
      insert(reward)
      // A page that is on its way may be older than the reward.
      if (get().history.isLoading) void history.loadMore().then(() => insert(reward))

      if (type !== RewardSourceType.signIn && !isWithdrawal(type)) {
        set(state => ({ newPoint: state.newPoint + value }))
      }
      if (type === RewardSourceType.invite && invitationInfo) {
        useCreditsStore.getState().changeInvitationInfo(invitationInfo)
      }
    },

    reset: () => {
      received.clear()
      history.reset()
      set({ log: NOTHING_LOGGED, newPoint: 0 })
    },
  }
})

onUserChange(() => useRewardStore.getState().reset())
