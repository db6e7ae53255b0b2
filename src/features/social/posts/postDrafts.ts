import type { Id } from '#/foundation/api/records/common'
import { currentUser } from '#/foundation/state/currentUser'
import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'

type Drafts = Record<string, string>

const read = () => loadSession<Drafts>(SESSION_KEYS.POST_DRAFTS, '{}') ?? {}
/** A draft belongs to who wrote it. */
const keyOf = (imageId: Id) => `${currentUser.id}-${imageId}`

/** What was typed about a picture and not posted yet. Kept while the tab lives, also through a reload. */
export const readPostDraft = (imageId: Id): string => read()[keyOf(imageId)] ?? ''

export function keepPostDraft(imageId: Id, text: string): void {
  const { [keyOf(imageId)]: _, ...others } = read()
  saveSession(SESSION_KEYS.POST_DRAFTS, text ? { ...others, [keyOf(imageId)]: text } : others)
}
