import { onUserChange } from '#/account/onUserChange'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import { authEvents } from '#/foundation/events/authEvents'
import { currentUser } from '#/foundation/state/currentUser'
import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { FORM_DRAFTS } from '#/foundation/storage/sessionKeys'

type Answer = Record<string, unknown>

/** What the user has entered into a form, by item. */
export type Answers = ReadonlyMap<string, Answer>

const NO_ANSWERS: Answers = new Map()

/** By user, and by publication. */
type Kept = Record<Id, [Id, [string, Answer][]][]>

const loadKept = () => loadSession<Kept>(FORM_DRAFTS, '{}') ?? {}
const readOwn = () =>
  new Map<Id, Answers>(loadKept()[currentUser.id]?.map(([pubId, answers]) => [pubId, new Map(answers)]))

/** What the user has entered into apps in this window, by publication. */
let drafts = readOwn()

function keepFor(userId: Id): void {
  const own = [...drafts].map(([pubId, answers]): Kept[Id][number] => [pubId, [...answers]])
  saveSession(FORM_DRAFTS, { ...loadKept(), [userId]: own })
}

// A reload takes nothing from anybody, and whose session has ended finds it all once they are back.
window.addEventListener('pagehide', () => keepFor(currentUser.id))
onUserChange((_, previousId) => {
  // A visitor goes on as the one who has signed in.
  if (!previousId) drafts.clear()
  keepFor(previousId)
  drafts = readOwn()
})
authEvents.on('loggedOut', () => drafts.clear())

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
        imagePath: item.imagePath,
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
