import { useEffect, useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { type ChatLookup, loadChat } from './chatHistory'
import { type Chat, useChatStore } from './useChatStore'

/** A conversation that its address names. Without one, whether it is gone or only did not come. */
export function useLoadedChat(chatId: Id): { chat?: Chat; lookup?: ChatLookup; reload: () => void } {
  const chat = useChatStore(({ chats }) => chats[chatId])
  const [lookup, setLookup] = useState<ChatLookup>()
  const [attempt, setAttempt] = useState(0)

  useEffect(() => {
    let isCurrent = true
    setLookup(undefined)
    void loadChat(chatId).then(answer => isCurrent && setLookup(answer))
    return () => {
      isCurrent = false
    }
  }, [chatId, attempt])

  return { chat, lookup, reload: () => setAttempt(attempt + 1) }
}
