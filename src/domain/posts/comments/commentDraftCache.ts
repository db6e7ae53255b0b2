import type { Id } from '#/foundation/api/records/common'
import type { HistoryImage } from '#/foundation/api/records/tasks'
import { currentUser } from '#/foundation/state/currentUser'
import { loadLocal, removeLocal, saveLocal } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

/** What somebody has written and not sent: the text as it is stored, and a picture. */
export interface CommentDraft {
  text: string
  image?: HistoryImage
}

type Slot = CommentDraft & { id: Id; userId: Id }

const MAX_DRAFTS = 10

function loadSlots(): Slot[] {
  const slots = loadLocal<unknown>(STORAGE_KEYS.COMMENT_DRAFTS)
  return Array.isArray(slots) ? slots.filter(slot => typeof slot?.text === 'string') : []
}

const isSlotOf = (id: Id) => (slot: Slot) => slot.id === id && slot.userId === currentUser.id

function write(slots: Slot[]): void {
  if (slots.length > 0) saveLocal(STORAGE_KEYS.COMMENT_DRAFTS, slots)
  else removeLocal(STORAGE_KEYS.COMMENT_DRAFTS)
}

/** Unsent comments by what they answer: a post, an app or another comment. They outlive the page. */
export const commentDraftCache = {
  read(id: Id): CommentDraft {
    const { text = '', image } = loadSlots().find(isSlotOf(id)) ?? {}
    return { text, image }
  },

  save(id: Id, { text, image }: CommentDraft): void {
    const isOwn = isSlotOf(id)
    const others = loadSlots().filter(slot => !isOwn(slot))
    const slot = { id, userId: currentUser.id, text, image }
    write(text || image ? [slot, ...others].slice(0, MAX_DRAFTS) : others)
  },

  take(id: Id): CommentDraft {
    const draft = commentDraftCache.read(id)
    commentDraftCache.save(id, { text: '' })
    return draft
  },
}
