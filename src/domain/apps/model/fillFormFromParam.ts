/*
 * Lays the stored inputs of a run over the items of a form, returning a new list and leaving the
 * given items unchanged. Stored lists are first turned into lookups: answers by input id, pictures
 * by the id of the item that mirrors them, and one video. A single pass then picks, by item type,
 * what belongs to each item; types that take no input pass through.
 */
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { DIGITAL_AVATAR_COVER_PATH } from '#/foundation/media/assetUrls'
import { listOf, readObject, type StoredParam } from './storedParam'

/** The run form with the inputs of an earlier run filled in. What the run did not have stays as it is. */
export function fillFormFromParam(items: FormItem[], param: StoredParam): FormItem[] {
  // No stored description means no map, and texts stay as they are. An empty list still gives a
  // map, which then clears the inputs of description items.
  const answers =
    param.description && new Map(listOf(param.description).map(entry => [String(entry.id), entry.value]))
  const images = mirroredImages(items, param)
  // Only the last entry is used, and each video item gets that same one.
  const [video] = listOf(param.video).slice(-1)

  return items.map((item): FormItem => {
    switch (item.type) {
      case 'description': {
        if (!answers) return item
        // With `??` an answer that is an empty text still replaces the item's own; only a missing
        // one keeps it.
        const text = answers.get(item.id) ?? item.text
        return item.inputs.length
          ? { ...item, inputs: fill(item.inputs, answers, () => '') }
          : { ...item, text }
      }
      case 'videoGen':
        return answers ? { ...item, inputs: fill(item.inputs, answers, input => input.userValue) } : item
      // The mirrored picture is spread last, so it wins over the item's own stored entry.
      case 'cnet': {
        const entry = listOf(param.cnet).find(({ id }) => id === item.id)
        if (!entry) return { ...item, ...images.get(item.id) }
        const { imageUrl: imgData, path, position = item.position, isInjectRecent = false } = entry
        return { ...item, imgData, path, position, isInjectRecent, ...images.get(item.id) }
      }
      case 'groupPhoto':
        return param.groupPhoto ? { ...item, ...param.groupPhoto, imgData: param.groupPhoto.imageUrl } : item
      case 'style':
        return { ...item, selectId: param.styleId ?? item.selectId }
      case 'size':
        return { ...item, sizeId: param.size?.sizeId ?? item.sizeId }
      case 'digital': {
        const id = param.digitalAvatarId
        return id ? { ...item, avatarInfo: { ...item.avatarInfo, id, originImage: id } } : item
      }
      case 'wordArt': {
        if (!param.artisticWord) return item
        const { text = item.text, family = item.family } = param.artisticWord
        // Another text stands in the middle, not where the creator's began.
        const { x, y, ...look } = readObject<{ x?: number; y?: number }>(item.canvasInfo) ?? {}
        const canvasInfo = JSON.stringify({ ...look, text, fontFamily: family })
        return { ...item, text, family, canvasInfo }
      }
      case 'video':
        return video ? { ...item, ...readVideo(video) } : item
      default:
        return item
    }
  })
}

type Video = NonNullable<StoredParam['video']>[number]

/**
 * With `||` an empty path falls back too, so an entry that has only `path` uses it for both the
 * film and its still.
 */
const readVideo = ({ mediaUrl, mediaPath, imageUrl, imagePath, path = '' }: Video) => ({
  mediaData: mediaUrl,
  mediaPath: mediaPath || path,
  imageData: imageUrl,
  imagePath: imagePath || path,
})

function fill(
  inputs: DescriptionInput[],
  answers: Map<string, string>,
  missing: (input: DescriptionInput) => string,
) {
  // Ids are compared as text, since stored ones may be numbers. An empty answer counts as missing
  // here.
  return inputs.map(input => ({ ...input, userValue: answers.get(String(input.id)) || missing(input) }))
}

/** Pictures by the id of the item that takes them from another picture or from the avatar. */
function mirroredImages(items: FormItem[], { cnet, digitalAvatarId, path }: StoredParam) {
  const images = new Map<string, { imgData: string; path: string }>()
  for (const item of items) {
    const entry = item.type === 'cnet' && listOf(cnet).find(({ id }) => id === item.id)
    const image =
      (entry && { imgData: entry.imageUrl, path: entry.path ?? '' }) ||
      (item.type === 'digital' &&
        digitalAvatarId && { imgData: digitalAvatarId, path: path ?? DIGITAL_AVATAR_COVER_PATH })
    // When two items feed the same id, the later one in the form wins.
    if (image && 'refedIds' in item) for (const id of item.refedIds) images.set(id, image)
  }
  return images
}
