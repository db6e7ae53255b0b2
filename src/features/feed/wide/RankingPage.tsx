/*
 * Draws the ranking screen: a heading with pictures of the day's top three apps, links between
 * apps and builders, a switch for the period, the ranked list, and a section designed elsewhere
 * where hasFrames allows it. The choice is not held in state here: a tab or a period opens the
 * same PopupId again with other parameters, and these come back as props. The two lists fetch
 * their own rows and go through the same steps of failure, skeletons, emptiness and rows.
 * isSwitched goes along with each such change, so that moving about on the page is not reported as
 * another visit.
 */
import { useEffect, useSyncExternalStore } from 'react'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { dataWareHouse, updateLogging } from '#/analytics/context/loggingContext'
import { loggingEvent } from '#/analytics/loggingEvent'
import { useFeedExposure } from '#/domain/apps/lists/useFeedExposure'
import { useReply } from '#/foundation/api/useReply'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { addProduct } from '#/foundation/pageServices/namePage'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { usePageDescription, usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureFan } from '#/wide-kit/PictureFan'
import tabStyles from '#/wide-kit/pageTabs.module.css'
import type { RankingPageProps } from '../screens'
import { fetchRankedApps, fetchRankedBuilders } from './fetchRanking'
import { RowSkeletons } from './RankingOutline'
import styles from './RankingPage.module.css'
import { RankedAppRow, RankedBuilderRow } from './RankingRows'
import { RANK_CATEGORIES, RANK_PERIODS, type RankingPeriod, rankPageSize } from './rankingOptions'
import { hasFrames, SiteFrame, useFrameScript } from './SiteFrame'

/**
 * Thirty days in seconds: 30 × 24 × 3600 = 2,592,000.
 */
const MONTH_S = 2_592_000

/** Which entrance led here. A typed address is one, too. */
function reportVisit(): void {
  // Taken once, before keep runs, so that exactly one of the two conditions below holds and the
  // location is written once per visit.
  const isKnown = dataWareHouse.rankLocation !== 'none'
  const keep = (rankLocation: string) => {
    updateLogging({ rankLocation })
    encryptedLocalStorage.setItem(STORAGE_KEYS.RANK_LOCATION, rankLocation, MONTH_S)
  }
  // The order matters around the event: an unknown entrance gets its name before the event is
  // sent, while a known one is cleared after it. With 'none' the steps are 'byUrl', then the
  // event; with another value they are the event, then 'none'.
  if (!isKnown) keep('byUrl')
  void loggingEvent('rank_visit')
  if (isKnown) keep('none')
}

/** Which apps are run most, and who made them. Each ranking has its own address. */
export function RankingPage({ kind = 'apps', dateType = 'day', isSwitched = false }: RankingPageProps) {
  // Whatever is not 'builders' counts as 'apps', so an unexpected kind still gives a ranking. From
  // here on ranking is used instead of kind.
  const ranking = kind === 'builders' ? 'builders' : 'apps'

  const title = i18n.get('Rank_More_Leaderboard')
  // find may come back with nothing, which is why the page title below is built only when there is
  // a name.
  const kindName = RANK_CATEGORIES.find(({ key }) => key === ranking)?.text
  usePageTitle(kindName && addProduct(`${title}: ${i18n.get(kindName)}`))
  usePageDescription(i18n.get('Rank_More_Topword'))

  useEffect(() => {
    // The tabs and the period switch both pass isSwitched: true, which keeps them from being
    // logged as arrivals.
    if (!isSwitched) reportVisit()
  }, [isSwitched])

  // Changes the period and keeps the ranking. The links to the other ranking do the reverse and
  // carry dateType along.
  const show = (period: RankingPeriod) =>
    openStack(PopupId.RankingPage, { kind: ranking, dateType: period, isSwitched: true })

  return (
    <div className={styles.page}>
      <header className={styles.head}>
        <div>
          <h1 className={styles.title}>{title}</h1>
          <p className={styles.subtitle}>{i18n.get('Rank_More_Topword')}</p>
        </div>
        <Podium />
      </header>
      <div className={styles.choices}>
        <nav className={styles.kinds}>
          {RANK_CATEGORIES.map(({ key, text }) => (
            <ScreenLink
              key={key}
              to={PopupId.RankingPage}
              params={{ kind: key, dateType, isSwitched: true }}
              className={tabStyles.tab}
              aria-current={key === ranking ? 'page' : undefined}
            >
              {i18n.get(text)}
            </ScreenLink>
          ))}
        </nav>
        {settings.rankingRulesUrl && (
          <a href={settings.rankingRulesUrl} target="_blank" rel="noreferrer" className={styles.rules}>
            <SvgIcon icon="base-info" size={16} />
            {i18n.get('Leaderboard_RankingRules_Link')}
          </a>
        )}
        <SegmentSwitch
          items={RANK_PERIODS.map(({ key, text, tips }) => ({
            key,
            label: (
              <span title={i18n.get(tips[ranking])} className={styles.period}>
                {i18n.get(text)}
              </span>
            ),
          }))}
          activeKey={dateType}
          onChange={show}
        />
      </div>
      {ranking === 'apps' ? <RankedApps dateType={dateType} /> : <RankedBuilders dateType={dateType} />}
      {hasFrames() && <PublishedSection />}
    </div>
  )
}

