import type { RunForm, RunFormStore } from '#/domain/forms/run/useRunForm'
import type { ItemPatch } from './changeForm'
import { useBuildStore } from './useBuildStore'

const changeFormNode: RunForm['changeFormNode'] = change =>
  useBuildStore.getState().consumeDispatch(change as ItemPatch)

const readForm = ({ appId, consumeData }: { appId: string; consumeData: RunForm['formNode'] }): RunForm => ({
  formNode: consumeData,
  changeFormNode,
  inited: true,
  disableCNetUnmountHistoryUpdate: false,
  // Before it is published, an app has no other id.
  app: { id: appId, resource: { id: appId } },
})

/** The run form of the open app, for the inputs that fill it in. */
export const testRunForm: RunFormStore = {
  getState: () => readForm(useBuildStore.getState()),
  getInitialState: () => readForm(useBuildStore.getInitialState()),
  subscribe: listener =>
    useBuildStore.subscribe((state, previous) => listener(readForm(state), readForm(previous))),
}
