/*
 * Lists the payments between two days, with a button for the invoice of each where an invoice
 * seller is configured. Payments holds two ranges: the one in the field, which may be half chosen,
 * and the last complete one, which is passed to PaymentList. PaymentList asks the server and then
 * draws a list on phones or a table elsewhere.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import { developerApi } from '#/foundation/api/developerApi'
import type { PaymentRecord } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { settings } from '#/foundation/config/settings'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { SERVER_ZONE, serverText } from '#/foundation/util/serverText'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { InvoiceButton } from '../invoice/InvoiceButton'
import { DayRange, type Range } from './DayRange'
import styles from './Payments.module.css'
import table from './table.module.css'

const MONTHS_SHOWN = 3
const DAY = 'YYYY-MM-DD'

/** 990 cents are "9.9 USD". */
const showAmount = ({ paidAmount, paidUnit }: PaymentRecord) =>
  `${paidAmount / 100} ${paidUnit.toUpperCase()}`

/** What was paid between two days, with the invoices. */
export function Payments() {
  // Days are the server's, as on the invoices: by another clock, a payment could stand on a day that isn't its own.
  const [range, setRange] = useState<Range>(() => {
    // Going back by months keeps to days that exist: three months before 31 May is the last day of
    // February.
    const today = dayjs(serverText())
    return { start: today.subtract(MONTHS_SHOWN, 'month').format(DAY), end: today.format(DAY) }
  })
  // While a day is missing, the last complete choice stays.
  const [shown, setShown] = useState(range)

  // The first click in the calendar empties the end, and the clear button empties both days.
  // Neither starts a request: the list on show stays until both days are there.
  function change(next: Range) {
    setRange(next)
    if (next.start && next.end) setShown(next)
  }

  return (
    <>
      <DayRange value={range} onChange={change} />
      <PaymentList key={`${shown.start} ${shown.end}`} {...shown} />
    </>
  )
}

/**
 * Payments gives it the two days as its key, so another range mounts a new list with its own
 * request, and payments of the old range can't stand under the new one. The times added to the
 * days include both ends: a range of one day runs from its first second to its last.
 */
function PaymentList({ start, end }: Range) {
  const { data, isFailed, reload } = useReply('payments of a developer', () =>
    developerApi.getPayments(`${start} 00:00:00`, `${end} 23:59:59`),
  )
  // Has to come before the check for data, or a request that failed without any would show the
  // skeleton instead of the retry.
  if (isFailed) return <FailureLine onRetry={reload} />
  if (!data) return <Skeleton shape="picture" height={132} />
  // A reply without a list is treated like an empty one.
  const payments = data.paymentRecordList ?? []
  if (payments.length === 0) return <p className={styles.none}>{i18n.get('API_NoPayments_Text')}</p>
  if (!platform.isPhone) return <PaymentTable payments={payments} />
  return (
    <>
      <ul className={styles.payments}>
        {payments.map(payment => (
          <li key={payment.id}>
            <div>
              <bdi className={styles.amount}>{showAmount(payment)}</bdi>
              <p className={styles.facts}>
                <bdi>{payment.paidTime.split(' ')[0]}</bdi> · <bdi>{payment.paidMethod}</bdi>
              </p>
              <p className={styles.facts}>
                ID <bdi>{payment.id}</bdi>
              </p>
            </div>
            {settings.invoiceSeller && <InvoiceButton paymentId={payment.id} />}
          </li>
        ))}
      </ul>
      {settings.invoiceSeller && (
        <p className={styles.note}>{i18n.get('Commercial_PlanB_InvoicesNotVAT_Description')}</p>
      )}
    </>
  )
}

/**
 * Head and cells of PaymentTable are both drawn from this list, so its order is the order of the
 * columns. The titles are the React keys and must differ. The ID and the invoice aren't in here:
 * they are written in the table itself, the latter because it depends on the settings and is a
 * button, not text.
 */
const COLUMNS: { title: TextKey; more?: string; show: (payment: PaymentRecord) => string }[] = [
  { title: 'Commercial_PlanB_Payment_Method_Description', show: ({ paidMethod }) => paidMethod },
  {
    title: 'Commercial_PlanB_Payment_Time_Description',
    more: SERVER_ZONE,
    // Shown as it came, without conversion, which is why the head names the server's zone. The
    // list on phones keeps only the part before the space, the day.
    show: ({ paidTime }) => paidTime,
  },
  { title: 'Commercial_PlanB_Payment_Amount_Description', show: showAmount },
]

/**
 * The head and each row ask for the same setting before they add the invoice column, which keeps
 * their cells in line.
 */
function PaymentTable({ payments }: { payments: PaymentRecord[] }) {
  // Serves as the tooltip and as the name of its button, since an icon alone tells a screen reader
  // nothing.
  const note = i18n.get('Commercial_PlanB_InvoicesNotVAT_Description')
  return (
    <div className={styles.scroller}>
      <table className={table.table}>
        <thead>
          <tr>
            <th scope="col">ID</th>
            {COLUMNS.map(({ title, more }) => (
              <th key={title} scope="col">
                {i18n.get(title)} {more && <bdi>({more})</bdi>}
              </th>
            ))}
            {settings.invoiceSeller && (
              <th scope="col">
                {i18n.get('Commercial_PlanB_Payment_Invoices_Description')}{' '}
                <Tooltip content={note}>
                  <button type="button" className={styles.about} aria-label={note}>
                    <SvgIcon icon="base-info" size={16} />
                  </button>
                </Tooltip>
              </th>
            )}
          </tr>
        </thead>
        <tbody>
          {payments.map(payment => (
            <tr key={payment.id}>
              <td>{payment.id}</td>
              {COLUMNS.map(({ title, show }) => (
                <td key={title}>
                  <bdi>{show(payment)}</bdi>
                </td>
              ))}
              {settings.invoiceSeller && (
                <td>
                  <InvoiceButton paymentId={payment.id} />
                </td>
              )}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  )
}
