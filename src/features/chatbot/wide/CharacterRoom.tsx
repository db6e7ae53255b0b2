/*
 * Looks a character up by the name in its address and shows a retry, a skeleton, a way out if
 * there is nobody, or the meeting. Meeting asks beginTalk for the conversation of a signed-in user
 * and shows Talk once that chat is in the store. A visitor gets the first words instead, and
 * sending there asks for a login, begins the conversation and says the draft. Meeting holds the
 * one draft for both views, so the text outlives the change between them.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { Id } from '#/foundation/api/records/common'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { usePopupBack } from '#/navigation/usePopupBack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Bubble } from '../conversation/Bubble'
import { sayFirst } from '../model/sayFirst'
import { sayToCharacter } from '../store/talk'
import { useChatStore } from '../store/useChatStore'
import { beginTalk } from './beginTalk'
import { CharacterHead, Room, usePortraits } from './Room'
import styles from './Room.module.css'
import { RoomSkeleton } from './RoomSkeleton'
import { Talk } from './Talk'
import { type Draft, useDraft } from './useDraft'

/** A talk with the character of this name. Visitors read how it would begin. */
export function CharacterRoom({ urlName }: { urlName: string }) {
  const found = useReply('A character', () => chatbotApi.getChatbotSEODetail(urlName))
  if (found.isFailed)
    return (
      <div className={styles.missing}>
        <LoadFailure onRetry={found.reload} />
      </div>
    )
  // Undefined means that no answer has come yet, null that there is no such character; a looser
  // check would mix the two.
  if (found.data === undefined) return <RoomSkeleton />
  if (found.data === null) return <Nobody />
  return <Meeting character={found.data} />
}

/** Leads back to where one was, or home. Whoever returns here sees why. */
function Nobody() {
  // As an effect event it stays out of the dependencies, so a new function on a later render
  // doesn't show the toast and leave again.
  const leave = useEffectEvent(usePopupBack(PopupId.CharactersPage, '/'))
  const reason = i18n.get('Chatbot_Message_New_Disable_Tip')
  useEffect(() => {
    Toast.info(reason)
    leave()
  }, [reason])
  return (
    <div className={styles.missing}>
      <ErrorView type={ErrorViewType.MESSAGE_EMPTY} imageSize="large" propTitle={reason} />
    </div>
  )
}

function Meeting({ character }: { character: ChatbotCharacter }) {
  const userId = useUserStore(state => state.userState.userId)
  const [chatId, setChatId] = useState<Id>()
  const chat = useChatStore(({ chats }) => (chatId ? chats[chatId] : undefined))
  // True from the first render for a signed-in user, who would otherwise see the first words flash
  // by. For a visitor who logs in here it stays false, so the field remains while the conversation
  // is begun.
  const [isBeginning, setIsBeginning] = useState(Boolean(userId))
  const draft = useDraft(character.id)

  useEffect(() => {
    if (!userId) return
    let isCurrent = true
    // After a login through send() both may ask at once; beginTalk hands them the same running
    // request. Without an id the skeleton ends all the same, and sending from the first words
    // tries again.
    void beginTalk(character).then(id => {
      if (!isCurrent) return
      setChatId(id)
      setIsBeginning(false)
    })
    // An answer that comes after the user or the character changed must not set the id here.
    return () => {
      isCurrent = false
    }
  }, [character, userId])

  if (chat) return <Talk chat={chat} draft={draft} />
  if (isBeginning) return <RoomSkeleton />
  return <FirstWords character={character} draft={draft} onBegin={setChatId} />
}

interface FirstWordsProps {
  character: ChatbotCharacter
  draft: Draft
  onBegin: (chatId: Id) => void
}

/** What the character says to somebody whom it doesn't know yet. */
function FirstWords({ character, draft, onBegin }: FirstWordsProps) {
  const { prologue } = character
  const portraits = usePortraits(character)

  function send() {
    if (!draft.text.trim()) return
    requireLogin('chat_click', async () => {
      const chatId = await beginTalk(character)
      if (!chatId) {
        Toast.error(i18n.get('Module_Loading_Failed_Toast'))
        return
      }
      // The draft is emptied only if the message was accepted; otherwise it waits in the field of
      // Talk, which onBegin brings up.
      if (sayToCharacter(chatId, draft.text)) draft.type('')
      onBegin(chatId)
    })
  }

  return (
    <Room character={character} draft={draft} onSend={send}>
      <div className={styles.first}>
        <CharacterHead character={character} />
        {prologue && (
          <Bubble
            message={sayFirst(character, prologue)}
            shownSince={Number.POSITIVE_INFINITY}
            portraits={portraits}
          />
        )}
      </div>
    </Room>
  )
}
