/*
 * Tells for a single item, by its type, whether it is filled in; `findMissingIds` builds its list
 * on this answer. Media that are still uploading don't count, even when their data is set, and
 * types without a case of their own, such as `size`, pass.
 */
import type { DescriptionInput } from '#/foundation/api/records/forms'
import type { FormItem } from './FormItem'

/** Has the item what a run needs? */
export function isValidItem(item: FormItem): boolean {
  switch (item.type) {
    case 'cnet':
      return !item.isUploading && item.imgData !== ''
    case 'description':
      return isAnswered(item.inputs, item.text)
    case 'videoGen':
      return isAnswered(item.inputs, item.prompt)
    case 'digital':
      return Boolean(item.avatarInfo.id)
    case 'groupPhoto':
      return item.imgData !== ''
    case 'video':
    case 'faceSwap':
    case 'animate':
      return !item.isUploading && item.mediaData !== ''
    case 'style':
    case 'action':
      return item.selectId !== ''
    case 'audio':
      return item.selectId !== '' || item.useAi
    case 'others':
      return item.faceOptimization === 'true'
    default:
      return true
  }
}

/** One answer is enough; a prompt without variables counts by its own text. */
function isAnswered(inputs: DescriptionInput[], text: string) {
  // Once there are inputs the text is ignored: 'a boat' beside one empty input is unanswered.
  return inputs.length ? inputs.some(input => input.userValue !== '') : text.trim() !== ''
}
