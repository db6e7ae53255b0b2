/*
 * Holds the place of the profile page with skeletons laid out by the real page's own stylesheets,
 * so that little moves when the page arrives. The tab in the address decides what stands above the
 * wall and which kind of wall it is. `PersonOutline` is also used alone, by the person card while
 * its owner isn't known.
 */
import { AppWallSkeleton } from '#/domain/apps/lists/AppWall'
import { PostWallSkeleton } from '#/domain/posts/cards/PostWallSkeleton'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { TabsOutline } from '#/wide-kit/TabsOutline'
import filter from './AppFilterBar.module.css'
import { EveningCover } from './EveningCover'
import person from './PersonCard.module.css'
import styles from './ProfilePage.module.css'
import tabs from './ProfileTabs.module.css'

const AVATAR_PX = 128

interface ProfileOutlineProps {
  tab?: string
  /** The end of the address. */
  '*'?: string
}

/** The page until its code has come. */
export function ProfileOutline({ tab, '*': end }: ProfileOutlineProps) {
  // A given `tab` wins over the end of the address. "favorite-app" passes both tests below and
  // gets two buttons over an app wall, "app" gets the filter bar over one, and "drafts" gets a
  // post wall with nothing above it.
  const shown = tab ?? end ?? ''
  const hasApps = shown.endsWith('app')
  return (
    <div className={styles.page} aria-busy="true">
      <EveningCover />
      <div className={styles.columns}>
        <PersonOutline />
        <div className={styles.works}>
          <TabsOutline className={tabs.tabs} />
          {shown.startsWith('favorite') ? (
            <div className={tabs.liked}>
              <Skeleton shape="button" height={32} isStill />
              <Skeleton shape="button" height={32} isStill />
            </div>
          ) : (
            hasApps && (
              <div className={filter.bar}>
                <Skeleton shape="button" isStill />
                <Skeleton shape="picture" height={44} isStill className={filter.search} />
              </div>
            )
          )}
          {hasApps ? <AppWallSkeleton /> : <PostWallSkeleton />}
        </div>
      </div>
    </div>
  )
}

export const PersonOutline = () => (
  <aside className={person.person} aria-busy="true">
    <Skeleton shape="avatar" width={AVATAR_PX} height={AVATAR_PX} className={person.avatar} />
    <Skeleton width="60%" height={20} style={{ marginBlockStart: 22 }} />
    <Skeleton width="85%" isStill style={{ marginBlockStart: 16 }} />
  </aside>
)
