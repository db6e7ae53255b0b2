import { useEffect, useState } from 'react'
import { useStore } from 'zustand'
import { useIsOtherUser } from '#/account/greenContentRules'
import { useUserStore } from '#/account/useUserStore'
import { PostMasonryFeed } from '#/domain/posts/cards/PostMasonryFeed'
import type { Publication } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { taskEvents } from '#/foundation/events/taskEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { socketClient } from '#/foundation/realtime/socketClient'
import { useIsCovered } from '#/navigation/useIsCovered'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import styles from './AppWorks.module.css'
import { createAppWorks } from './createAppWorks'
import { WorkCard, type WorkCardProps } from './WorkCard'

const GAP_PX = 16
const TWO_COLUMNS_FROM_PX = 569

interface AppWorksProps {
  app: Publication
  /** Something follows: the list ends with its first page. */
  isShort: boolean
  onCreateSimilar: WorkCardProps['onCreateSimilar']
  /** The app's author is to show one of their own results. */
  onChooseOwn: () => void
}

/** What others have made with an app. */
export const AppWorks = (props: AppWorksProps) => !useIsOtherUser() && <Works {...props} />

function Works({ app, isShort, onCreateSimilar, onChooseOwn }: AppWorksProps) {
  const [store] = useState(() => createAppWorks(app.id))
  const { list, loadMore, refresh } = useStore(store)
  const isOwn = useUserStore(state => state.getIsMyself(app.user?.userId))

  useEffect(() => void loadMore(), [loadMore])
  useEffect(() => contentEvents.on('postAdded', () => void refresh()), [refresh])
  // From another device or window of the user's.
  useEffect(
    () =>
      taskEvents.on('postsPublished', posts => {
        const isFromHere = posts.some(({ resources }) => resources[0]?.resource?.pubId === app.id)
        if (isFromHere) void refresh()
      }),
    [refresh, app.id],
  )

  return (
    <section className={styles.works}>
      <header className={styles.head}>
        <h2>{i18n.get('AppDetails_OthersPublished_Title')}</h2>
        <PeopleHere app={app} />
      </header>
      <PostMasonryFeed
        list={list}
        loadMore={() => void loadMore()}
        isOnePage={isShort}
        scrollRef={PAGE}
        location="others_work"
        columns={width => (width < TWO_COLUMNS_FROM_PX ? 1 : 2)}
        gap={GAP_PX}
        renderCard={card => <WorkCard {...card} onCreateSimilar={onCreateSimilar} />}
        Empty={<NoWorks onChooseOwn={isOwn ? onChooseOwn : undefined} />}
      />
    </section>
  )
}

/** Nothing in it: the grid looks for what scrolls around it. */
const PAGE = { current: null }

const NoWorks = ({ onChooseOwn }: { onChooseOwn?: () => void }) => (
  <EmptyState
    contain={i18n.get('Publish_First_Image1')}
    detail={i18n.get(onChooseOwn ? 'Publish_First_Image2' : 'Publish_First_Image4')}
    hasButton={onChooseOwn !== undefined}
    buttonText={i18n.get('Publish_First_Image3')}
    onClick={onChooseOwn}
    imageSize={132}
  />
)

/** How many have the app open right now. */
function PeopleHere({ app }: { app: Publication }) {
  const roomId = app.resource.id
  const [count, setCount] = useState(1)
  // The news doesn't say which app it is about: a page below another doesn't listen.
  const isCovered = useIsCovered()
  useEffect(() => {
    if (isCovered) return
    return socketClient
      .join(roomId, 'application_base', 'application_online')
      .listen(({ data }) => setCount(data?.onlineUserCount || 1))
  }, [roomId, isCovered])
  return (
    <span className={styles.here}>
      {i18n.get(count > 1 ? 'AppDetails_CreatingNow_Tooltip' : 'AppDetails_CreatingNow_Tooltip2', {
        number: count,
      })}
    </span>
  )
}
