/*
 * Greets the developer and lists the figures of the dashboard reply, from the plan to the used
 * credits. FIGURES pairs each title with a function that turns the reply into text, and Overview
 * runs through it for both the loading and the loaded state. The titles therefore stand from the
 * beginning, and only the values are skeletons until data comes. A failure replaces the whole list
 * with a line to retry.
 */
import { useCreditSum } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { developerApi } from '#/foundation/api/developerApi'
import type { PaymentDashboard } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { DateTime } from '#/foundation/util/DateTime'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './Overview.module.css'

/**
 * Stands for a value that the reply doesn't have.
 */
const MISSING = '-'
/** How the server calls credits that were bought without a plan. */
const CREDIT_PACK = 'Credits Package'

/**
 * Only the credit pack is translated. Any other line is shown as the server wrote it.
 */
const nameProduct = (line: string) =>
  line.trim() === CREDIT_PACK ? i18n.get('Commercial_PlanB_Current_Credits_Package') : line

/**
 * Zero is a number and is shown as such. Strings pass unformatted, and only null and undefined
 * become the dash.
 */
const showNumber = (value?: number | string | null) =>
  typeof value === 'number' ? formatNumber(value) : (value ?? MISSING)

const FIGURES: { title: TextKey; show: (dashboard: PaymentDashboard) => string }[] = [
  {
    title: 'Commercial_PlanB_Current_Subscription_Description',
    // The server may name several products, one on each line. Each is translated by itself, and
    // the line breaks stay.
    show: ({ currentProduct }) => currentProduct?.split('\n').map(nameProduct).join('\n') ?? MISSING,
  },
  {
    title: 'Commercial_PlanB_Expiry_Date_Description',
    show: ({ currentExpireDate }) =>
      currentExpireDate ? DateTime.from(currentExpireDate).format('YYYY-MM-DD') : MISSING,
  },
  {
    title: 'Commercial_PlanB_Remain_Credits_Description',
    show: ({ remainPoints }) => showNumber(remainPoints),
  },
  {
    title: 'Commercial_PlanB_Remain_Credits_Used_Description',
    show: ({ usedPoints }) => showNumber(usedPoints),
  },
]

/** The plan and the credits. */
export function Overview() {
  const username = useUserStore(state => state.userState.userName ?? '')
  // They stand in the page's header, too, and change there at once.
  const credits = useCreditSum().effective
  // The sum is only handed to useReply here. The credits on show come from the reply.
  const { data, isFailed, reload } = useReply('the plan of a developer', developerApi.getDashboard, credits)
  return (
    <>
      <h2 className={styles.welcome}>{i18n.get('Commercial_PlanB_Tag_Welcome_Description', { username })}</h2>
      {isFailed ? (
        <FailureLine onRetry={reload} />
      ) : (
        <dl className={styles.figures} aria-busy={!data}>
          {FIGURES.map(({ title, show }) => (
            <div key={title}>
              <dt>{i18n.get(title)}</dt>
              <dd>{data ? <bdi>{show(data)}</bdi> : <Skeleton width="60%" height={14} />}</dd>
            </div>
          ))}
        </dl>
      )}
    </>
  )
}
