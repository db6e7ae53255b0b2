/*
 * Offers a chip in the chat that opens the sheet of looks and turns the chosen one into a photo
 * request. The sheet gets take as its callback and waits for it before closing. The request names
 * the conversation but no message, so the picture appears in a new message.
 */
import { FunctionType } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Chip } from '#/ui-kit/controls/Chip'
import { chatVisits } from '../store/chatVisits'
import type { Chat } from '../store/useChatStore'
import styles from './PhotoEntry.module.css'
import { enterPhotoPlace, photographCharacter } from './photographCharacter'

/** The keyboard is on its way out by then. */
const OPEN_DELAY_MS = 100

/** Leads to the looks in which the character can be photographed. */
export function PhotoEntry({ chat }: { chat: Chat }) {
  const { id: conversationId, avatar, chatbot } = chat

  // The place is registered first, because the request needs it for its own events and for the
  // paywall.
  async function take(appId: Id) {
    const place = enterPhotoPlace(conversationId, 'chatbot_send_photo', FunctionType.ChatbotSendPhoto)
    const { chatbot_id, persona_id, persona_type } = chatVisits.get(conversationId)
    tracker.action.chatbot_send_photo_generate({ chatbot_id, persona_id, persona_type })
    await photographCharacter({ appId, avatar, target: { conversationId } }, place)
  }

  function open() {
    const { chatbot_id, persona_id, persona_type } = chatVisits.get(conversationId)
    tracker.action.chatbot_send_photo_click({ chatbot_id, persona_id, persona_type })
    // Taking the focus from the input lets the on-screen keyboard close. The sheet is opened after
    // a short delay, so that it doesn't come up while the keyboard is still leaving.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
    const { name: chatbotName, personaId } = chatbot
    setTimeout(
      () => openStack(PopupId.ChatbotCollection, { chatbotName, personaId, onSelect: take }),
      OPEN_DELAY_MS,
    )
  }

  return (
    <div className={styles.row}>
      <Chip icon="base-pose" onClick={open}>
        {i18n.get('Chatbot_Image_Message_Photo')}
      </Chip>
    </div>
  )
}
