import { readStoredForm } from '#/domain/apps/model/storedParam'
import { type LeveledItem, mergeRemixItems } from '#/domain/apps/remix/filterLevel'
import type { DescriptionInput } from '#/foundation/api/records/forms'

type StoredItem = LeveledItem & { prompt?: string; inputs?: DescriptionInput[] }

/** What a remix can change: the words, else those that make the video, and the pictures, the group photo first. */
export function readRemixParts(form?: string) {
  const items = mergeRemixItems(readStoredForm(form) as StoredItem[])
  const pictures = [
    ...items.filter(({ type }) => type === 'groupPhoto'),
    ...items.filter(({ type, isLock }) => type === 'cnet' && isLock),
  ].filter(({ imgData }) => imgData)
  const description = items.find(({ type, text }) => type === 'description' && text)
  const film = pictures.length ? undefined : items.find(({ type }) => type === 'videoGen')
  const { text, prompt, inputs = [] } = description ?? film ?? {}
  const words = text || prompt
  return { pictures, prompt: words ? { text: words, inputs } : undefined }
}
