import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import type { Id } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { taskEvents } from '#/foundation/events/taskEvents'

/** The user's own works, the results of the present run of a builder, and earlier results of its app. */
type WorkListKind = 'personal' | 'result' | 'history'

interface WorkListStore {
  workListMap: Record<WorkListKind, ResultImage[]>
  publishLoading: boolean
  setWorkListByType: (kind: WorkListKind, works: ResultImage[]) => void
  /** Changes a work in every list that holds it; without a change it leaves them. */
  changeWork: (id: Id, change?: (work: ResultImage) => Partial<ResultImage>) => void
}

const NO_WORKS = { workListMap: { personal: [], result: [], history: [] }, publishLoading: false }

/** Results outside the task list. */
export const useWorkListStore = create<WorkListStore>()(set => ({
  ...NO_WORKS,
  setWorkListByType: (kind, works) =>
    set(({ workListMap }) => ({ workListMap: { ...workListMap, [kind]: works } })),

  changeWork: (id, change) =>
    set(({ workListMap }) => {
      const update = (works: ResultImage[]) =>
        works.flatMap(work => (work.id !== id ? work : change ? { ...work, ...change(work) } : []))
      const { personal, result, history } = workListMap
      return {
        workListMap: { personal: update(personal), result: update(result), history: update(history) },
      }
    }),
}))

onUserChange(() => useWorkListStore.setState(NO_WORKS))

/** The sharper copy stands beside the work that it was made from, which keeps all that it has. */
taskEvents.on('imageEnhanced', ({ id, relatedImage }) => {
  if (!relatedImage) return
  useWorkListStore.getState().changeWork(id, () => ({
    relatedImage: { ...relatedImage, state: 0 },
    isOptimizeImage: false,
  }))
})
