import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import type { ResultImage } from '#/foundation/api/records/tasks'

/** The user's own works, the results of the present run of a builder, and earlier results of its app. */
type WorkListKind = 'personal' | 'result' | 'history'

type WorkListStore = {
  workListMap: Record<WorkListKind, ResultImage[]>
  publishLoading: boolean
  setWorkListByType: (kind: WorkListKind, works: ResultImage[]) => void
  getWorkListByType: (kind: WorkListKind) => ResultImage[]
  setPublishLoading: (publishLoading: boolean) => void
}

const NO_WORKS = { workListMap: { personal: [], result: [], history: [] }, publishLoading: false }

/** Results outside the task list. */
export const useWorkListStore = create<WorkListStore>()((set, get) => ({
  ...NO_WORKS,
  setWorkListByType: (kind, works) =>
    set(({ workListMap }) => ({ workListMap: { ...workListMap, [kind]: works } })),
  getWorkListByType: kind => get().workListMap[kind],
  setPublishLoading: publishLoading => set({ publishLoading }),
}))

onUserChange(() => useWorkListStore.setState(NO_WORKS))
