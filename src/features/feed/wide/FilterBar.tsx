/*
 * Draws a menu of orders and a strip of labels for whichever wall uses it. It holds no choice
 * itself: order and label come in as props, and a press goes out through onSort and onLabel. Its
 * one side effect is to write the label in force to session storage.
 */
import { type ReactNode, useEffect } from 'react'
import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import type { TrackClickClass } from '#/foundation/markers'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { ScrollTabs } from '#/ui-kit/controls/ScrollTabs'
import { ChoiceMenu } from '#/wide-kit/ChoiceMenu'
import styles from './FilterBar.module.css'
import { FilterSkeleton } from './FilterSkeleton'

/**
 * Sort is one type for the choices, the current value and the callback, so a bar cannot mix the
 * orders of two walls.
 */
interface FilterBarProps<Sort extends number> {
  sorts: readonly { key: Sort; text: TextKey; clickClass: TrackClickClass }[]
  sort: Sort
  labels: readonly Label[]
  labelId: Id
  isLoading: boolean
  onSort: (sort: Sort) => void
  onLabel: (id: Id) => void
  /** Stands at the end of the bar. */
  children?: ReactNode
}

/** Events name the label of the wall that shows. */
function noteLabel(id: Id, name = 'All'): void {
  // An empty id is stored as 'All'. The name falls back only when undefined, as when no label has
  // the id.
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_ID, id || 'All')
  encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_NAME, name)
}

/** An order and a label for the wall below. Where no labels came, all is shown in its usual order. */
export function FilterBar<Sort extends number>(props: FilterBarProps<Sort>) {
  const { sorts, sort, labels, labelId, isLoading } = props
  const labelName = labels.find(({ id }) => id === labelId)?.name
  useEffect(() => {
    // Nothing is written before labels are there. The comparison in the dependencies keeps a new
    // array with the same label from writing again. The effect must stay above the early returns,
    // as hooks have to run on each render.
    if (labels.length > 0) noteLabel(labelId, labelName)
  }, [labels.length > 0, labelId, labelName])

  if (isLoading) return <FilterSkeleton />
  if (labels.length === 0) return null

  return (
    <div className={styles.bar}>
      <ChoiceMenu
        isPlain
        choices={sorts.map(({ key, text, clickClass }) => ({ value: key, text, className: clickClass }))}
        value={sort}
        onChoose={props.onSort}
      />
      <ScrollTabs
        aria-label={i18n.get('Tag_SelectCategory_Text')}
        tabs={labels.map(({ id, name }) => ({ key: id, name }))}
        activeKey={labelId}
        onChange={props.onLabel}
        className={styles.labels}
      />
      {props.children}
    </div>
  )
}
