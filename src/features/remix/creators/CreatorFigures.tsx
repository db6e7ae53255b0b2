/*
 * Shows the creator's name and picture, four totals, and the numbers of the last days below them.
 * The totals are requested here and again after each published app; their count of apps also
 * decides whether CreatorDays shows numbers or its empty state.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import type { UserId } from '#/foundation/api/records/common'
import type { UserBanner } from '#/foundation/api/records/posts'
import { useReply } from '#/foundation/api/useReply'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { CreatorDays } from './CreatorDays'
import styles from './CreatorFigures.module.css'

const AVATAR_PX = 48

/**
 * Each row reads its number from the same reply, in the order shown. Titles are the React keys and
 * must differ.
 */
const COUNTERS: { title: TextKey; read: (totals: UserBanner) => number }[] = [
  { title: 'FollowPage_Follower_Text', read: totals => totals.followerTotal },
  { title: 'Creator_Center_Launches', read: totals => totals.usedTotal },
  { title: 'AppDetails_apps', read: totals => totals.publishedFilterTotal },
  {
    title: 'Creator_Center_Like',
    // Either part may be missing from the reply and then counts as 0: 5 favorites without
    // postLikedTotal give 5, not NaN.
    read: ({ favoredTotal = 0, postLikedTotal = 0 }) => favoredTotal + postLikedTotal,
  },
]

/** Who the creator is, what they have reached, and how the last days went. */
export function CreatorFigures({ userId }: { userId: UserId }) {
  // Name and picture come from the signed-in user, but the totals from the userId passed in, so
  // callers must pass that same user's id.
  const { userName, userImage } = useUserStore(state => state.userState)
  // Serves only to make useReply ask again: going from 0 to 1 starts a new request, and the number
  // itself is never shown.
  const [published, setPublished] = useState(0)
  const totals = useReply('the totals of a creator', () => userMarketApi.getUserBanner(userId), published)

  // Whoever took a template from this page comes back to it with an app.
  useEffect(() => contentEvents.on('appPublished', () => setPublished(count => count + 1)), [])

  // While the totals are loading or have failed, publishedFilterTotal is undefined, which is not
  // 0. CreatorDays then shows its numbers, and switches to the empty state only once a 0 has
  // arrived.
  return (
    <>
      <section>
        <div className={styles.person}>
          <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
          <h2>
            <bdi>{userName}</bdi>
          </h2>
        </div>
        {totals.isFailed ? (
          <FailureLine className={styles.failure} onRetry={totals.reload} />
        ) : (
          <dl className={styles.counters} aria-busy={!totals.data}>
            {COUNTERS.map(({ title, read }) => (
              <div key={title}>
                <dt>{i18n.get(title)}</dt>
                <dd>
                  {totals.data ? (
                    <CompactNumber num={read(totals.data)} />
                  ) : (
                    <Skeleton width={36} height={12} />
                  )}
                </dd>
              </div>
            ))}
          </dl>
        )}
      </section>
      <CreatorDays hasApps={totals.data?.publishedFilterTotal !== 0} />
    </>
  )
}
