/*
 * Lists the runs that the session has noted as its own. The session holds only trace ids; each row
 * looks up its task in the task store and follows it from there, so a row can exist before its
 * task does.
 */
import type { TraceId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { readProgress } from '../model/taskDisplay'
import { TaskState } from '../model/taskTypes'
import { useSessionStore } from '../session/useAppSession'
import { useServerWord } from '../tasks/useServerWord'
import { useTaskStore } from '../tasks/useTaskStore'
import { GeneratingOverlay } from '../wait/GeneratingOverlay'
import { CurrentResult } from './CurrentResult'
import styles from './ResultsPanel.module.css'

/** What has come of the runs that were started on this screen, latest first; nothing before the first. */
export function ResultsPanel({ className }: { className?: string }) {
  const runs = useSessionStore(state => state.ownRuns)
  if (runs.length === 0) return null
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

function RunResults({ traceId }: { traceId: TraceId }) {
  // Finds nothing while the id is known but the task is not in the store yet; the overlay below
  // covers that time.
  const task = useTaskStore(({ tasks }) => tasks.find(each => each.traceId === traceId))
  useServerWord(task, task?.isDone === true)
  // Comes before the check for a missing task: a deleted run leaves no trace, while an unknown one
  // counts as on its way.
  if (task?.state === TaskState.DELETED) return null
  if (!task) {
    return (
      <div className={styles.coming}>
        <GeneratingOverlay {...readProgress(undefined)} />
      </div>
    )
  }
  const { images } = task
  // Each result also gets the whole list of its task, itself included. A task without images draws
  // nothing.
  return images.map(result => <CurrentResult key={result.id} result={result} images={images} />)
}
