/*
 * Turns the stored parameters and form of a run, both JSON text, into two views of its inputs.
 * parseInputs gives bare addresses and texts for a glance; listInputs gives titled entries, with
 * parameters for using them again. Both leave out pictures whose ids collectRefIds finds in the
 * form, but they treat locked items, repeated ids and empty texts differently, so a change to one
 * view doesn't carry over to the other. Nothing is kept between calls: each parses its text
 * afresh.
 */
import { listOf, readObject, readStoredForm, type StoredParam } from '#/domain/apps/model/storedParam'
import { collectRefIds } from '#/domain/forms/model/referringItems'
import type { FormItem as StoredFormItem } from '#/foundation/api/records/forms'
import type { VideoResolution } from '#/foundation/config/formConstants'
import {
  appFormAssetUrl,
  DIGITAL_AVATAR_COVER_PATH,
  digitalAvatarCoverUrl,
  formAssetUrl,
} from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'

/** The inputs of a run at a glance: addresses of its pictures, and its texts. */
export type RunInputs = {
  /**
   * In the order video, avatar, group photo, form pictures, word art.
   */
  images: string[]
  texts: string[]
  videoResolution?: VideoResolution
  /** The source picture of a tool. */
  imageId?: string
  /**
   * Not set by parseInputs; readInputs adds it from the image record.
   */
  themeColor?: string
}

/** One input of a run, with its title from the app's form. */
export type RunInput = {
  /**
   * The id of the stored entry, or of the avatar. It may repeat, since listInputs doesn't merge
   * entries of the same id.
   */
  key: string
  type?: 'digital' | 'groupPhoto' | 'cnet' | 'video' | 'wordArt' | 'description'
  compType: 'image' | 'video' | 'text'
  priority?: number
  title?: string
  image?: string
  videoSrc?: string
  text?: string
  /** Run parameters with this input alone: what a run form is filled with to use it again. */
  param?: string
}

/** Entries are listed from low to high: texts first, the avatar last. */
const PARAM_ENTRY_PRIORITY = {
  digitalAvatarId: 10_000,
  groupPhoto: 5000,
  cnet: 1000,
  video: 800,
  artisticWord: 500,
  description: 100,
}

export type StoredCreation = { param?: string; form?: string }

/** An input as large as it is shown. */
export const thumbnail = (url?: string) => cdnImageUrl(url, { resize: '800' })

/**
 * Keeps the first entry of each id and the order of the rest: ids a, b, a give a, b.
 */
const uniqueById = <T extends { id: string }>(entries: T[]) =>
  entries.filter(({ id }, index) => entries.findIndex(entry => entry.id === id) === index)

export function parseInputs({ param: text, form }: StoredCreation): RunInputs {
  const param = readObject<StoredParam>(text)
  // Only a missing or blank form text ends it here; listInputs goes by the parsed items instead.
  if (!param || !form) return { images: [], texts: [] }
  const { appId = '', digitalAvatarId, groupPhoto, artisticWord, videoSpecs } = param
  const referringIds = collectRefIds(readStoredForm(form))
  const [video] = listOf(param.video)
  // Locked pictures stay in this view. Repeats are merged before the filter, so the first entry of
  // an id decides whether it shows.
  const pictures = uniqueById(listOf(param.cnet)).filter(
    ({ id, imageUrl }) => imageUrl && !referringIds.includes(id),
  )
  // An absent group photo or word art leaves undefined in the list, which the filter removes along
  // with empty addresses before thumbnails are made.
  const images = [
    groupPhoto && appFormAssetUrl(appId, groupPhoto.imageUrl, groupPhoto.path),
    ...pictures.map(({ imageUrl, path }) => appFormAssetUrl(appId, imageUrl, path)),
    artisticWord && appFormAssetUrl(appId, artisticWord.imageUrl),
  ].filter(url => url)
  // A video's own file comes before its picture and is not resized. Texts keep an empty string for
  // a missing value, and videoResolution is a key only when one is set.
  return {
    images: [
      ...(video ? [formAssetUrl(video.mediaUrl || video.imageUrl, video.mediaPath || video.path) ?? ''] : []),
      ...(digitalAvatarId ? [thumbnail(digitalAvatarCoverUrl(digitalAvatarId))] : []),
      ...images.map(thumbnail),
    ],
    texts: uniqueById(listOf(param.description)).map(({ value }) => value ?? ''),
    ...(videoSpecs?.resolution && { videoResolution: videoSpecs.resolution }),
  }
}

