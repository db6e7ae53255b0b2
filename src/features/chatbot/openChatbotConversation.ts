/*
 * Brings up the page of a chat, either for a conversation that exists or after creating a session
 * for a new one. In both cases the caller's hook runs first, then the entry is noted in
 * chatVisits, and only then is the popup opened, so whatever the page reports can read where the
 * visit came from. A flag shared by the whole module keeps two sessions from being created at
 * once.
 */
import { chatbotApi } from '#/foundation/api/chatbotApi'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { PageGroup } from '#/foundation/pageKeys'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { usePageTreeStore } from '#/phone-kit/tabs/usePageTreeStore'
import type { ChatPageProps } from './conversation/ChatPage'
import { chatVisits } from './store/chatVisits'
import { useChatStore } from './store/useChatStore'

interface ChatEntry {
  type: string
  source: string
  sort?: number
  isRecall?: boolean
  appId?: Id
  chatbotId?: Id
  personaId?: Id
  personaType?: string
}

/** The card that the chat grows out of. */
export type ChatOpener = Pick<ContainerParams, 'wrapperAnim'> & Pick<ChatPageProps, 'preview'>

type SessionParameters = Parameters<typeof chatbotApi.createChatbotSession>[0]

/**
 * Shared by all callers, not kept per character: while one session is being made, a request for
 * another character is dropped too.
 */
let isCreating = false

function rememberEntry(chatId: Id, entry: ChatEntry, chatbotId: Id): void {
  chatVisits.set(chatId, {
    type: entry.type,
    sort: entry.sort ?? null,
    source: entry.source,
    is_recall: entry.isRecall ?? false,
    app_id: entry.appId ?? '',
    chatbot_id: chatbotId,
    persona_id: entry.personaId ?? '',
    persona_type: entry.personaType ?? '',
  })
}

/**
 * Opens a chat: a known conversation again, or a new one with these parameters. A second call while one is being made
 * does nothing.
 */
export async function openChatbotConversation(
  entry: ChatEntry,
  parameters: SessionParameters | undefined,
  conversationId?: Id,
  beforeOpen?: (chatId: Id) => void | Promise<void>,
  opener?: ChatOpener,
): Promise<void> {
  // A recall returns before the flag is looked at, so it works even while a session is being made.
  // Without a conversation id it goes on below like a new chat.
  if (entry.isRecall && conversationId) {
    await beforeOpen?.(conversationId)
    rememberEntry(conversationId, entry, entry.chatbotId ?? conversationId)
    replaceUrl({}, '', '/chat-message')
    openStack(PopupId.ChatbotDetailPopup, { conversationId })
    usePageTreeStore.getState().setActivePage(PageGroup.Home, PageGroup.Message)
    return
  }
  if (isCreating || !parameters) return
  isCreating = true
  try {
    // Taken before the request, so that an answer arriving after a change of user is dropped
    // without opening a chat or showing an error.
    const isSameUser = watchUser()
    const reply = await chatbotApi.createChatbotSession(parameters).catch(() => undefined)
    if (!isSameUser()) return
    // A rejected request has become undefined above, so this one test covers both network failures
    // and replies with an error code.
    if (reply?.code !== 0) {
      Toast.error(i18n.get('Module_Loading_Failed_Toast'))
      return
    }
    const { data } = reply
    // The chat must be in the store before the popup opens, because the views find it there by its
    // conversation id.
    useChatStore.getState().takeIn(data)
    await beforeOpen?.(data.id)
    rememberEntry(data.id, entry, data.chatbot.id)
    openStack(PopupId.ChatbotDetailPopup, { conversationId: data.id, ...opener })
  } finally {
    isCreating = false
  }
}
