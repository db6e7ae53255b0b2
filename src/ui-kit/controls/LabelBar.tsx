/*
 * Shows labels as chips in a scrolling row, with a button beside it that opens the full list. The
 * owner holds the choice: a press reports the id, and the row scrolls once activeId comes back
 * changed.
 */
import { useEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { scrollToMiddle } from '#/ui-kit/lists/scrollToMiddle'
import { Chip } from './Chip'
import styles from './LabelBar.module.css'

interface LabelBarProps {
  labels: readonly { id: string; name: string }[]
  activeId: string
  onChange: (labelId: string) => void
  /** Shows all labels at once. */
  onOpen: () => void
}

/** A list's labels in a row that runs off the edge. The chosen one is always in sight. */
export function LabelBar({ labels, activeId, onChange, onOpen }: LabelBarProps) {
  const rowRef = useRef<HTMLDivElement>(null)

  // The number of labels counts too, so that labels arriving after the first render still bring
  // the chosen one into view.
  useEffect(() => {
    const row = rowRef.current
    // Found by its attribute, so this depends on Chip setting aria-pressed when selected. Without
    // a match the row stays where it is.
    const chip = row?.querySelector('[aria-pressed="true"]')
    if (row && chip) scrollToMiddle(row, chip)
  }, [activeId, labels.length])

  return (
    <div className={styles.bar}>
      <div ref={rowRef} className={styles.row}>
        {labels.map(({ id, name }) => (
          <Chip key={id} selected={id === activeId} onClick={() => onChange(id)}>
            {name}
          </Chip>
        ))}
      </div>
      <button
        type="button"
        className={styles.open}
        aria-label={i18n.get('Tag_SelectCategory_Text')}
        onClick={onOpen}
      >
        <SvgIcon icon="base-arrowDonw" size={20} />
      </button>
    </div>
  )
}
