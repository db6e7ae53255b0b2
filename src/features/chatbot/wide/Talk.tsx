/*
 * Joins a conversation from the store to the room around it: its messages go to the list, its
 * newest photo to the scenery, and its state decides whether the field waits. Sending goes through
 * sayToCharacter, and what that changes in the store comes back as a new chat.
 */
import { useEffect, useRef, useState } from 'react'
import { QuotaHelp } from '../conversation/QuotaHelp'
import { TalkList, type TalkListHandle } from '../conversation/TalkList'
import { useOpenRoom } from '../conversation/useOpenRoom'
import { isReplyAwaited } from '../model/ChatMessage'
import { followChats } from '../store/followChats'
import { sayToCharacter } from '../store/talk'
import type { Chat } from '../store/useChatStore'
import { CharacterHead, Room, usePortraits } from './Room'
import styles from './Room.module.css'
import type { Draft } from './useDraft'

/**
 * Kept outside the component, so that leaving one talk and opening another doesn't follow a second
 * time.
 */
let isFollowing = false

/** For the rest of the page's life: another account gets a page of its own. */
function followOnce(): void {
  if (!isFollowing) followChats()
  isFollowing = true
}

/** A conversation, with who speaks beside the words. */
export function Talk({ chat, draft }: { chat: Chat; draft: Draft }) {
  const { id, chatbot, messages, isFull } = chat
  const listRef = useRef<TalkListHandle>(null)
  // Taken once on mount, so later renders don't move the moment from which the talk counts as
  // shown.
  const [shownSince] = useState(() => Date.now())
  const portraits = usePortraits(chatbot)
  // Messages run from newest to oldest, so the first match is the latest photo: of text, photo A,
  // text, photo B it is A. One that isn't a success yet is passed over.
  const lastPhoto = messages.find(
    ({ role, contentType, state }) => role === 'system' && contentType === 'image' && state === 'SUCCESS',
  )
  useEffect(followOnce, [])
  useOpenRoom(chat)

  function send() {
    // A message that wasn't accepted leaves the draft and the place in the list alone.
    if (!sayToCharacter(id, draft.text)) return
    draft.type('')
    listRef.current?.goToNewest()
  }

  return (
    <Room
      character={chatbot}
      scenery={lastPhoto && (lastPhoto.extra?.cover || lastPhoto.content)}
      draft={draft}
      onSend={send}
      isWaiting={isFull || isReplyAwaited(messages)}
    >
      <div className={styles.corner}>
        <QuotaHelp />
      </div>
      <TalkList
        ref={listRef}
        chat={chat}
        name={chatbot.name}
        shownSince={shownSince}
        portraits={portraits}
        head={<CharacterHead character={chatbot} />}
        isPatient
      />
    </Room>
  )
}
