import { useEffect, useState } from 'react'
import type { ChatbotGuide } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { DateTime } from '#/foundation/util/DateTime'
import { useShowChatbot } from '../useShowChatbot'
import { GUIDES_A_DAY, useChatGuideStore } from './useChatGuideStore'

const LOOKED_AT_MS = 10_000
const SAVED_MS = 2000

/** A first talk with somebody, or back to a talk that has begun. */
type ChatGuideKind = 'guide' | 'recall'

interface ShownResult {
  /** The result that is on the screen. */
  id: Id
  isSaved: boolean
  /** Who could be talked to about it, as the server says. */
  conversation?: Partial<ChatbotGuide>
}

/** Whether somebody may be invited to a talk today, and to which. */
function useGuideKind({ personaId, chatbotId, conversationId = '' }: Partial<ChatbotGuide>) {
  const isShown = useShowChatbot()
  const { guidePopupInfo, guidedPersonaMap, visitedConversationMap } = useChatGuideStore()
  const today = DateTime.getDataString()
  const isEnough = guidePopupInfo?.date === today && guidePopupInfo.count >= GUIDES_A_DAY
  if (!isShown || !personaId || isEnough || guidedPersonaMap[personaId] === today) return undefined
  if (!chatbotId) return 'guide'
  return visitedConversationMap[conversationId] === today ? undefined : 'recall'
}

/**
 * The invitation to a character that belongs beside a result now: after some time with the same result, soon after it
 * was saved, or at once where a talk has begun.
 */
export function useChatGuide({ id, isSaved, conversation = {} }: ShownResult): ChatGuideKind | undefined {
  const kind = useGuideKind(conversation)
  const isRecall = conversation.isRecall === true
  const [isDue, setIsDue] = useState(false)

  useEffect(() => {
    setIsDue(isRecall)
    const timer = setTimeout(() => setIsDue(true), LOOKED_AT_MS)
    return () => clearTimeout(timer)
  }, [id, kind, isRecall])

  useEffect(() => {
    if (!isSaved) return
    const timer = setTimeout(() => setIsDue(true), SAVED_MS)
    return () => clearTimeout(timer)
  }, [id, kind, isSaved])

  return isDue ? kind : undefined
}
