/*
 * Shows a conversation once it is loaded and the user may see chatbots, and until then a skeleton,
 * a retry view or an empty view. ChatPage makes that choice and reports the visit; Conversation
 * then holds the draft text and joins the backdrop, the list and the field. Typing goes to both
 * the state and the stored draft, and sending goes to the store, from where the new message comes
 * back through the chat. The list is steered by a handle, so that focusing the field brings the
 * newest message into view.
 */
import { useEffect, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { useShowChatbot } from '#/domain/chats/useShowChatbot'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { isReplyAwaited } from '../model/ChatMessage'
import { PhotoEntry } from '../photos/PhotoEntry'
import { chatVisits } from '../store/chatVisits'
import { sayToCharacter } from '../store/talk'
import type { Chat } from '../store/useChatStore'
import { useLoadedChat } from '../store/useLoadedChat'
import { Backdrop } from './Backdrop'
import styles from './ChatPage.module.css'
import { keepChatDraft, readChatDraft } from './chatDrafts'
import { fitVisiblePart } from './fitVisiblePart'
import { MessageField } from './MessageField'
import { QuotaHelp } from './QuotaHelp'
import { TalkList, type TalkListHandle } from './TalkList'
import { useOpenRoom } from './useOpenRoom'

/** They leave room for more of the character. */
const FEW_MESSAGES = 3

export interface ChatPageProps {
  conversationId: Id
  /** The character's picture as it was shown where the chat was opened. */
  preview?: string
}

/** A conversation with a character. */
export function ChatPage({ conversationId, preview }: ChatPageProps) {
  const isAllowed = useShowChatbot()
  const { chat, lookup, reload } = useLoadedChat(conversationId)
  const goBack = usePopupBack(PopupId.ChatbotDetailPopup, '/chat-message')
  // Stands before the early return, so a visit is reported also when the chat is still loading,
  // gone or not allowed.
  useVisitReport(conversationId)

  // A chat that is there wins over the lookup's state. Without permission neither the chat nor the
  // retry view appears, whatever the lookup says.
  if (chat && isAllowed) return <Conversation chat={chat} preview={preview} onBack={goBack} />
  return (
    <div className={styles.page}>
      <Header onBack={goBack} />
      {lookup === 'failed' && isAllowed ? (
        <LoadFailure onRetry={reload} />
      ) : lookup === 'gone' || !isAllowed ? (
        <ErrorView type={ErrorViewType.MESSAGE_EMPTY} imageSize="large" emptyClassName={styles.state} />
      ) : (
        <SkeletonBox className={styles.waiting}>
          <Skeleton shape="picture" width="70%" height={66} />
          <Skeleton shape="picture" width="50%" height={42} />
        </SkeletonBox>
      )}
    </div>
  )
}

interface ConversationProps extends Pick<ChatPageProps, 'preview'> {
  chat: Chat
  onBack: () => void
}

function Conversation({ chat, preview, onBack }: ConversationProps) {
  const { id, chatbot, messages, isFull } = chat
  const pageRef = useRef<HTMLDivElement>(null)
  const listRef = useRef<TalkListHandle>(null)
  // Taken once, at the first render. If it moved on with later renders, messages that had just
  // arrived would fall behind it and lose their entrance.
  const [shownSince] = useState(() => Date.now())
  const [text, setText] = useState(() => readChatDraft(id))
  useOpenRoom(chat)
  // What fitVisiblePart returns becomes the cleanup, and the empty list keeps it to one run per
  // mount.
  useEffect(() => (pageRef.current ? fitVisiblePart(pageRef.current) : undefined), [])

  // State and stored draft change together, so a reload brings back what the field last showed.
  function type(value: string) {
    setText(value)
    keepChatDraft(id, value)
  }

  // The field is emptied only if sayToCharacter accepts the text; otherwise the words stay for
  // another try. Emptying goes through type, which removes the stored draft too.
  function send() {
    if (sayToCharacter(id, text)) type('')
  }

  const name = chatbot.type === 0 ? chatbot.name : chat.name
  // With 0 to 2 messages data-near is set; from 3 on it is undefined and React leaves the
  // attribute out.
  return (
    <div ref={pageRef} className={styles.page} data-near={messages.length < FEW_MESSAGES || undefined}>
      <Backdrop character={chatbot} preview={preview} />
      <Header className={styles.head} onBack={onBack} title={<bdi>{name}</bdi>} end={<QuotaHelp />} />
      <TalkList name={name} ref={listRef} chat={chat} shownSince={shownSince} />
      {chat.enableSendPhoto && <PhotoEntry chat={chat} />}
      <MessageField
        text={text}
        onChange={type}
        onSend={send}
        onFocus={() => listRef.current?.goToNewest()}
        isWaiting={isFull || isReplyAwaited(messages)}
      />
    </div>
  )
}

/**
 * The place is read once at the start, so the report on leaving names the same one as the report
 * on opening. Opened at 10000 and left at 25000, the stay is 15000 milliseconds.
 */
function useVisitReport(chatId: Id): void {
  useEffect(() => {
    const place = chatVisits.get(chatId)
    const openedAt = Date.now()
    tracker.visit.chatbot_visit(place)
    return () => {
      tracker.visit.chatbot_detail_page_leave({ ...place, stay_time: Date.now() - openedAt })
      tracker.action.is_read({ scene: 'chatbot_message_exposure' })
    }
  }, [])
}
