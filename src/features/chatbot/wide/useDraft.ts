import { useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { keepChatDraft, readChatDraft } from '../conversation/chatDrafts'

export interface Draft {
  text: string
  type: (text: string) => void
}

/** What is being written to a character. Stays through the login, a reload and other pages. */
export function useDraft(characterId: Id): Draft {
  const [text, setText] = useState(() => readChatDraft(characterId))
  return {
    text,
    type: value => {
      setText(value)
      keepChatDraft(characterId, value)
    },
  }
}
