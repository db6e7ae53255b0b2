import { type ChatMessage, GO_ON } from './ChatMessage'
import { parseChatContent } from './parseChatContent'

/** What the list shows of a conversation: the last words in it, or that the last message is a photo. */
export function previewOf(messages: ChatMessage[]): { isPhoto: boolean; text: string } {
  const last = messages.find(({ visible, content }) => visible !== false && content !== GO_ON)
  if (!last) return { isPhoto: false, text: '' }
  if (last.role === 'system' && last.contentType !== 'text') return { isPhoto: true, text: '' }
  const segments = parseChatContent(last.content)
  return { isPhoto: false, text: segments.find(({ type }) => type === 'content')?.text ?? '' }
}
