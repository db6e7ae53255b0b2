/*
 * Shows the calls of one month in a table that grows page by page. Each mounted UsageCalls creates
 * a small store of its own, which holds the pages so far and the loadMore that adds to them. An
 * effect asks for the first page, and PagedItems receives the same loadMore for the others. When
 * the month has no calls, NoCalls takes the place of the table and looks up the plan to choose its
 * text.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { createStore, useStore } from 'zustand'
import { PagedItems } from '#/domain/apps/lists/PagedItems'
import { developerApi } from '#/foundation/api/developerApi'
import type { ApiAction, UsageRecord } from '#/foundation/api/records/developers'
import { useReply } from '#/foundation/api/useReply'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { SERVER_ZONE } from '#/foundation/util/serverText'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import table from './table.module.css'
import styles from './UsageCalls.module.css'

/**
 * Calls that are asked for with each request.
 */
const PAGE_SIZE = 10

const GENERATE = 'Commercial_PlanB_UseInfo_Action_Generate'
/**
 * Several actions of the server share one text, and an empty action counts as generating, too. An
 * action that isn't listed has no title, and its cell stays empty.
 */
const ACTIONS: Partial<Record<ApiAction | '', TextKey>> = {
  '': GENERATE,
  'Form Filter': GENERATE,
  'Node Filter': GENERATE,
  'Image to video': GENERATE,
  Enhance: 'Commercial_PlanB_UseInfo_Action_Enhance',
}

/**
 * The head and the rows both run through this list, so a column is added or moved in one place.
 * The titles are the React keys and must differ.
 */
const COLUMNS: { title: TextKey; more?: string; show: (call: UsageRecord) => ReactNode }[] = [
  {
    title: 'Commercial_PlanB_UseInfo_Time_Title',
    // The server counts its months and days by this clock. By another, calls would stand in a month that isn't theirs.
    more: SERVER_ZONE,
    show: ({ requestDate }) => <bdi>{requestDate}</bdi>,
  },
  {
    title: 'Commercial_PlanB_UseInfo_Filters_Title',
    show: ({ shortId }) => <AppAddress shortId={shortId} />,
  },
  {
    title: 'Commercial_PlanB_UseInfo_Credits_Consumption_Title',
    show: ({ integral }) => formatNumber(integral),
  },
  { title: 'Commercial_PlanB_UseInfo_Return_Code_Title', show: ({ code }) => code },
  {
    title: 'Commercial_PlanB_UseInfo_Action_Title',
    show: ({ action }) => {
      const title = ACTIONS[action]
      // The check lets an unlisted action through as undefined, which React draws as nothing.
      return title && i18n.get(title)
    },
  },
  {
    title: 'Commercial_PlanB_UseInfo_Remark_Title',
    // The text key is built from the code: 0 looks for Commercial_PlanB_UseInfo_Code_0. A new code
    // needs a text under such a key to have a remark.
    show: ({ code }) => i18n.find(`Commercial_PlanB_UseInfo_Code_${code}`),
  },
]

/**
 * A call without an ID gets a dash instead of a link to the start page. The ID is encoded in the
 * link, but readable in the text.
 */
function AppAddress({ shortId }: { shortId: string }) {
  if (!shortId) return '-'
  return (
    <a href={localizePath(`/${encodeURIComponent(shortId)}`)} target="_blank" rel="noreferrer">
      <bdi>{`${window.location.host}/${shortId}`}</bdi>
    </a>
  )
}

/**
 * The month is fixed when the store is made, and every page is asked for with it.
 */
function createCalls(consumeDate: string) {
  return createStore<{ calls: PagedList<UsageRecord>; loadMore: () => Promise<void> }>()((set, get) => {
    // pagedList keeps its list in this store: it reads through get, so it sees the present list
    // and not the one from the beginning, and each write makes UsageCalls render again.
    const { loadMore } = pagedList<UsageRecord>({
      read: () => get().calls,
      write: calls => set({ calls }),
      // lastValue marks where the next page goes on.
      request: ({ lastValue }) => developerApi.getCalls({ consumeDate, lastValue, pageSize: PAGE_SIZE }),
      // The same value is the key of the table row, so it has to be unique among the calls.
      getId: call => call.value,
    })
    return { calls: emptyList(), loadMore }
  })
}

/** Each request of a month with what came of it. */
export function UsageCalls({ month, onPrices }: { month: string; onPrices: () => void }) {
  // Only the first month counts: a later one wouldn't reach the store. That works because
  // MonthOfCalls is mounted anew for each month.
  const [store] = useState(() => createCalls(month))
  const { calls, loadMore } = useStore(store)
  // Loads the first page. loadMore stays the same function as long as the store lives, so new
  // pages don't set off the effect again.
  useEffect(() => {
    void loadMore()
  }, [loadMore])

  return (
    <div className={styles.calls}>
      <PagedItems
        list={calls}
        loadMore={loadMore}
        skeleton={<Skeleton shape="picture" height={200} />}
        empty={<NoCalls onPrices={onPrices} />}
      >
        {items => (
          <table className={classNames(table.table, styles.table)}>
            <thead>
              <tr>
                {COLUMNS.map(({ title, more }) => (
                  <th key={title} scope="col">
                    {i18n.get(title)} {more && <bdi>({more})</bdi>}
                  </th>
                ))}
              </tr>
            </thead>
            <tbody>
              {items.map(call => (
                <tr key={call.value} data-failed={call.code !== 0 || undefined}>
                  {COLUMNS.map(({ title, show }) => (
                    <td key={title}>{show(call)}</td>
                  ))}
                </tr>
              ))}
            </tbody>
          </table>
        )}
      </PagedItems>
    </div>
  )
}

/** Whoever has bought nothing yet is led to the plans. */
function NoCalls({ onPrices }: { onPrices: () => void }) {
  // Asked for only once the list has turned out to be empty, as nothing else here needs the plan.
  const { data } = useReply('the plan of a developer', developerApi.getDashboard)
  // False while the plan is loading or if it can't be loaded. The neutral text is shown then, and
  // the button to the plans appears only for exactly this product name.
  const isFree = data?.currentProduct === 'Free'
  return (
    <div className={styles.none}>
      <p>
        {i18n.get(
          isFree
            ? 'Commercial_PlanB_UseInfo_API_Not_Purchased_Description'
            : 'Commercial_PlanB_UseInfo_No_Usage_Record_Description',
        )}
      </p>
      {isFree && (
        <Button type="secondary" onClick={onPrices}>
          {i18n.get('Commercial_PlanB_UseInfo_Subscribe_Now_Button')}
        </Button>
      )}
    </div>
  )
}