/** Pictures of the three apps that everybody runs. */
function Podium() {
  // Fixed to 'day' and three apps: the pictures stay the same whichever period or ranking is
  // chosen below.
  const { data } = useReply('the podium', () => fetchRankedApps('day', 3))
  // The first sample stands for the app, with its cover if there is one and its plain picture
  // otherwise. Until the reply is there, the fan gets an empty list.
  const pictures = data?.list.map(({ samples }) => samples[0].coverImage || samples[0].sampleImg) ?? []
  return (
    <div className={styles.podium}>
      <PictureFan pictures={pictures} />
    </div>
  )
}

type Period = Pick<RankingPageProps, 'dateType'>

function RankedApps({ dateType }: Period) {
  const { data, isFailed, reload } = useReply('the most run apps', () =>
    fetchRankedApps(dateType, rankPageSize(dateType)),
  )
  // Has to stay above the early returns, since React needs the same hooks in the same order at
  // each render.
  const { observer } = useFeedExposure({ origin: 'rank_page', followsLatest: false })
  // Failure is asked about first, because data may be missing then too and skeletons would hide
  // the retry. An empty list comes last, as it needs data to be there.
  if (isFailed) return <LoadFailure onRetry={reload} />
  if (!data) return <RowSkeletons isRound={false} />
  if (data.list.length === 0) return <NoRows />
  return (
    <ol className={styles.rows}>
      {data.list.map((app, index) => (
        <RankedAppRow key={app.id} app={app} rank={index + 1} observer={observer} />
      ))}
      <Footnote />
    </ol>
  )
}

/**
 * Runs like RankedApps but without an exposure observer. The place is counted from the order of
 * the reply: index 0 becomes rank 1.
 */
function RankedBuilders({ dateType }: Period) {
  const { data, isFailed, reload } = useReply('the most run creators', () =>
    fetchRankedBuilders(dateType, rankPageSize(dateType)),
  )
  if (isFailed) return <LoadFailure onRetry={reload} />
  if (!data) return <RowSkeletons isRound />
  if (data.list.length === 0) return <NoRows />
  return (
    <ol className={styles.rows}>
      {data.list.map((builder, index) => (
        <RankedBuilderRow key={builder.id} builder={builder} rank={index + 1} />
      ))}
      <Footnote />
    </ol>
  )
}

const NoRows = () => (
  <ErrorView
    type={ErrorViewType.POST_EMPTY}
    imageSize="large"
    propDesc={i18n.get('Leaderboard_UpdateCycleTime_Link')}
  />
)

/**
 * A list item, because it stands as the last child of the ordered list, after the ranked rows.
 */
const Footnote = () => (
  <li className={styles.note}>
    <SvgIcon icon="base-time" size={16} />
    {i18n.get('Leaderboard_UpdateCycleTime_Link')}
  </li>
)

/** From this width on the section has room for its wide form. */
const WIDE_PX = 1320

/**
 * Kept outside the component so that its identity is stable: useSyncExternalStore subscribes anew
 * whenever it is given another function.
 */
function onResize(listener: () => void): () => void {
  window.addEventListener('resize', listener)
  return () => window.removeEventListener('resize', listener)
}

/** What the house wants to say about the rankings, designed elsewhere. */
function PublishedSection() {
  const { state, retry } = useFrameScript()
  const isInChina = useRegionStore(region => region.isInChina)
  // The snapshot is a boolean, so a resize draws the section again only when it crosses the limit:
  // 1400 to 1350 changes nothing, 1320 to 1319 turns wide into narrow.
  const isWide = useSyncExternalStore(onResize, () => window.innerWidth >= WIDE_PX)
  const { china, others } = settings.frames.ranking[isWide ? 'wide' : 'narrow']
  const src = isInChina ? china : others
  // Comes before the check for failure: where no address is set for this region and width, a
  // script that failed is not worth a message.
  if (!src) return null
  if (state === 'failed') return <FailureLine onRetry={retry} />
  return <div className={styles.section}>{state === 'ready' && <SiteFrame src={src} />}</div>
}
