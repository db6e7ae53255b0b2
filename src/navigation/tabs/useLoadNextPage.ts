import type { LoginReason } from '#/account/LoginReason'
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'

const PAGES_BETWEEN_PROMPTS = 3

interface FeedPaging {
  isLoading: boolean
  /** Pages loaded so far. */
  pageNum: number
  hasMore: boolean
  fetchNextPage: () => void
  loginReason: LoginReason
}

/** The next page of a feed; with every third one visitors are asked to sign in while it loads. */
export function useLoadNextPage(paging: FeedPaging): () => void {
  return () => {
    const { isLoading, pageNum, hasMore, fetchNextPage, loginReason } = paging
    if (isLoading || !hasMore) return
    const isPromptDue = (pageNum + 1) % PAGES_BETWEEN_PROMPTS === 0
    if (isPromptDue && !useUserStore.getState().getIsLogin()) openLoginWithReason(loginReason)
    fetchNextPage()
  }
}
