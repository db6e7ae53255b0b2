import { createContext, use } from 'react'
import { type StoreApi, useStore } from 'zustand'
import type { ApplicationId, Id } from '#/foundation/api/records/common'
import type { FormItem } from '../model/FormItem'

/** A change to one item of the run form: its id and the fields that are new. */
export type FormItemChange = { id: string } & Record<string, unknown>

/** What the inputs of a run form share with the screen around them. */
export interface RunForm {
  /** What the user sees and fills in. */
  formNode: FormItem[]
  changeFormNode: (change: FormItemChange) => void
  /** The form is complete: inputs may fill themselves. */
  inited: boolean
  /** Picture inputs that unmount leave the recent pictures alone: in a feed they come and go all the time. */
  disableCNetUnmountHistoryUpdate: boolean
  /** Uploads are filed under it. Its own id is that of its publication, if it has one. */
  app?: { id: Id; resource: { id: ApplicationId } }
}

/** Any store that has these fields will do. */
export type RunFormStore = Pick<StoreApi<RunForm>, 'getState' | 'getInitialState' | 'subscribe'>

export const RunFormContext = createContext<RunFormStore | undefined>(undefined)

const selectNothing = () => undefined

/** The run form around an input, which an `AppFormProvider` gives. */
export function useRunForm(): RunFormStore
export function useRunForm<Selected>(selector: (form: RunForm) => Selected): Selected
export function useRunForm<Selected>(selector?: (form: RunForm) => Selected) {
  const store = use(RunFormContext)
  if (!store) throw new Error('An input of a run form is used outside of its AppFormProvider')
  const selected = useStore(store, selector ?? selectNothing)
  return selector ? selected : store
}
