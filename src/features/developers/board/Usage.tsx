/*
 * Shows a month's usage: two charts, the single calls below them, and tools to choose the month,
 * export it and set a credit alert. Usage holds the chosen month, and everything below takes it as
 * a prop. The charts share one request for statistics, while UsageCalls loads its own pages. The
 * alert has a request of its own and doesn't depend on the month.
 */
import { useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { developerApi } from '#/foundation/api/developerApi'
import type { UsageStatistics } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Select } from '#/ui-kit/controls/Select'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { exportCalls } from './exportCalls'
import styles from './Usage.module.css'
import { UsageCalls } from './UsageCalls'
import { UsageChart } from './UsageChart'
import { listMonths, listUsageDays } from './usageDays'

/** What a developer's programs used in a month. */
export function Usage({ onPrices }: { onPrices: () => void }) {
  // Made once for each mount, so the choices stay the same while the page is open. The first month
  // is the one chosen at the beginning.
  const [months] = useState(() => listMonths())
  const [month, setMonth] = useState(months[0])
  const [isExporting, setIsExporting] = useState(false)

  // Exports the month that was chosen at the click. Choosing another one meanwhile doesn't change
  // the running export.
  async function save() {
    setIsExporting(true)
    await exportCalls(month)
    setIsExporting(false)
  }

  return (
    <>
      <h2 className={styles.title}>{i18n.get('Commercial_PlanB_UseInfo_Description')}</h2>
      <div className={styles.tools}>
        <h3 className={styles.monthly}>{i18n.get('Commercial_PlanB_UseInfo_Monthly_Usage_Title')}</h3>
        <AlertButton />
        <div className={styles.choice}>
          <Select
            aria-label={i18n.get('Commercial_PlanB_UseInfo_Monthly_Usage_Title')}
            options={months.map(key => ({ key, label: key }))}
            value={month}
            onChange={setMonth}
            className={styles.month}
          />
          <Button type="secondary" icon="base-download" loading={isExporting} onClick={save}>
            {i18n.get('Commercial_PlanB_UseInfo_Export_Button')}
          </Button>
        </div>
      </div>
      {/* Nothing of one month may stand under the name of another. */}
      <MonthOfCalls key={month} month={month} onPrices={onPrices} />
    </>
  )
}

/** Says whether somebody is warned before the credits run out, and leads to the settings. */
function AlertButton() {
  // The user's ID goes into the request for the setting. Until the setting has come, the button
  // has nothing to hand to the popup: a press does nothing, and the text is that of a disabled
  // alert. The popup gets reload as onSaved, so a saved change is fetched again and shows in this
  // button.
  const userId = useUserStore(state => state.getUserId())
  const { data, reload } = useReply('a credit alert', () => developerApi.getBalanceWarning(userId))
  return (
    <button
      type="button"
      className={styles.alert}
      data-on={data?.open || undefined}
      // Disabled, it would lose the focus that comes back from the settings.
      aria-disabled={!data}
      onClick={() => data && openStack(PopupId.BalanceWarningPopup, { setting: data, onSaved: reload })}
    >
      <SvgIcon icon="base-bell" size={16} />
      {i18n.get(
        data?.open
          ? 'Commercial_PlanB_UseInfo_Balance_Alert_Enabled'
          : 'Commercial_PlanB_UseInfo_Balance_Alert_Disabled',
      )}
      <span>{i18n.get('Commercial_PlanB_UseInfo_Balance_Setting')}</span>
    </button>
  )
}

/**
 * Its key in Usage is the month, so a change of month drops the old charts and calls together and
 * starts both requests anew.
 */
function MonthOfCalls({ month, onPrices }: { month: string; onPrices: () => void }) {
  const { data, isFailed, reload } = useReply('the usage of a month', () => developerApi.getUsage(month))
  // Without a connection the list fails, too: it is said once, and one press asks for both.
  if (isFailed) return <LoadFailure onRetry={reload} />
  // The calls are mounted whether or not the statistics have come, so the two load side by side
  // and only the charts wait behind a skeleton.
  return (
    <>
      {data ? <Charts month={month} data={data} /> : <Skeleton shape="picture" height={228} />}
      <UsageCalls month={month} onPrices={onPrices} />
    </>
  )
}

/**
 * Both charts are drawn from the same list of days: one reads its credits, the other its number of
 * requests. The totals are taken from the reply and aren't added up here.
 */
function Charts({ month, data }: { month: string; data: UsageStatistics }) {
  return (
    <div className={styles.charts}>
      <UsageChart
        look="bars"
        title={i18n.get('Commercial_PlanB_UseInfo_Credits_Consumption_Title')}
        total={data.creditConsumption}
        days={listUsageDays(month, data.statisticList, 'credit')}
      />
      <UsageChart
        look="curve"
        title={i18n.get('Commercial_PlanB_UseInfo_API_Request_Time_Title')}
        total={data.apiRequestTimes}
        days={listUsageDays(month, data.statisticList, 'times')}
      />
    </div>
  )
}
