import { type ChatMessage, isUnsent } from './ChatMessage'

/**
 * Lays the newest page of a conversation over what is known of it; both have the newest message first. What the page
 * doesn't name keeps its place. A message that the server received without our hearing of it is found again.
 */
export function mergeNewest(page: ChatMessage[], known: ChatMessage[]): ChatMessage[] {
  const knownById = new Map(known.map(message => [message.id, message]))
  const merged = page.map((message): ChatMessage => {
    const { firstId, arrivedAt } = knownById.get(message.id) ?? {}
    return { ...message, firstId, arrivedAt }
  })
  const pageIds = new Set(page.map(({ id }) => id))
  // More was said meanwhile than one page holds: what came before is loaded again when it is scrolled to.
  const hasGap = page.length > 0 && !known.some(({ id }) => pageIds.has(id))

  // Newer messages stand before this place.
  let place = merged.length
  for (const message of known.toReversed()) {
    if (pageIds.has(message.id)) {
      place = merged.findIndex(({ id }) => id === message.id)
      continue
    }
    if (!isUnsent(message)) {
      if (!hasGap) merged.splice(place, 0, message)
      continue
    }
    const isTwin = ({ content, clientId }: ChatMessage) =>
      clientId ? clientId === message.firstId : content === message.content
    const arrived = merged.findLastIndex(
      (found, at) =>
        at < place && found.role === 'user' && isTwin(found) && !found.firstId && !knownById.has(found.id),
    )
    if (arrived < 0) merged.splice(place, 0, message)
    else {
      const { firstId = message.id, arrivedAt } = message
      merged[arrived] = { ...merged[arrived], firstId, arrivedAt }
      place = arrived
    }
  }
  return merged
}
