import { listOf, readObject, readStoredForm } from '#/domain/apps/model/storedParam'
import { collectRefIds } from '#/domain/forms/model/referringItems'
import type { FormItem as StoredFormItem } from '#/foundation/api/records/forms'
import {
  appFormAssetUrl,
  DIGITAL_AVATAR_COVER_PATH,
  digitalAvatarCoverUrl,
} from '#/foundation/media/assetUrls'

/** One input of a creation that others may use again. */
export type InputEntry = {
  key: string
  type: 'image' | 'text'
  title: string
  /** The picture's address, or the text. */
  content: string
  /** Run parameters with this input alone. */
  param: string
  /** The items that take their picture from this one. */
  refedIds?: string[]
}

/** The inputs of a creation that the app's author left open: avatar and pictures, word art and texts. */
export function extractPictureInputs(text?: string, form?: string) {
  const param = readObject(text)
  const items = readStoredForm(form)
  const { appId = '', versionId, digitalAvatarId, artisticWord } = param ?? {}
  const only = (input: object) => JSON.stringify({ appId, versionId, ...input })
  const openItems = items.filter(item => item.isLock === false)
  const referringIds = collectRefIds(items)
  const images: InputEntry[] = []
  const texts: InputEntry[] = []

  const avatar = openItems.find(item => item.type === 'digital')
  if (digitalAvatarId && avatar) {
    images.push({
      key: digitalAvatarId,
      type: 'image',
      title: avatar.title ?? '',
      content: digitalAvatarCoverUrl(digitalAvatarId),
      param: only({ digitalAvatarId, path: `/${DIGITAL_AVATAR_COVER_PATH}` }),
    })
  }
  for (const entry of listOf(param?.cnet)) {
    const item = openItems.find(({ id }) => id === entry.id)
    if (!item || referringIds.includes(entry.id)) continue
    images.push({
      key: entry.id,
      type: 'image',
      title: item.title ?? '',
      content: appFormAssetUrl(appId, entry.imageUrl, entry.path) ?? '',
      param: only({ cnet: [entry] }),
      refedIds: 'refedIds' in item ? listOf(item.refedIds) : [],
    })
  }
  const word = openItems.find(({ id }) => id === artisticWord?.id)
  if (artisticWord?.text && word) {
    texts.push({
      key: artisticWord.id,
      type: 'text',
      title: word.title ?? '',
      content: artisticWord.text,
      param: only({ artisticWord }),
    })
  }
  const variables = new Map(openItems.flatMap(listPrompts))
  for (const entry of listOf(param?.description)) {
    const title = variables.get(entry.id)
    if (!entry.value || title === undefined) continue
    texts.push({
      key: entry.id,
      type: 'text',
      title,
      content: entry.value,
      param: only({ description: [entry] }),
    })
  }
  return { images, texts, allInfos: [...images, ...texts] }
}

/** Ids and titles of a prompt and of its variables. */
function listPrompts(item: StoredFormItem): [string, string][] {
  if (item.type !== 'description') return []
  return [item, ...listOf(item.inputs)].map(({ id, title = '' }) => [id, title])
}
