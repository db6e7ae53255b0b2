import { useStore } from 'zustand'
import { ResultGrid } from '#/domain/runs/results/ResultGrid'
import { WorkCorner } from '#/domain/runs/results/WorkCorner'
import { i18n } from '#/foundation/i18n/i18n'
import type { Draft } from '../Draft'
import { versionWorks } from '../versionWorks'

const COLUMNS = 4

interface TestHistoryProps<Content> {
  draft: Draft<Content>
  /** One of them is opened. */
  onLeave: () => void
}

/** What test runs of an open app have made: with its present version, any of which can be the cover, and before. */
export function TestHistory<Content>({ draft, onLeave }: TestHistoryProps<Content>) {
  const app = useStore(draft, state => state.app)
  const list = useStore(draft, state => state.works)
  const { works: present } = versionWorks({ app, works: list })
  const earlier = list.items.filter(work => !present.includes(work))
  return (
    <ResultGrid
      list={list}
      parts={[{ results: present }, { title: i18n.get('Build_OldCovers_Text'), results: earlier }]}
      columns={COLUMNS}
      onMore={() => void draft.loadMoreWorks()}
      onLeave={onLeave}
      renderCorner={work => <WorkCorner work={work} isSharpenable={work.appVersionId === app.versionId} />}
    />
  )
}
