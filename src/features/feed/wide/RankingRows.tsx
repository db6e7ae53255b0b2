/*
 * Draws one row of either ranking: the place with its run count, something to look at, the name,
 * and a link at the end that opens a tab of its own. Both kinds of row share RankBadge and Way,
 * and take their rank from the caller instead of working it out. App rows also go through
 * FeedItem, which gets the observer and the position; builder rows have no such wrapper. The links
 * carry TrackClickClass markers, which have to stay on them when the styling changes.
 */
import type { ReactNode } from 'react'
import type { ExposureObserver } from '#/analytics/exposure/createExposureObserver'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import type { RankedBuilder } from '#/foundation/api/records/apps'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { NewTabLink } from '#/wide-kit/NewTabLink'
import type { RankedCard } from './fetchRanking'
import styles from './RankingPage.module.css'
import { RankPlace } from './RankPlace'

const PAIR_PX = 240

/**
 * run is the count that belongs to the ranking, useTotalForInc in both rows. It is formatted first
 * and then put into the label's text.
 */
const RankBadge = ({ rank, run }: { rank: number; run: number }) => (
  <div className={styles.place}>
    <RankPlace rank={rank} isLarge />
    {runCountLabel(formatNumber(run))}
  </div>
)

/** Looks like a button: the link of the row. */
const Way = ({ children }: { children: ReactNode }) => (
  <span className={styles.way}>
    <SvgIcon icon="base-external" size={16} />
    {children}
  </span>
)

/**
 * The observer may be undefined, but it must be passed explicitly, so a caller can't forget it
 * unnoticed. rank starts at 1 and serves as the position for FeedItem, too.
 */
interface RankedAppRowProps {
  app: RankedCard
  rank: number
  observer: ExposureObserver | undefined
}

/** All of the row leads to the app, in a tab of its own: whoever compares comes back here. */
export function RankedAppRow({ app, rank, observer }: RankedAppRowProps) {
  // resource is needed for the link at the end of the row: it prefers resource.shortId and falls
  // back to app.id where that is empty or missing.
  const { resource, samples, user } = app
  // attention is spread over the whole list item while isActive goes to the sample pair, so the
  // pictures respond to the row and not just to themselves.
  const { isActive, attention } = useAttention()
  return (
    <li className={styles.row} {...attention}>
      <RankBadge rank={rank} run={app.useTotalForInc} />
      <FeedItem app={app} position={rank} observer={observer}>
        <SamplePair samples={samples} width={PAIR_PX} isActive={isActive} className={styles.pair} />
      </FeedItem>
      <div className={styles.words}>
        <h2 className={styles.name}>
          <bdi>{app.name}</bdi>
        </h2>
        <NewTabLink
          to={PopupId.PersonalPopup}
          params={{ user, tab: 'app' }}
          className={classNames(styles.author, TrackClickClass.RANK_PAGE_USER)}
        >
          <UserAvatar size={40} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
          <bdi>{user.userName}</bdi>
        </NewTabLink>
      </div>
      <NewTabLink
        to={PopupId.AppDetailPage}
        params={{ pubId: resource.shortId || app.id }}
        className={classNames(styles.link, TrackClickClass.RANK_PAGE_APP)}
      >
        <Way>{i18n.get('Rank_More_UseApp')}</Way>
      </NewTabLink>
    </li>
  )
}

/**
 * Two run counts appear here and must not be swapped: the badge shows useTotalForInc, the heat
 * icon useTotal.
 */
export function RankedBuilderRow({ builder, rank }: { builder: RankedBuilder; rank: number }) {
  // The record calls it id, but the avatar and the profile link want userId. The link below puts
  // the three fields together as the user that an app row already has at hand.
  const { id: userId, userName, userImage } = builder
  return (
    <li className={styles.row}>
      <RankBadge rank={rank} run={builder.useTotalForInc} />
      <UserAvatar size={144} imageSrc={userImage} name={userName} userId={userId} className={styles.face} />
      <div className={styles.words}>
        <h2 className={styles.name}>
          <bdi>{userName}</bdi>
        </h2>
        <p className={styles.counts}>
          <span title={i18n.get('Leaderboard_AppsByBuilder_Tooltip')}>
            <SvgIcon icon="base-apps" size={16} />
            <CompactNumber num={builder.appTotal} />
          </span>
          <span title={i18n.get('Leaderboard_AppRunByUsers_Tooltips')}>
            <SvgIcon icon="base-heat" size={16} />
            <CompactNumber num={builder.useTotal} />
          </span>
        </p>
      </div>
      <NewTabLink
        to={PopupId.PersonalPopup}
        params={{ user: { userId, userName, userImage }, tab: 'app' }}
        className={classNames(styles.link, TrackClickClass.RANK_PAGE_USER)}
      >
        <Way>{i18n.get('Rank_More_BuilderProfile')}</Way>
      </NewTabLink>
    </li>
  )
}
