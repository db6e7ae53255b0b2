import { create } from 'zustand'

const NOTHING_SHOWN = {
  /** Likes given since the page was loaded. */
  likeTotal: 0,
  /** On the discover tab. */
  hasShowLikeTabRedDot: false,
  hasShowLikeBubble: false,
  /** The bubble that invites to like an app before it is run. */
  hasShowLikeGuideBubble: false,
  shouldShowLikeGuideBubble: false,
}

type LikeGuideState = typeof NOTHING_SHOWN

interface LikeGuideStore extends LikeGuideState {
  setState: (change: Partial<LikeGuideState>) => void
  /** Begins anew for another user. */
  initLikeInfo: () => void
}

export const useLikeGuideStore = create<LikeGuideStore>()(set => ({
  ...NOTHING_SHOWN,
  setState: change => set(change),
  initLikeInfo: () => set(NOTHING_SHOWN),
}))
