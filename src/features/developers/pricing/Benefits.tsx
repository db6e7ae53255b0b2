/*
 * Renders a table that compares the plans, with one row for each benefit and a second group for
 * those still to come. Columns have no ids of their own: the cells of a row match `PLANS` by
 * position. The level from outside decides which column is highlighted, in the head as in the
 * rows.
 */
import type { ReactNode } from 'react'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ApiLevel } from './apiPlans'
import styles from './Benefits.module.css'

/**
 * A text key is translated, a number is shown as it is, and a boolean becomes a check mark or a
 * cross.
 */
type Cell = TextKey | number | boolean

/**
 * The order is shared with the cells of every row and with the index in `Benefits`; a plan added
 * or moved here has to be so there too.
 */
const PLANS: TextKey[] = [
  'Commercial_PlanC_Free',
  'Commercial_PlanB_Pricing_Type_Basic_Description',
  'Commercial_PlanB_Pricing_Type_Pro_Description',
]

const VALIDITY = 'Commercial_PlanB_Validity_Month_Description'

/** What each plan includes, in the order of the plans. */
const ROWS: [name: TextKey, ...cells: Cell[]][] = [
  [
    'Commercial_PlanB_Credit_Description',
    'Commercial_PlanB_Check_In_Credit_Description',
    'Commercial_PlanB_Basic_Credit_Description',
    'Commercial_PlanB_Pro_Credit_Description',
  ],
  ['Commercial_PlanB_Qps_Description', 1, 1, 2],
  ['Commercial_PlanB_Remove_Watermark_Description', false, true, true],
  ['Commercial_PlanB_Multiple_Types_Description', false, true, true],
  ['Commercial_PlanB_HD_Pictures_Description', false, true, true],
  ['Commercial_PlanB_Validity_Description', VALIDITY, VALIDITY, VALIDITY],
]
const ROWS_TO_COME: typeof ROWS = [['Commercial_PlanB_Sub-account_Description', false, 3, 20]]

/**
 * Numbers are sorted out first, so a 0 would appear as a number and not as the cross for `false`.
 */
function show(cell: Cell, name: TextKey): ReactNode {
  if (typeof cell === 'number') return cell
  if (typeof cell === 'string') return i18n.get(cell)
  if (!cell) return <SvgIcon icon="base-close" size={16} className={styles.no} />
  // The icon is the cell's whole content, so it carries the name of the benefit for screen
  // readers.
  return <SvgIcon icon="base-check" size={20} className={styles.yes} aria-label={i18n.get(name)} />
}

/** The plans side by side, with the level that the prices above are of. */
export function Benefits({ level }: { level: ApiLevel }) {
  // Positions in `PLANS`: Pro is 2 and Basic 1. The free plan at 0 is never highlighted.
  const shown = level === 'Pro' ? 2 : 1
  const classAt = (index: number) => (index === shown ? styles.shown : undefined)
  // The first entry of a row is its name and key, the rest are cells, so the cells' index starts
  // at 0 like that of `PLANS`.
  const renderRow = ([name, ...cells]: (typeof ROWS)[number]) => (
    <tr key={name}>
      <th scope="row">{i18n.get(name)}</th>
      {cells.map((cell, index) => (
        <td key={PLANS[index]} className={classAt(index)}>
          {show(cell, name)}
        </td>
      ))}
    </tr>
  )
  return (
    <table className={styles.table}>
      <thead>
        <tr>
          <th scope="col">{i18n.get('Commercial_PlanB_Benefits_Description')}</th>
          {PLANS.map((plan, index) => (
            <th key={plan} scope="col" className={classAt(index)}>
              {i18n.get(plan)}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {ROWS.map(renderRow)}
        <tr>
          <th scope="rowgroup" className={styles.soon} colSpan={PLANS.length + 1}>
            {i18n.get('Commercial_PlanB_Coming_Soon_Description')}
          </th>
        </tr>
        {ROWS_TO_COME.map(renderRow)}
      </tbody>
    </table>
  )
}
