import type { FormItem } from '#/domain/forms/model/FormItem'
import { carryAnswers } from './carryAnswers'
import { createAppShelf } from './createAppShelf'
import type { Draft } from './Draft'
import { findDifference } from './difference'

interface Answers {
  /** The run form as it was, empty and filled in. */
  empty: FormItem[]
  filled: FormItem[]
}

/** Nothing is written while somebody types. */
const PAUSE_MS = 500

const shelf = createAppShelf<Answers>('previews', 'answers')

/** What a creator has filled in to try an app is no part of it. Whoever comes back finds it all the same. */
export function keepAnswers<Content>({ kind, getState, subscribe }: Draft<Content>): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined
  const keep = () => {
    const { app, content, runForm: filled, isClosed } = getState()
    if (isClosed) return
    const empty = kind.toRunForm(content, app)
    if (findDifference(empty, filled)) shelf.keep(app.id, { empty, filled })
    else shelf.drop(app.id)
  }
  const stopListening = subscribe(({ runForm }, before) => {
    if (runForm === before.runForm) return
    clearTimeout(timer)
    timer = setTimeout(keep, PAUSE_MS)
  })
  window.addEventListener('pagehide', keep)
  return () => {
    stopListening()
    clearTimeout(timer)
    window.removeEventListener('pagehide', keep)
    keep()
  }
}

/** For a draft that has just been opened. */
export async function fillInAgain<Content>({ getState, setState }: Draft<Content>): Promise<void> {
  void shelf.dropOld()
  const answers = await shelf.find(getState().app.id)
  if (!answers) return
  const { empty, filled } = answers
  setState(({ runForm }) => ({ runForm: carryAnswers(empty, runForm, filled).map(endUpload) }))
}

/** What was on its way then has ended with its page. */
const endUpload = (item: FormItem): FormItem =>
  'isUploading' in item && item.isUploading ? { ...item, isUploading: false } : item
