/*
 * Shows a clock button once the draft has any test works, and in its popover the works in two
 * grids. The button subscribes only to whether works exist, while the panel reads the app and the
 * whole list when it is open. Opening a work in either grid closes the popover through onLeave.
 */
import { useState } from 'react'
import { useStore } from 'zustand'
import type { Draft } from '#/domain/build/Draft'
import { versionWorks } from '#/domain/build/versionWorks'
import { ResultGrid } from '#/domain/runs/results/ResultGrid'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import styles from './TestHistoryButton.module.css'

/** Leads to what earlier tests have made: those of the present version, which can be covers, and before them all others. */
export function TestHistoryButton<Content>({ draft }: { draft: Draft<Content> }) {
  const [isOpen, setIsOpen] = useState(false)
  // The selector yields a boolean, so more works arriving do not render the button again.
  const hasWorks = useStore(draft, ({ works }) => works.items.length > 0)
  if (!hasWorks) return null
  return (
    <Popover
      trigger="click"
      position="br"
      offset={8}
      aria-label={i18n.get('Tasks_RecentPage_Title')}
      popupVisible={isOpen}
      onVisibleChange={setIsOpen}
      popup={() => <TestHistory draft={draft} onLeave={() => setIsOpen(false)} />}
    >
      <Button type="plain" icon="base-time" aria-label={i18n.get('Tasks_RecentPage_Title')} />
    </Popover>
  )
}

function TestHistory<Content>({ draft, onLeave }: { draft: Draft<Content>; onLeave: () => void }) {
  const app = useStore(draft, state => state.app)
  const list = useStore(draft, state => state.works)
  const { works } = versionWorks({ app, works: list })
  // Matches by object identity, so versionWorks must hand back entries of this list. With 5 loaded
  // works, 2 of them of this version, the grids get 2 and 3.
  const earlier = list.items.filter(work => !works.includes(work))
  // The first grid has hasMore forced to false, so further pages are asked for through the second,
  // which appears even without earlier works while list.hasMore holds.
  const more = () => void draft.loadMoreWorks()
  return (
    <div className={styles.panel}>
      {works.length > 0 && (
        <ResultGrid list={{ ...list, items: works, hasMore: false }} onMore={more} onOpen={onLeave} />
      )}
      {(earlier.length > 0 || list.hasMore) && (
        <>
          <p className={styles.note}>{i18n.get('Build_OldCovers_Text')}</p>
          <ResultGrid list={{ ...list, items: earlier }} onMore={more} onOpen={onLeave} />
        </>
      )}
    </div>
  )
}
