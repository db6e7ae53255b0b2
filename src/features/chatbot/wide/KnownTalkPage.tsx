/*
 * Opens a conversation by its id. The chat in the store and the answer of the lookup arrive
 * separately, and the chat wins whenever it is there.
 */
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import type { Chat } from '../store/useChatStore'
import { useLoadedChat } from '../store/useLoadedChat'
import styles from './Room.module.css'
import { RoomSkeleton } from './RoomSkeleton'
import { Talk } from './Talk'
import { useDraft } from './useDraft'

/** One of the user's conversations, by its own address. */
export function KnownTalkPage({ conversationId }: { conversationId: Id }) {
  const { chat, lookup, reload } = useLoadedChat(conversationId)
  if (chat) return <KnownTalk chat={chat} />
  // No answer yet, or one that says the chat is known though this render has none: both wait. What
  // is left is either a failure, which can be retried, or a conversation that can't be had, which
  // leads to the characters.
  if (!lookup || lookup === 'known') return <RoomSkeleton />
  return (
    <div className={styles.missing}>
      {lookup === 'failed' ? (
        <LoadFailure onRetry={reload} />
      ) : (
        <ErrorView
          type={ErrorViewType.MESSAGE_CHAT_EMPTY}
          imageSize="large"
          propAction={() => openStack(PopupId.CharactersPage, {})}
        />
      )}
    </div>
  )
}

/**
 * A component of its own because useDraft needs the character's id, and a hook can't be called
 * after the early returns above.
 */
const KnownTalk = ({ chat }: { chat: Chat }) => <Talk chat={chat} draft={useDraft(chat.chatbot.id)} />
