/*
 * Shows the first places of a ranking of apps or builders for a chosen period, with a link to the
 * full ranking. RankingCard holds both choices: the kind picks the list component, and kind and
 * period together form its key, so another choice mounts a fresh list instead of changing the one
 * on show. TopApps and TopBuilders each fetch their own places and go through the same states:
 * failure, skeleton, empty, list. The link at the bottom takes the same two choices along to the
 * ranking page.
 */
import { useState } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import { useFeedExposure } from '#/domain/apps/lists/useFeedExposure'
import { useReply } from '#/foundation/api/useReply'
import { settings } from '#/foundation/config/settings'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { TrackClickClass } from '#/foundation/markers'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { NewTabLink } from '#/wide-kit/NewTabLink'
import { fetchRankedApps, fetchRankedBuilders } from './fetchRanking'
import styles from './RankingCard.module.css'
import { RankPlace } from './RankPlace'
import { RANK_CATEGORIES, RANK_PERIODS, type RankingKind, type RankingPeriod } from './rankingOptions'
import { hasFrames } from './SiteFrame'

/**
 * Both the number of places asked for and the number of skeleton rows, so the placeholder is as
 * long as a full list. The reply itself isn't cut to it.
 */
const PLACES = 5
/**
 * Goes to fittingImageUrl for the picture and to the skeleton as its width, which keeps the two in
 * step.
 */
const THUMB_PX = 58

/** The first places of a ranking, and the way to the others. */
export function RankingCard() {
  const [kind, setKind] = useState<RankingKind>('apps')
  const [period, setPeriod] = useState<RankingPeriod>('day')
  // The capital letter matters: JSX would take a lower-case name for an HTML element.
  const Places = kind === 'apps' ? TopApps : TopBuilders
  // The invitation needs both hasFrames() and a set value for others in the builder's frames. The
  // tooltips of the periods depend on the kind too, as tips holds a text for each.
  return (
    <aside className={styles.card}>
      {hasFrames() && settings.frames.builder.others && (
        <NewTabLink
          to={PopupId.BecomeBuilderPage}
          params={{}}
          className={classNames(styles.invitation, TrackClickClass.BUILD_BANNER)}
        >
          {i18n.get('Leaderboard_BecomeBuliderBanner_Title')}
          <SvgIcon icon="base-arrowRight" size={20} />
        </NewTabLink>
      )}
      <div className={styles.choices}>
        <SegmentSwitch
          items={RANK_CATEGORIES.map(({ key, text }) => ({
            key,
            label: <span className={styles.kind}>{i18n.get(text)}</span>,
          }))}
          activeKey={kind}
          onChange={setKind}
        />
        <div className={styles.periods}>
          {RANK_PERIODS.map(({ key, text, tips }) => (
            <Tooltip key={key} content={i18n.get(tips[kind])}>
              <button type="button" aria-pressed={key === period} onClick={() => setPeriod(key)}>
                {i18n.get(text)}
              </button>
            </Tooltip>
          ))}
        </div>
      </div>
      <Places key={`${kind} ${period}`} period={period} />
      <NewTabLink
        to={PopupId.RankingPage}
        params={{ kind, dateType: period }}
        className={classNames(
          styles.more,
          kind === 'apps' ? TrackClickClass.RANK_APPS : TrackClickClass.RANK_CREATOR,
        )}
      >
        {i18n.get(kind === 'apps' ? 'Leaderboard_MorePopularApps_Link' : 'Rank_Original_More')}
        <SvgIcon icon="base-arrowRight" size={16} />
      </NewTabLink>
    </aside>
  )
}

/** As people write a number; the short form would make many places alike. */
const runsOf = (count: number) => runCountLabel(formatNumber(count))

/**
 * The period is fixed for as long as this is mounted, because the card has it in the key. Its rows
 * are wrapped in FeedItem and share one observer; those of TopBuilders are not.
 */
