import { useEffect, useEffectEvent, useRef } from 'react'
import { CARDS, type FormDraft } from '#/domain/build/form/formDraft'
import { changeItem } from '#/domain/forms/model/changeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { isValidItem } from '#/domain/forms/model/isValidItem'
import { type Prompt, type PromptItem, promptOf, promptPatch } from '#/domain/forms/prompt/promptItem'
import { Toast, type ToastHandle } from '#/foundation/util/Toast'
import { useIsCovered } from '#/navigation/useIsCovered'
import { isField } from '#/ui-kit/hooks/isField'
import { readUndoKey } from '../parts/commandKeys'
import type { ChangeItems } from '../parts/ItemProps'
import { UndoNotice } from './UndoNotice'

const NOTICE_MS = 8000

/** Somebody has chosen or named something here. */
const holdsWork = (item: FormItem) => !item.isLock || item.isTitleModified || isValidItem(item)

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

  function changePrompt(item: PromptItem, prompt: Prompt) {
    const isWritten = prompt.text !== promptOf(item).text
    draft.change(
      items => changeItem(items, { ...promptPatch(item, prompt), isLock: prompt.inputs.length === 0 }),
      'step',
      isWritten ? undefined : CARDS,
    )
    if (isWritten) written.current = draft.getState().edits
  }

  return { change, changePrompt }
}
