import { type ReactNode, useEffect } from 'react'
import { readProgress } from '#/domain/runs/model/taskDisplay'
import { TaskState } from '#/domain/runs/model/taskTypes'
import { CurrentResult } from '#/domain/runs/results/CurrentResult'
import { runsOfWindow } from '#/domain/runs/session/runsOfWindow'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { markTaskRead } from '#/domain/runs/tasks/markTaskRead'
import { useServerWord } from '#/domain/runs/tasks/useServerWord'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import { GeneratingOverlay } from '#/domain/runs/wait/GeneratingOverlay'
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { useIsCovered } from '#/navigation/useIsCovered'
import styles from './ResultsPanel.module.css'

interface ResultsPanelProps {
  /** Stands there while there is none. */
  children: ReactNode
  className?: string
}

/** What has come of the runs that were started on this screen, latest first. */
export function ResultsPanel({ children, className }: ResultsPanelProps) {
  const runs = useSessionStore(state => state.ownRuns)
  useRunsOfWindow()
  // Deleted elsewhere, a task stays in the list for a while.
  const isEmpty = useTaskStore(({ tasks }) =>
    runs.every(run => tasks.some(({ traceId, state }) => traceId === run && state === TaskState.DELETED)),
  )
  if (isEmpty) return children
  return (
    <section className={className} aria-label={i18n.get('Business_Result_Title')}>
      <h2 className={styles.title}>{i18n.get('Business_Result_Title')}</h2>
      <div className={styles.runs}>
        {runs.map(traceId => (
          <RunResults key={traceId} traceId={traceId} />
        ))}
      </div>
    </section>
  )
}

/** After a reload, back in an app that was left, or led there by a run from elsewhere, its runs of this window are there. */
function useRunsOfWindow() {
  const session = useSessionStore()
  const appId = useSessionStore(state => state.app?.resource.id)
  const latestTask = useTaskStore(({ tasks }) => tasks[0]?.traceId)
  useEffect(() => {
    if (!appId || !latestTask) return
    const noted = runsOfWindow.read()
    const found = useTaskStore.getState().tasks.filter(({ traceId, state, images: [image] }) => {
      return image?.appId === appId && state !== TaskState.DELETED && noted.includes(traceId)
    })
    if (found.length === 0) return
    const known = found.map(({ traceId }) => traceId)
    // What is in no list yet is the latest.
    session.setState(({ ownRuns }) => ({
      ownRuns: [...ownRuns.filter(run => !known.includes(run)), ...known],
    }))
  }, [session, appId, latestTask])
}

function RunResults({ traceId }: { traceId: TraceId }) {
  const task = useTaskStore(({ tasks }) => tasks.find(each => each.traceId === traceId))
  const isCovered = useIsCovered()
  useServerWord(task, task?.isDone === true)
  useEffect(() => {
    if (task && !isCovered) markTaskRead(task)
  }, [task, isCovered])
  if (task?.state === TaskState.DELETED) return null
  if (!task) {
    return (
      <div className={styles.coming}>
        <GeneratingOverlay {...readProgress(undefined)} />
      </div>
    )
  }
  const { images } = task
  return images.map(result => <CurrentResult key={result.id} result={result} images={images} />)
}
