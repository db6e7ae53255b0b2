import { type RefObject, useEffect, useRef, useState } from 'react'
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

function endGuide(): void {
  useLikeGuideStore.getState().setState({ shouldShowLikeGuideBubble: false, hasShowLikeGuideBubble: true })
  tracker.action.is_read({ scene: 'like_guide_bubble' })
}

/** Stops somebody who has never liked anything for a moment before a run, with an invitation to like the app. */
export function useLikeGuideBeforeGenerate(appGenerateTotal: number, source: string): LikeGuide {
  const generateBtnRef = useRef<HeldRun>(null)
  const isGuideOpen = useLikeGuideStore(state => state.shouldShowLikeGuideBubble)
  // Several screens with a run button may lie on each other: only the one that was pressed goes on.
  const [isHolding, setIsHolding] = useState(false)

  // Also when the screen is left with its run still held: the next one must not find the guide open.
  useEffect(() => (isHolding ? endGuide : undefined), [isHolding])

  return {
    generateBtnRef,
    shouldShowLikeGuideBubble: isHolding && isGuideOpen,
    onBeforeGenerate: () => {
      const guide = useLikeGuideStore.getState()
      const behavior = useUserBehaviorStore.getState()
      const hasLiked = guide.likeTotal > 0 || behavior.likeTotal > 0
      const hasSeenGuide = guide.hasShowLikeGuideBubble || behavior.likesGuideBubbleIsRead
      if (!GUIDED_SOURCES.includes(source) || appGenerateTotal < 1 || hasLiked || hasSeenGuide) return false
      guide.setState({ shouldShowLikeGuideBubble: true })
      setIsHolding(true)
      return true
    },
    onBubbleDismiss: () => {
      setIsHolding(false)
      generateBtnRef.current?.continueGenerate()
    },
  }
}
