interface ChatSegment {
  /** What the character says, or what it does meanwhile. */
  type: 'content' | 'action'
  text: string
}

const TAGGED = /<(content|action)>([\s\S]*?)<\/\1>/gi

/** Takes a reply apart. Text between the tagged parts is dropped; one without tags is said as a whole. */
export function parseChatContent(content: unknown): ChatSegment[] {
  if (typeof content !== 'string') return []
  const tagged = [...content.matchAll(TAGGED)]
  const segments = tagged.map(([, tag, text]) => ({
    type: tag.toLowerCase() as ChatSegment['type'],
    text: text.trim(),
  }))
  if (tagged.length > 0) return segments.filter(({ text }) => text)
  const text = content.trim()
  return text ? [{ type: 'content', text }] : []
}
