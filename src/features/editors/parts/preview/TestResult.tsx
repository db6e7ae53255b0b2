/*
 * Renders one section for the draft's test state: a waiting overlay, a failure notice or the
 * newest work of the present version. The draft's test field decides first, and works count only
 * when it is empty. The history button sits in the header whichever of these is shown.
 */
import type { Ref } from 'react'
import { useStore } from 'zustand'
import type { Draft } from '#/domain/build/Draft'
import { versionWorks } from '#/domain/build/versionWorks'
import { UNSAFE_CONTENT_CODE } from '#/domain/runs/model/taskTypes'
import { CurrentResult } from '#/domain/runs/results/CurrentResult'
import { codeOf } from '#/domain/runs/start/startRun'
import { GeneratingOverlay } from '#/domain/runs/wait/GeneratingOverlay'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { TestHistoryButton } from './TestHistoryButton'
import styles from './TestResult.module.css'

/** About as long as most tests take. */
const ESTIMATE_S = 12

interface TestResultProps<Content> {
  draft: Draft<Content>
  ref?: Ref<HTMLDivElement>
}

/** The latest test run of the open app, or what it has made. Nothing before the first. */
export function TestResult<Content>({ draft, ref }: TestResultProps<Content>) {
  const test = useStore(draft, state => state.test)
  const app = useStore(draft, state => state.app)
  const allWorks = useStore(draft, state => state.works)
  const { works } = versionWorks({ app, works: allWorks })
  // The first entry is taken as the newest, so this relies on the order of the works.
  const [latest] = works

  // A test that is present but not running counts as failed, so a successful run has to clear it
  // before its work can show.
  function renderResult() {
    if (test?.isRunning) {
      return (
        <div className={styles.coming}>
          <GeneratingOverlay generateDisabled={false} time={timeOf(test.since)} />
        </div>
      )
    }
    if (test) return <Failure problem={test.problem} />
    // If only other versions have works, latest is undefined and the section holds just its
    // header. The key mounts a fresh CurrentResult for each new work.
    return latest && <CurrentResult key={latest.id} result={latest} images={works} isInEditor />
  }

  if (!test && allWorks.items.length === 0) return null
  return (
    <section ref={ref} className={styles.result}>
      <header className={styles.header}>
        <h3 className={styles.title}>{i18n.get('Business_Result_Title')}</h3>
        <TestHistoryButton draft={draft} />
      </header>
      {renderResult()}
    </section>
  )
}

/**
 * Both durations get the same 12 seconds, and the start goes over as a string.
 */
const timeOf = (since: number) => ({
  startDate: String(since),
  actualDisplayTime: ESTIMATE_S,
  originalEstimatedTime: ESTIMATE_S,
})

/** The form keeps everything, and the button is ready again. */
function Failure({ problem }: { problem: unknown }) {
  // Refused content gets its own picture and words; any other problem gets the general failure.
  const isRefused = codeOf(problem) === UNSAFE_CONTENT_CODE
  return (
    <div className={styles.failed} role="status">
      <img
        src={isRefused ? brandResources.image.Pemby_Task_Nsfw : brandResources.image.Pemby_Task_Fail}
        alt=""
      />
      <p>{i18n.get(isRefused ? 'Common_Content_Inappropriate' : 'Business_GenerateFailed_Text')}</p>
    </div>
  )
}
