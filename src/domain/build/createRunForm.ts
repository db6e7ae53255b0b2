import type { StoreApi } from 'zustand'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { RunForm, RunFormStore } from '#/domain/forms/run/useRunForm'
import type { DraftState } from './Draft'

/** The run form of an open app, for the inputs that fill it in. The server gets nothing of it. */
export function createRunForm<Content>(draft: StoreApi<DraftState<Content>>): RunFormStore {
  const changeFormNode: RunForm['changeFormNode'] = ({ id, ...answer }) =>
    draft.setState(({ runForm }) => ({
      runForm: runForm.map(item => (item.id === id ? ({ ...item, ...answer } as FormItem) : item)),
    }))
  const read = ({ app: { id }, runForm: formNode }: DraftState<Content>): RunForm => ({
    formNode,
    changeFormNode,
    inited: true,
    disableCNetUnmountHistoryUpdate: false,
    // Before it is published, an app has no other id.
    app: { id, resource: { id } },
  })
  return {
    getState: () => read(draft.getState()),
    getInitialState: () => read(draft.getInitialState()),
    subscribe: listener => draft.subscribe((state, previous) => listener(read(state), read(previous))),
  }
}
