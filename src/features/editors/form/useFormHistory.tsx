import { useEffect, useEffectEvent, useRef } from 'react'
import { CARDS, type FormDraft } from '#/domain/build/form/formDraft'
import { changeItem } from '#/domain/forms/model/changeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { isValidItem } from '#/domain/forms/model/isValidItem'
import { isProposal } from '#/domain/forms/prompt/createInput'
import {
  inputNaming,
  type Prompt,
  type PromptItem,
  promptOf,
  promptPatch,
} from '#/domain/forms/prompt/promptItem'
import { isDefaultTitle } from '#/domain/forms/prompt/reconcileInputs'
import { Toast, type ToastHandle } from '#/foundation/util/Toast'
import { useIsCovered } from '#/navigation/useIsCovered'
import { isField } from '#/ui-kit/hooks/isField'
import { readUndoKey } from '../parts/commandKeys'
import type { ChangeItems } from '../parts/ItemProps'
import { UndoNotice } from './UndoNotice'

const NOTICE_MS = 8000

/** Somebody has chosen or named something here. */
const holdsWork = (item: FormItem) => !item.isLock || item.isTitleModified || isValidItem(item)

/** An input of a prompt leaves one word behind: not its question, nor what else there was to choose from. */
const losesWork = (before: Prompt, { inputs }: Prompt, defaultName: string) =>
  before.inputs.some(
    ({ id, title, tags }) =>
      !inputs.some(input => input.id === id) &&
      (!isDefaultTitle(title, defaultName) || tags.filter(tag => !isProposal(tag)).length > 1),
  )

/** Changes the open form. Keys take that back, and for what was deleted there is a button as well. */
export function useFormHistory(draft: FormDraft) {
  const isCovered = useIsCovered()
  const notice = useRef<ToastHandle>(null)
  /** How many edits there were when somebody had last written in a prompt. */
  const written = useRef(-1)

  const press = useEffectEvent((event: KeyboardEvent) => {
    const turn = readUndoKey(event)
    if (!turn || isCovered || event.defaultPrevented || isField(event.target)) return
    // The browser takes back what was written, also in a field that was just left.
    if (draft.getState().edits === written.current) return
    event.preventDefault()
    notice.current?.close()
    draft[turn](CARDS)
  })
  useEffect(() => {
    document.addEventListener('keydown', press)
    return () => {
      document.removeEventListener('keydown', press)
      notice.current?.close()
    }
  }, [])

  const change: ChangeItems = (update, as = 'step') => {
    notice.current?.close()
    const { content: before } = draft.getState()
    draft.change(update, as, CARDS)
    const { content } = draft.getState()
    const isGone = ({ id }: FormItem) => !content.some(item => item.id === id)
    if (!before.some(item => isGone(item) && holdsWork(item))) return
    const bringBack = () =>
      change(present =>
        before.reduce((all, item, at) => (isGone(item) ? all.toSpliced(at, 0, item) : all), present),
      )
    notice.current = Toast.toast('success', <UndoNotice onUndo={bringBack} />, NOTICE_MS)
  }

  const changePrompt = (item: PromptItem, prompt: Prompt): void => {
    notice.current?.close()
    const before = promptOf(item)
    const isWritten = prompt.text !== before.text
    draft.change(
      items => changeItem(items, { ...promptPatch(item, prompt), isLock: prompt.inputs.length === 0 }),
      'step',
      isWritten ? undefined : CARDS,
    )
    if (isWritten) written.current = draft.getState().edits
    if (!losesWork(before, prompt, inputNaming(item.type).defaultName)) return
    const bringBack = () => changePrompt({ ...item, ...promptPatch(item, prompt) } as PromptItem, before)
    notice.current = Toast.toast('success', <UndoNotice onUndo={bringBack} />, NOTICE_MS)
  }

  return { change, changePrompt }
}
