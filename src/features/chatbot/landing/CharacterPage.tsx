/*
 * Looks a character up by the lower-cased name from the address and shows its introduction, its
 * first message and a field to write in. Until the reply is there a skeleton stands in for it; a
 * failed request offers a retry, and a reply of null shows an empty state. What the visitor types
 * lives in the introduction's own state. Sending either starts a chat, with that text kept as its
 * draft, or opens the install panel, as useShowChatbot decides.
 */
import { useEffect, useRef, useState } from 'react'
import { useShowChatbot } from '#/domain/chats/useShowChatbot'
import { isAppListed } from '#/domain/install/isAppOffered'
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { useReply } from '#/foundation/api/useReply'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { loadPage } from '#/navigation/history/historySync'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { Backdrop } from '../conversation/Backdrop'
import { Bubble } from '../conversation/Bubble'
import page from '../conversation/ChatPage.module.css'
import { keepChatDraft } from '../conversation/chatDrafts'
import { fitVisiblePart } from '../conversation/fitVisiblePart'
import { MessageField } from '../conversation/MessageField'
import { sayFirst } from '../model/sayFirst'
import { startChat } from '../startChat'
import styles from './CharacterPage.module.css'

async function inviteToApp(): Promise<void> {
  // Fetched only when somebody sends, so the page is drawn without waiting for the panel's code.
  const { openChatInterceptPanel } = await import('#/domain/install/openInstallPanel')
  openChatInterceptPanel()
}
const goBack = () => void loadPage('/characters')

/** A character as a visitor meets it: who it is, and the first thing it says. */
export function CharacterPage({ characterName }: { characterName: string }) {
  // The request and the address both use this form: "Luna" and "luna" ask for the same character.
  const urlName = characterName.toLowerCase()
  const found = useReply('A character', () => chatbotApi.getChatbotSEODetail(urlName), urlName)

  // The address /characters/Luna becomes /characters/luna. When both forms are equal, nothing is
  // replaced.
  useEffect(() => {
    if (urlName !== characterName) replaceUrl({}, '', `/characters/${encodeURIComponent(urlName)}`)
  }, [urlName, characterName])

  // No data can mean two things: undefined is no reply yet, null is a reply without a character.
  if (found.data) return <Introduction character={found.data} />
  return (
    <div className={page.page}>
      <Header onBack={goBack} />
      {found.data === undefined && !found.isFailed && (
        <SkeletonBox className={page.waiting}>
          <Skeleton shape="picture" width="70%" height={110} />
        </SkeletonBox>
      )}
      {found.isFailed && <LoadFailure onRetry={found.reload} />}
      {found.data === null && (
        <ErrorView type={ErrorViewType.MESSAGE_EMPTY} imageSize="large" emptyClassName={page.state} />
      )}
    </div>
  )
}

function Introduction({ character }: { character: ChatbotCharacter }) {
  const { name, introduction, prologue } = character
  const pageRef = useRef<HTMLDivElement>(null)
  const [text, setText] = useState('')
  const canChat = useShowChatbot()
  // Runs once, so the div must be there at the first render. It is, because this component is
  // mounted only when the character is known. The undo becomes the cleanup and ends the viewport
  // listeners.
  useEffect(() => (pageRef.current ? fitVisiblePart(pageRef.current) : undefined), [])

  /** In the app the talk begins; elsewhere the visitor is led there, and the text stays. */
  async function send() {
    if (canChat) {
      // Only startChat can give the id of the chat, hence the callback: the text is stored under
      // that id.
      await startChat(character, 'landing_page', { beforeOpen: id => keepChatDraft(id, text) })
      return
    }
    await inviteToApp()
  }

  // The field is drawn only where sending leads somewhere: to a chat, or to the panel when
  // isAppListed holds.
  return (
    <div ref={pageRef} className={page.page} data-near>
      <Backdrop character={character} />
      <Header className={page.head} onBack={goBack} title={<bdi>{name}</bdi>} />
      <main className={styles.talk}>
        <p dir="auto" className={styles.introduction}>
          {introduction}
        </p>
        {prologue && <Bubble message={sayFirst(character, prologue)} shownSince={Number.POSITIVE_INFINITY} />}
      </main>
      {(canChat || isAppListed()) && (
        <MessageField text={text} onChange={setText} onSend={() => void send()} />
      )}
    </div>
  )
}
