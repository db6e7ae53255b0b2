import { createContext, use } from 'react'
import { useStore } from 'zustand'
import type { Draft, DraftState } from './Draft'

const selectNothing = () => undefined

/** Tells the views of one kind of editor which open app is theirs. */
export function createDraftContext<Content>() {
  const DraftContext = createContext<Draft<Content> | undefined>(undefined)

  function useDraft(): Draft<Content>
  function useDraft<Selected>(selector: (state: DraftState<Content>) => Selected): Selected
  // biome-ignore lint/correctness/noComponentHookFactories: made once for each kind, when its module loads
  function useDraft<Selected>(selector?: (state: DraftState<Content>) => Selected) {
    const draft = use(DraftContext)
    if (!draft) throw new Error('A part of an editor is used outside of its draft')
    const selected = useStore(draft, selector ?? selectNothing)
    return selector ? selected : draft
  }

  return { DraftContext, useDraft }
}
