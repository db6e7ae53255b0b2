import { useEffect } from 'react'
import { ResultGrid } from '#/domain/runs/results/ResultGrid'
import { useAppSession } from '#/domain/runs/session/useAppSession'

const COLUMNS = 3

/** What the user has made with the app of the screen around, latest first. An enhanced picture and its plain one are one. */
export function AppHistoryPanel({ onLeave }: { onLeave: () => void }) {
  const { results, loadMoreResults } = useAppSession()
  useEffect(() => void loadMoreResults(), [loadMoreResults])
  return (
    <ResultGrid list={results} columns={COLUMNS} onMore={() => void loadMoreResults()} onLeave={onLeave} />
  )
}
