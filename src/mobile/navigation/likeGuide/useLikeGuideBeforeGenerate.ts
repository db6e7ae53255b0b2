import { type RefObject, useRef } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { useLikeGuideStore } from './useLikeGuideStore'

/** What a run button lets the guide do: go on with the run that was held. */
export interface HeldRun {
  continueGenerate: () => void
}

interface LikeGuide {
  generateBtnRef: RefObject<HeldRun | null>
  shouldShowLikeGuideBubble: boolean
  /** Called before a run; `true` holds it until the bubble goes. */
  onBeforeGenerate: () => boolean
  onBubbleDismiss: () => void
}

const GUIDED_SOURCES = ['appCard', 'appDetail']

/** Stops somebody who has never liked anything for a moment before a run, with an invitation to like the app. */
export function useLikeGuideBeforeGenerate(appGenerateTotal: number, source: string): LikeGuide {
  const generateBtnRef = useRef<HeldRun>(null)
  const shouldShowLikeGuideBubble = useLikeGuideStore(state => state.shouldShowLikeGuideBubble)

  return {
    generateBtnRef,
    shouldShowLikeGuideBubble,
    onBeforeGenerate: () => {
      const guide = useLikeGuideStore.getState()
      const behavior = useUserBehaviorStore.getState()
      const hasLiked = guide.likeTotal > 0 || behavior.likeTotal > 0
      const hasSeenGuide = guide.hasShowLikeGuideBubble || behavior.likesGuideBubbleIsRead
      if (!GUIDED_SOURCES.includes(source) || appGenerateTotal < 1 || hasLiked || hasSeenGuide) return false
      guide.setState({ shouldShowLikeGuideBubble: true })
      return true
    },
    onBubbleDismiss: () => {
      useLikeGuideStore
        .getState()
        .setState({ shouldShowLikeGuideBubble: false, hasShowLikeGuideBubble: true })
      tracker.action.is_read({ scene: 'like_guide_bubble' })
      generateBtnRef.current?.continueGenerate()
    },
  }
}