export function listInputs({ param: text, form }: StoredCreation): RunInput[] {
  const param = readObject<StoredParam>(text)
  const items = readStoredForm(form)
  if (!param || !items.length) return []
  const { appId = '', versionId, digitalAvatarId, groupPhoto, artisticWord } = param
  const titles = indexTitles(items)
  // Only the pictures in cnet are checked against these ids. An item without isLock counts as
  // unlocked.
  const hiddenIds = [...collectRefIds(items), ...items.filter(item => item.isLock).map(item => item.id)]
  // Ties an input to its app and version; JSON.stringify leaves out a versionId that is undefined.
  const only = (input: object) => JSON.stringify({ appId, versionId, ...input })
  // Nothing sorts this list: the blocks below push in rising priority, from 100 for texts to
  // 10,000 for the avatar, so moving one changes the order shown.
  const entries: RunInput[] = []

  for (const entry of listOf(param.description)) {
    if (!entry.value) continue
    entries.push({
      key: entry.id,
      type: 'description',
      compType: 'text',
      priority: PARAM_ENTRY_PRIORITY.description,
      title: titles.get(entry.id) ?? '',
      text: entry.value,
      param: only({ description: [entry] }),
    })
  }
  if (artisticWord) {
    entries.push({
      key: artisticWord.id,
      type: 'wordArt',
      compType: 'text',
      priority: PARAM_ENTRY_PRIORITY.artisticWord,
      title: titles.get(artisticWord.id),
      text: artisticWord.text,
      param: only({ artisticWord }),
    })
  }
  const [video] = listOf(param.video)
  if (video) {
    // The cover and the clip may lie in different folders; each falls back to the common path.
    const coverImage = formAssetUrl(video.imageUrl, video.imagePath || video.path) ?? ''
    const videoSrc = formAssetUrl(video.mediaUrl, video.mediaPath || video.path) ?? ''
    entries.push({
      key: video.id,
      type: 'video',
      compType: 'video',
      priority: PARAM_ENTRY_PRIORITY.video,
      title: titles.get(video.id),
      image: coverImage,
      videoSrc,
      param: only({ video: param.video, videoSrc, coverImage }),
    })
  }
  for (const entry of listOf(param.cnet)) {
    if (!entry.imageUrl || hiddenIds.includes(entry.id)) continue
    entries.push({
      key: entry.id,
      type: 'cnet',
      compType: 'image',
      priority: PARAM_ENTRY_PRIORITY.cnet,
      title: titles.get(entry.id) ?? '',
      image: thumbnail(appFormAssetUrl(appId, entry.imageUrl, entry.path)),
      param: only({ cnet: [entry] }),
    })
  }
  if (groupPhoto) {
    entries.push({
      key: groupPhoto.id,
      type: 'groupPhoto',
      compType: 'image',
      priority: PARAM_ENTRY_PRIORITY.groupPhoto,
      title: titles.get(groupPhoto.id),
      image: thumbnail(appFormAssetUrl(appId, groupPhoto.imageUrl, groupPhoto.path)),
      param: only({}),
    })
  }
  // The avatar's id is no form item's id, so its title is found by the item type and not in the
  // index.
  if (digitalAvatarId) {
    entries.push({
      key: digitalAvatarId,
      type: 'digital',
      compType: 'image',
      priority: PARAM_ENTRY_PRIORITY.digitalAvatarId,
      title: items.find(item => item.type === 'digital')?.title,
      image: digitalAvatarCoverUrl(digitalAvatarId),
      param: only({ digitalAvatarId, path: `/${DIGITAL_AVATAR_COVER_PATH}` }),
    })
  }
  return entries
}

/** Titles by id, of the items and of the variables in their prompts. */
function indexTitles(items: StoredFormItem[]) {
  // A prompt with the variable "colour" yields two entries, itself and "colour". If an id occurs
  // twice, the later title wins in the Map.
  const titled = items.flatMap(item => [item, ...('inputs' in item ? listOf(item.inputs) : [])])
  return new Map(titled.map(({ id, title }) => [id, title]))
}
