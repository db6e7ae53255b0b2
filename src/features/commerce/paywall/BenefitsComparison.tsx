/*
 * Builds a table with one column per tier in `VIP_TIERS` and one line per entry of `ROWS`. An
 * entry with a function has it called for each tier, with that tier's limit of tasks at once; an
 * entry without one gets a tick in every column. `ROWS` holds text keys, not texts, so they are
 * looked up while the page renders. A new benefit therefore needs only a new entry.
 */
import type { ReactNode } from 'react'
import { UserType } from '#/account/model/userType'
import { useCreditsStore } from '#/account/useCreditsStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Header } from '#/ui-kit/controls/Header'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BenefitsComparison.module.css'
import { CREDITS_PER_DAY, TIER_NAMES, VIP_TIERS, type VipTier } from './vipBenefits'

/** Each benefit with what it amounts to; a tick where both plans have all of it. */
const ROWS: [name: TextKey, amountOf?: (tier: VipTier, tasksAtOnce: number) => ReactNode][] = [
  ['Business_Comparison_Benefit1', tier => `${CREDITS_PER_DAY[tier]}/${i18n.get('Business_Day')}`],
  ['Business_Comparison_Benefit2', (_, tasksAtOnce) => tasksAtOnce],
  ['Business_Comparison_Benefit3'],
  ['Business_Comparison_Benefit4'],
  ['Business_Comparison_Benefit5'],
  ['Business_Comparison_Benefit6'],
]

/** The two plans side by side. */
export function BenefitsComparison() {
  // Two selectors that each return a number: the page renders again only if a limit changes. A
  // single selector returning an object built on the spot would give a new reference at each call,
  // which zustand takes for a change.
  const standardLimit = useCreditsStore(state => state.getConcurrentLimitation(UserType.STANDARD))
  const plusLimit = useCreditsStore(state => state.getConcurrentLimitation(UserType.PLUS))
  // Keyed by user type so that a cell can find its limit by its column's tier. A tier added to
  // `VIP_TIERS` needs an entry here too.
  const limits = { [UserType.STANDARD]: standardLimit, [UserType.PLUS]: plusLimit }
  return (
    <div className={styles.page} data-tone="night">
      <Header
        title={i18n.get('Business_Member_Benefits')}
        onBack={() => void popStack(PopupId.BenefitsComparisonPopup)}
      />
      <table className={styles.table}>
        <thead>
          <tr>
            <th scope="col">{i18n.get('Business_Benefits_Upper')}</th>
            {VIP_TIERS.map(tier => (
              <th key={tier} scope="col">
                {TIER_NAMES[tier]}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {ROWS.map(([name, amountOf]) => (
            <tr key={name}>
              <th scope="row">{i18n.get(name)}</th>
              {VIP_TIERS.map(tier => (
                <td key={tier}>
                  {amountOf ? (
                    <bdi>{amountOf(tier, limits[tier])}</bdi>
                  ) : (
                    <SvgIcon icon="base-check" size={20} aria-label={i18n.get(name)} />
                  )}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  )
}
