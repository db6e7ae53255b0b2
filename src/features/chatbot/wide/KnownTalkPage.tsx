import { useEffect, useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { loadChat } from '../store/chatHistory'
import { type Chat, useChatStore } from '../store/useChatStore'
import { RoomSkeleton } from './RoomSkeleton'
import { Talk } from './Talk'
import { useDraft } from './useDraft'

/** One of the user's conversations, by its own address. */
export function KnownTalkPage({ conversationId }: { conversationId: Id }) {
  const chat = useChatStore(({ chats }) => chats[conversationId])
  const [isMissing, setIsMissing] = useState(false)

  useEffect(() => {
    let isCurrent = true
    void loadChat(conversationId).then(isThere => isCurrent && setIsMissing(!isThere))
    return () => {
      isCurrent = false
    }
  }, [conversationId])

  if (chat) return <KnownTalk chat={chat} />
  return isMissing ? <ErrorView type={ErrorViewType.MESSAGE_EMPTY} imageSize="large" /> : <RoomSkeleton />
}

const KnownTalk = ({ chat }: { chat: Chat }) => <Talk chat={chat} draft={useDraft(chat.chatbot.id)} />
