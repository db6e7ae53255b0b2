import { type Result, readResult } from '#/domain/runs/model/readResult'
import { taskEvents } from '#/foundation/events/taskEvents'
import type { Draft } from './Draft'

/** Puts sharper copies beside the works of an open app that they were made from, until the returned function is called. */
export const showEnhanced = <Content>(draft: Pick<Draft<Content>, 'setState'>): (() => void) =>
  taskEvents.on('imageEnhanced', ({ id, relatedImage }) => {
    const show = (work: Result) => (work.id === id ? readResult({ ...work, relatedImage }) : work)
    draft.setState(({ works, run }) => ({
      works: { ...works, items: works.items.map(show) },
      run: run && {
        ...run,
        tasks: run.tasks.map(task => ({ ...task, generation: task.generation && show(task.generation) })),
      },
    }))
  })
