/*
 * Draws records as titles whose text opens on demand, with buttons to clear them and to open or
 * close them all. Which ones are open is kept here by id, while the records belong to the caller.
 */
import { type ReactNode, useState } from 'react'
import { copyTextFunc } from '#/foundation/util/clipboard'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { say } from './say'
import styles from './TestTool.module.css'

interface RecordListProps {
  /**
   * Ids must be unique, because they serve as React keys and tell which records are open.
   */
  records: { id: string; title: string; text: string }[]
  /**
   * Has to empty the caller's own list; nothing is removed here.
   */
  onClear: () => void
  /** Further buttons beside "Clear". */
  children?: ReactNode
}

/** Lines that open to show all that belongs to them. */
export function RecordList({ records, onClear, children }: RecordListProps) {
  // Ids stay here after their records have gone. They match nothing then, but a record that
  // returns with the same id is open at once.
  const [openIds, setOpenIds] = useState<string[]>([])
  // `every` is true for an empty list, so the length is checked too; otherwise the button would
  // offer to collapse nothing. With records a and b and only a open this is false, and the button
  // opens both.
  const areAllOpen = records.length > 0 && records.every(({ id }) => openIds.includes(id))

  return (
    <>
      <div className={styles.actions}>
        <Button size="small" type="function" onClick={onClear}>
          {say('clear')}
        </Button>
        {children}
        <Button
          size="small"
          type="function"
          onClick={() => setOpenIds(areAllOpen ? [] : records.map(({ id }) => id))}
        >
          {say(areAllOpen ? 'collapseAll' : 'expandAll')}
        </Button>
      </div>
      <section className={styles.panel}>
        {records.length === 0 && <p className={styles.hint}>{say('nothingYet')}</p>}
        {records.map(({ id, title, text }) => {
          const isOpen = openIds.includes(id)
          return (
            <article key={id} className={styles.event}>
              <header>
                <span>{title}</span>
                <HeaderButton
                  icon="base-copy"
                  aria-label={say('copy')}
                  onClick={() => void copyTextFunc(text, say('copied'))}
                />
                <HeaderButton
                  icon={isOpen ? 'base-packUp' : 'base-expand'}
                  aria-label={say('details')}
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
