import { onUserChange } from '#/account/onUserChange'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Id, PublicationId } from '#/foundation/api/records/common'

type Answer = Record<string, unknown>

/** What the user has entered into a form, by item. */
export type Answers = ReadonlyMap<string, Answer>

const NO_ANSWERS: Answers = new Map()

/** What users have entered into apps since the page was loaded, by publication. */
const drafts = new Map<Id, Answers>()
onUserChange(() => drafts.clear())

export const formDrafts = {
  read: (pubId: PublicationId): Answers => drafts.get(pubId) ?? NO_ANSWERS,
  keep: (pubId: PublicationId, item: FormItem) =>
    void drafts.set(pubId, addAnswer(formDrafts.read(pubId), item)),
  /** For a form that opens with other answers. */
  forget: (pubId: PublicationId) => void drafts.delete(pubId),
}

export function addAnswer(answers: Answers, item: FormItem): Answers {
  const answer = answerOf(item)
  return answer ? new Map(answers).set(item.id, answer) : answers
}

/** The items with what was entered before. */
export const fillIn = (items: FormItem[], answers: Answers): FormItem[] =>
  answers.size ? items.map(item => withAnswer(item, answers.get(item.id))) : items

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
