/*
 * Shows what the last days brought a creator, as one button per metric and a chart of the chosen
 * one. One reply holds the days for all metrics, so choosing another only picks a different field
 * and asks the server nothing. Without apps, a picture and a text stand in for the numbers.
 */
import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { CreatorDay } from '#/foundation/api/records/posts'
import { useReply } from '#/foundation/api/useReply'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { brandResources } from '#/foundation/config/brandResources'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './CreatorDays.module.css'
import { DayChart } from './DayChart'

/**
 * Every field of a day but its date, so that listDays can read any of them as a number.
 */
type Metric = Exclude<keyof CreatorDay, 'dt'>

/**
 * The order here is the order of the buttons, and the first row is the one chosen at the start.
 */
const METRICS: { metric: Metric; title: TextKey; report: () => void }[] = [
  {
    metric: 'newRunCnt',
    title: 'Creator_Center_NewLaunches',
    report: () => tracker.action.creator_center_newruns_click({}),
  },
  {
    metric: 'newFansCnt',
    title: 'Creator_Center_NewFollower',
    report: () => tracker.action.creator_center_newfollower_click({}),
  },
  {
    metric: 'newLikedCnt',
    title: 'Creator_Center_NewLike',
    report: () => tracker.action.creator_center_newlikes_click({}),
  },
]

function explain(): void {
  tracker.action.creator_center_datadescription_click({})
  openStack(PopupId.DataExplainPopup)
}

/** What each of the last days brought. Before the first app there is nothing to count. */
export function CreatorDays({ hasApps }: { hasApps: boolean }) {
  // Numbers is mounted only for creators with apps, so its request isn't made for the others.
  return (
    <section>
      <div className={styles.head}>
        <h2>{i18n.get('Creator_Center_Dashboard_Title1')}</h2>
        {hasApps && (
          <button type="button" onClick={explain}>
            {i18n.get('Creator_Center_DataDescription1')}
          </button>
        )}
      </div>
      <p className={styles.words}>{i18n.get('Creator_Center_Dashboard_Title2')}</p>
      {hasApps ? <Numbers /> : <NoNumbers />}
    </section>
  )
}

/**
 * listDays turns the reply into dates and values: a day with newFansCnt -3 becomes 0, both in the
 * chart and on the button. The button shows the last entry, so the days must come oldest first; an
 * empty list shows 0.
 */
function Numbers() {
  const { data, isFailed, reload } = useReply('the days of a creator', userMarketApi.getCreatorStats)
  // Holds the row itself, not its name: aria-pressed compares by identity with the rows of
  // METRICS.
  const [chosen, setChosen] = useState(METRICS[0])
  // Metrics whose line has finished drawing. This is kept here because the chart is keyed by
  // metric and loses its own state with each change; coming back to a metric then shows its line
  // at once.
  const [drawn, setDrawn] = useState<Metric[]>([])
  const { metric, title } = chosen
  // Hearts and followers go, too: then a day has brought nothing.
  const listDays = (of: Metric) =>
    (data?.stats ?? []).map(day => ({ dt: day.dt, value: Math.max(0, day[of]) }))

  if (isFailed) return <FailureLine className={styles.failure} onRetry={reload} />
  return (
    <>
      <div className={styles.metrics} aria-busy={!data}>
        {METRICS.map(row => (
          <button
            key={row.metric}
            type="button"
            aria-pressed={row === chosen}
            onClick={() => {
              // Reports each click, even on the metric that is already chosen.
              row.report()
              setChosen(row)
            }}
          >
            <b>
              {data ? (
                formatNumber(listDays(row.metric).at(-1)?.value ?? 0)
              ) : (
                <Skeleton width={44} height={12} />
              )}
            </b>
            {i18n.get(row.title)}
          </button>
        ))}
      </div>
      {data ? (
        <DayChart
          key={metric}
          title={i18n.get(title)}
          days={listDays(metric)}
          isDrawn={drawn.includes(metric)}
          onDrawn={() => setDrawn([...drawn, metric])}
        />
      ) : (
        <Skeleton shape="picture" height={212} />
      )}
    </>
  )
}

const NoNumbers = () => (
  <div className={styles.none}>
    <img src={brandResources.image.Pemby_App_Empty} alt="" />
    <h3>{i18n.get('Creator_Data_Default1')}</h3>
    <p>{i18n.get('Creator_Data_Default2')}</p>
  </div>
)
