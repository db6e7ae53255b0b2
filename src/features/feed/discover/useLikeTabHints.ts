/*
 * Decides whether the like tab carries a dot and a bubble after a first like, and records when
 * each has done its work. One store gives the earlier like total with the read flags, the other
 * the present total with the shown flags. Both hints are worked out afresh on each render, while
 * the effects and the two functions below write the flags to both stores.
 */
import { useEffect } from 'react'
import { useShallow } from 'zustand/react/shallow'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { useLikeGuideStore } from '#/domain/apps/likeGuide/useLikeGuideStore'
import { PageGroup } from '#/foundation/pageKeys'
import { usePopupStackStore } from '#/navigation/popupStack'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'

const BUBBLE_MS = 5000

/** After the first like of their life, people are shown where it went: by a bubble for a moment, by a dot until they look. */
export function useLikeTabHints(isLikeOpen: boolean): { hasDot: boolean; hasBubble: boolean } {
  const isUncovered = usePopupStackStore(({ stack }) => stack.length === 0)
  const isDiscoverOpen = usePageTreeStore(({ groups }) => {
    const { children, activeIndex } = groups[PageGroup.Home]
    return children[activeIndex] === PageGroup.Discover
  })
  const now = useLikeGuideStore()
  const before = useUserBehaviorStore(
    useShallow(({ isRequested, likeTotal, likeTabbarPointIsRead, likeButtonBubbleIsRead }) => {
      return { isRequested, likeTotal, likeTabbarPointIsRead, likeButtonBubbleIsRead }
    }),
  )

  // An earlier total of 0 and a present one of 1 make a first like of this moment; at 2 the case
  // is over.
  const isFirstNow = before.likeTotal === 0 && now.likeTotal === 1
  // Here the earlier total already was 1, so the read flags decide instead of the shown flags.
  const wasFirst = before.likeTotal === 1
  const isDue = before.isRequested && isDiscoverOpen && isUncovered && !isLikeOpen
  const hasDot =
    isDue && ((isFirstNow && !now.hasShowLikeTabRedDot) || (wasFirst && !before.likeTabbarPointIsRead))
  const hasBubble =
    isDue && ((isFirstNow && !now.hasShowLikeBubble) || (wasFirst && !before.likeButtonBubbleIsRead))

  useEffect(() => {
    if (!hasBubble) return
    tracker.action.is_read({ scene: 'like_botton_bubble' })
    const timer = setTimeout(forgetBubble, BUBBLE_MS)
    document.addEventListener('pointerdown', forgetBubble, { once: true })
    // Runs as soon as the bubble goes, so neither timer nor listener outlives it.
    return () => {
      clearTimeout(timer)
      document.removeEventListener('pointerdown', forgetBubble)
    }
  }, [hasBubble])

  const hasHint = isFirstNow || wasFirst
  useEffect(() => {
    if (isLikeOpen && hasHint) forgetDot()
  }, [isLikeOpen, hasHint])

  return { hasDot, hasBubble }
}

function forgetBubble(): void {
  useLikeGuideStore.getState().setState({ hasShowLikeBubble: true })
  useUserBehaviorStore.getState().setLikeButtonBubbleIsRead(true)
}

/** Whoever has seen the list needs neither hint any more. */
function forgetDot(): void {
  // Asked before the setter below is called, so the report still sees the old flag.
  if (!useUserBehaviorStore.getState().likeTabbarPointIsRead)
    tracker.action.is_read({ scene: 'like_tabbar_point' })
  useLikeGuideStore.getState().setState({ hasShowLikeTabRedDot: true })
  useUserBehaviorStore.getState().setLikeTabbarPointIsRead(true)
  forgetBubble()
}
