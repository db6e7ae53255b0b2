/*
 * Shows in the editor what test runs have brought, read live from the draft's store. An entry in
 * `test` comes before finished works: it appears as a wait while it runs and as a failure
 * afterwards, and the latest work is shown when there is no such entry. The draft's kind supplies
 * the proportions of the box and the guess of how long the wait will be.
 */
import type { CSSProperties, Ref } from 'react'
import { useStore } from 'zustand'
import { useShallow } from 'zustand/react/shallow'
import { MorePopoverButton } from '#/domain/runs/actions/MorePopoverButton'
import { CurrentResult } from '#/domain/runs/results/CurrentResult'
import { FailedRun } from '#/domain/runs/results/FailedRun'
import { codeOf } from '#/domain/runs/start/startRun'
import { GeneratingOverlay } from '#/domain/runs/wait/GeneratingOverlay'
import type { Ms } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import type { Draft } from '../Draft'
import { TestHistory } from './TestHistory'
import styles from './TestResults.module.css'

/** About as long as most tests take. */
const USUAL_S = 12

interface TestResultsProps<Content> {
  draft: Draft<Content>
  ref?: Ref<HTMLElement>
  className?: string
}

/**
 * What has come of the last test run of an open app, and behind a button of all others; nothing before the first.
 */
export function TestResults<Content>({ draft, ref, className }: TestResultsProps<Content>) {
  const test = useStore(draft, state => state.test)
  const works = useStore(draft, state => state.works.items)
  // Compared by width and height, so a shape object that is built anew with the same numbers
  // causes no further render.
  const { width, height } = useStore(draft, useShallow(draft.kind.resultShape))
  // A kind may have no guess at all, or none for this content; both lead to the usual 12 seconds.
  const seconds = useStore(draft, ({ content }) => draft.kind.guessSeconds?.(content) ?? USUAL_S)
  // The list has its newest work in front. The early return has to stay below the store hooks,
  // which React needs in the same order at each render.
  const [latest] = works
  if (!test && !latest) return null

  const title = i18n.get('Business_Result_Title')
  return (
    <section ref={ref} aria-label={title} className={className}>
      <header className={styles.head}>
        <h3>{title}</h3>
        <MorePopoverButton
          text={i18n.get('Tasks_RecentPage_Title')}
          icon="base-time"
          popup={close => <TestHistory draft={draft} onLeave={close} />}
        />
      </header>
      {test ? (
        <div className={styles.place} style={{ '--ratio': width / height } as CSSProperties}>
          {test.isRunning ? (
            <GeneratingOverlay time={timeOf(test.since, seconds)} generateDisabled={false} />
          ) : (
            <FailedRun code={codeOf(test.problem)} />
          )}
        </div>
      ) : (
        <CurrentResult result={latest} images={works} isInEditor />
      )}
    </section>
  )
}

/**
 * The overlay takes its start as text. Both durations get the same guess, so a test of 12 seconds
 * is shown and estimated as 12.
 */
const timeOf = (since: Ms, seconds: number) => ({
  startDate: String(since),
  actualDisplayTime: seconds,
  originalEstimatedTime: seconds,
})
