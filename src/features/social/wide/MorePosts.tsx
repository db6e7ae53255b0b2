/*
 * Shows a wall of popular posts under an open one. MorePosts decides whether the viewer gets the
 * wall at all and creates its store; Wall reads that store, asks for the first posts and leaves
 * out the one already open. The choice between inputs and results lives in state and is copied to
 * the address.
 */
import { type RefObject, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useIsOtherUser } from '#/account/greenContentRules'
import { InputResultSwitch } from '#/domain/posts/cards/InputResultSwitch'
import { PostWall } from '#/domain/posts/cards/PostWall'
import type { PostWallMode } from '#/domain/posts/cards/PostWallCard'
import { ResultSortType } from '#/domain/posts/model/resultSort'
import { PostWallProvider, usePostWallStore } from '#/domain/posts/usePostWallStore'
import type { PostId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { buildFilterQuery, getUrlParam } from '#/foundation/util/urlQuery'
import { replaceAddress } from '#/navigation/popupStack'
import { findScroller } from '#/ui-kit/hooks/findScroller'
import styles from './works/details.module.css'

interface MorePostsProps {
  /** The post above. */
  postId: PostId
  /** Stands in what scrolls the page. */
  boxRef: RefObject<HTMLElement | null>
}

const MODE = 'mode'

/** What else people have posted. */
export function MorePosts(props: MorePostsProps) {
  // Returning before the provider means that no store is created and no posts are requested for
  // these viewers.
  if (useIsOtherUser()) return null
  return (
    <PostWallProvider init={{ sortType: ResultSortType.popular, labelId: '' }}>
      <Wall {...props} />
    </PostWallProvider>
  )
}

/**
 * Has to be a component of its own below the provider, since it takes its store from there.
 */
function Wall({ postId, boxRef }: MorePostsProps) {
  const store = usePostWallStore()
  // Only the exact value 'input' selects inputs; a missing or unknown value falls back to results.
  const [mode, setMode] = useState<PostWallMode>(getUrlParam(MODE) === 'input' ? 'input' : 'result')
  const { list, loadMore } = usePostWallStore(state => state)
  const scrollRef = useRef<HTMLElement>(null)
  // Filters a copy and leaves the store's list as it is. If the open post is the only one loaded,
  // this is empty and the switch stays hidden.
  const others = { ...list, items: list.items.filter(({ id }) => id !== postId) }

  function change(next: PostWallMode) {
    setMode(next)
    replaceAddress(window.location.pathname + buildFilterQuery({ [MODE]: next }, [MODE]))
  }

  useLayoutEffect(() => {
    scrollRef.current = boxRef.current && findScroller(boxRef.current)
  }, [boxRef])
  // Checks the unfiltered list at the time the effect runs, so a store that already holds posts
  // isn't asked for its first ones again.
  useEffect(() => {
    if (store.getState().list.items.length === 0) void loadMore()
  }, [store, loadMore])

  return (
    <section className={styles.more}>
      <div className={styles.moreHead}>
        <h2>{i18n.get('ImageDetails_AlsoLike_Title')}</h2>
        {others.items.length > 0 && <InputResultSwitch mode={mode} onSwitch={change} />}
      </div>
      <PostWall
        list={others}
        loadMore={() => void loadMore()}
        scrollRef={scrollRef}
        mode={mode}
        visitOrigin="you_might_alse_like"
      />
    </section>
  )
}
