import { useState } from 'react'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { say } from './say'
import styles from './TestTool.module.css'

const readEvents = () => (window.__ORVO_EVENT_LOGS__ ?? []).toReversed()

/** What the page has reported, the newest first. */
export function EventPanel() {
  const [events, setEvents] = useState(readEvents)
  const [openIds, setOpenIds] = useState<string[]>([])
  const areAllOpen = events.length > 0 && openIds.length === events.length

  function clear() {
    window.__ORVO_EVENT_LOGS__ = []
    setEvents([])
  }

  return (
    <>
      <div className={styles.actions}>
        <Button size="small" type="function" onClick={clear}>
          {say('clear')}
        </Button>
        <Button size="small" type="function" onClick={() => setEvents(readEvents())}>
          {say('refresh')}
        </Button>
        <Button
          size="small"
          type="function"
          onClick={() => setOpenIds(areAllOpen ? [] : events.map(({ id }) => id))}
        >
          {say(areAllOpen ? 'collapseAll' : 'expandAll')}
        </Button>
      </div>
      <section className={styles.panel}>
        {events.length === 0 && <p className={styles.hint}>{say('noEvents')}</p>}
        {events.map(({ id, timestamp, theme, action, raw }) => {
          const text = JSON.stringify(raw, null, 2)
          const isOpen = openIds.includes(id)
          return (
            <article key={id} className={styles.event}>
              <header>
                <span>
                  {new Date(timestamp).toLocaleTimeString()} — {theme}/{action}
                </span>
                <HeaderButton
                  icon="base-copy"
                  aria-label={say('copy')}
                  onClick={() => void copyTextFunc(text, say('copied'))}
                />
                <HeaderButton
                  icon={isOpen ? 'base-packUp' : 'base-expand'}
                  aria-label="JSON"
                  aria-expanded={isOpen}
                  onClick={() =>
                    setOpenIds(isOpen ? openIds.filter(other => other !== id) : [...openIds, id])
                  }
                />
              </header>
              {isOpen && <pre dir="ltr">{text}</pre>}
            </article>
          )
        })}
      </section>
    </>
  )
}
