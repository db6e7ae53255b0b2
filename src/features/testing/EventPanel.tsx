/*
 * Shows the events logged in a global array on `window` as records that open. The list is a
 * snapshot taken on mount and on refresh, so an event that arrives in between stays unseen until
 * the next refresh.
 */
import { useState } from 'react'
import { Button } from '#/ui-kit/controls/Button'
import { RecordList } from './RecordList'
import { say } from './say'

/**
 * `toReversed` works on a copy, so the global log keeps its own order.
 */
const readEvents = () =>
  (window.__ORVO_EVENT_LOGS__ ?? []).toReversed().map(({ id, timestamp, theme, action, raw }) => ({
    id,
    title: `${new Date(timestamp).toLocaleTimeString()} — ${theme}/${action}`,
    text: JSON.stringify(raw, null, 2),
  }))

/** What the page has reported, the newest first. */
export function EventPanel() {
  const [events, setEvents] = useState(readEvents)

  function clear() {
    // The log and the snapshot are emptied together; with the log left full, the next refresh
    // would bring the old events back.
    window.__ORVO_EVENT_LOGS__ = []
    setEvents([])
  }

  return (
    <RecordList records={events} onClear={clear}>
      <Button size="small" type="function" onClick={() => setEvents(readEvents())}>
        {say('refresh')}
      </Button>
    </RecordList>
  )
}
