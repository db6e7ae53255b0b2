import { onUserChange } from '#/account/onUserChange'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Id, PublicationId } from '#/foundation/api/records/common'

type Answer = Record<string, unknown>

/** What users have entered into apps since the page was loaded, by publication and item. */
const drafts = new Map<Id, Map<string, Answer>>()
onUserChange(() => drafts.clear())

export const formDrafts = {
  keep(pubId: PublicationId, item: FormItem): void {
    const answer = answerOf(item)
    if (answer) drafts.set(pubId, new Map(drafts.get(pubId)).set(item.id, answer))
  },

  /** The items with what was entered before. */
  restore(pubId: PublicationId, items: FormItem[]): FormItem[] {
    const draft = drafts.get(pubId)
    return draft ? items.map(item => withAnswer(item, draft.get(item.id))) : items
  },

  /** For a form that opens with other answers. */
  forget: (pubId: PublicationId) => void drafts.delete(pubId),
}

/** What the user gives to an item, apart from what its creator has made of it. */
function answerOf(item: FormItem): Answer | undefined {
  switch (item.type) {
    case 'cnet':
      return { imgData: item.imgData, path: item.path, dummyNode: item.dummyNode }
    case 'description':
    case 'videoGen':
      return Object.fromEntries(item.inputs.map(({ id, userValue }) => [id, userValue]))
    case 'digital':
      return { avatarInfo: item.avatarInfo }
    case 'wordArt':
      return { canvasInfo: item.canvasInfo, text: item.text, family: item.family }
    case 'video':
      return {
        mediaData: item.mediaData,
        mediaPath: item.mediaPath,
        imageData: item.imageData,
        path: item.path,
      }
    case 'style':
      return { selectId: item.selectId }
    case 'size':
      return { sizeId: item.sizeId }
  }
}

function withAnswer(item: FormItem, answer?: Answer): FormItem {
  if (!answer) return item
  if (item.type !== 'description' && item.type !== 'videoGen') return { ...item, ...answer } as FormItem
  const inputs = item.inputs.map(input =>
    input.id in answer ? { ...input, userValue: String(answer[input.id]) } : input,
  )
  return { ...item, inputs }
}