function TopApps({ period }: { period: RankingPeriod }) {
  const { data, isFailed, reload } = useReply('the top apps', () => fetchRankedApps(period, PLACES))
  const { observer } = useFeedExposure({ origin: 'rank_banner', followsLatest: false })
  // Before the check for data, since a failure that left none would otherwise show the skeleton
  // for good.
  if (isFailed) return <FailureLine onRetry={reload} className={styles.message} />
  if (!data) return <PlacesSkeleton />
  // An empty list still arrives in a reply that is there, so it passes the check above and needs
  // its own message.
  if (data.list.length === 0) return <NoPlaces />
  // The rank is the place in the reply, counted from 1, so the reply must come in ranking order.
  // The first app has index 0 and rank 1, and RankPlace takes the 1 off again to find its medal.
  return (
    <ol className={styles.places}>
      {data.list.map((app, index) => (
        <li key={app.id}>
          <FeedItem app={app} position={index + 1} observer={observer}>
            <ScreenLink
              to={PopupId.AppDetailPage}
              params={{ pubId: app.resource.shortId || app.id, preloadData: app }}
              className={classNames(styles.row, TrackClickClass.RANK_BANNER_APP)}
            >
              <RankPlace rank={index + 1} />
              <CoverMedia src={thumbOf(app.samples[0])} className={styles.picture} />
              <Words title={app.name} note={runsOf(app.useTotalForInc)} />
            </ScreenLink>
          </FeedItem>
        </li>
      ))}
    </ol>
  )
}

/**
 * The cover goes first, the sample image fills in where it is empty. Everything from the first
 * question mark on is cut off before a size is asked for: `a.jpg?w=900` becomes `a.jpg`, and an
 * address without a query stays whole.
 */
const thumbOf = ({ coverImage, sampleImg }: { coverImage: string; sampleImg: string }) =>
  fittingImageUrl((coverImage || sampleImg).split('?')[0], THUMB_PX)

/**
 * Goes through the same states as TopApps, but its rows open by NewTabLink instead of ScreenLink.
 */
function TopBuilders({ period }: { period: RankingPeriod }) {
  const { data, isFailed, reload } = useReply('the top creators', () => fetchRankedBuilders(period, PLACES))
  if (isFailed) return <FailureLine onRetry={reload} className={styles.message} />
  if (!data) return <PlacesSkeleton />
  if (data.list.length === 0) return <NoPlaces />
  // The id is renamed to userId because the user handed to the personal page and to the avatar
  // goes by that name.
  return (
    <ol className={styles.places}>
      {data.list.map(({ id: userId, userName, userImage, useTotalForInc }, index) => (
        <li key={userId}>
          <NewTabLink
            to={PopupId.PersonalPopup}
            params={{ user: { userId, userName, userImage }, tab: 'app' }}
            className={classNames(styles.row, TrackClickClass.RANK_BANNER_USER)}
          >
            <RankPlace rank={index + 1} />
            <UserAvatar size={40} imageSrc={userImage} name={userName} userId={userId} />
            <Words title={userName} note={runsOf(useTotalForInc)} />
          </NewTabLink>
        </li>
      ))}
    </ol>
  )
}

const NoPlaces = () => <p className={styles.message}>{i18n.get('Business_EmptyAlert_Text')}</p>

/**
 * The bdi keeps a name written from right to left from changing the order of the text around it.
 * The note arrives as finished text, already formatted by runsOf.
 */
const Words = ({ title, note }: { title: string; note: string }) => (
  <span className={styles.words}>
    <bdi className={styles.name}>{title}</bdi>
    <span className={styles.note}>{note}</span>
  </span>
)

/**
 * Uses the row and picture classes of the real lists and the real RankPlace, so the ranks 1 to 5
 * and their medals are there before the reply. The picture is shaped for apps, and builders get
 * the same one while they load.
 */
const PlacesSkeleton = () => (
  <div className={styles.places} aria-busy="true">
    {repeat(PLACES, index => (
      <div key={index} className={styles.row}>
        <RankPlace rank={index + 1} />
        <Skeleton shape="picture" width={THUMB_PX} height={44} isStill className={styles.picture} />
        <span className={styles.words}>
          <Skeleton width="75%" height={12} isStill />
          <Skeleton width="35%" height={8} isStill />
        </span>
      </div>
    ))}
  </div>
)
