/*
 * Draws a topic as a card: its name and description, up to nine pictures of posts, and its
 * viewers. The head, and a swipe past the pictures once there are nine, lead to the topic's page
 * through open; a picture leads to its post through openPost, by way of requireLogin. Both hand on
 * what the card already knows, so the next page has something to show at once.
 */
import { requireLogin } from '#/account/requireLogin'
import type { PostView } from '#/domain/posts/model/postResources'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { useSwipeForMore } from '#/ui-kit/hooks/useSwipeForMore'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './TopicCard.module.css'
import { TopicViewers } from './TopicViewers'
import type { TopicView } from './useTopicListStore'

/** From this many on there is more to see on the topic's own page. */
const SHOWN_POSTS = 9
/**
 * Width asked for the first picture; the others are fetched at SMALL_PX.
 */
const LARGE_PX = 168
const SMALL_PX = 82

/** A topic with what people have posted in it. */
export function TopicCard({ item: topic }: { item: TopicView }) {
  const { id, name, description, top, allAppUseTotal } = topic
  // Filtering comes before cutting, so posts without a picture take no place: of eleven posts with
  // three such ones, eight are shown. It also guarantees that resources[0] exists where the
  // pictures are drawn.
  const posts = topic.posts.filter(({ resources }) => resources[0]?.resource).slice(0, SHOWN_POSTS)
  // Exactly nine pictures count as more, since the list has been cut by then and can't be longer.
  const hasMore = posts.length === SHOWN_POSTS
  // The row of pictures and the arrow behind it each take one of the refs. The arrow is drawn only
  // with hasMore, so the hook is told the same condition.
  const { imagesRef, moreContentRef } = useSwipeForMore({
    isRtl: document.dir === 'rtl',
    hasMore,
    onTrigger: () => open('topic_card_more'),
  })

  // TopicDetail reports track as the origin of the visit, which keeps a swipe ('topic_card_more')
  // apart from a tap on the head ('topic_card').
  function open(track: string) {
    openStack(PopupId.TopicDetail, {
      topicId: id,
      topicTitle: name,
      topicDescription: description,
      topicCover: topic.image,
      track,
    })
  }

  return (
    <article className={styles.card}>
      <ScreenLink
        to={PopupId.TopicDetail}
        params={{ topicId: id }}
        className={styles.head}
        onOpen={() => open('topic_card')}
      >
        <SvgIcon icon="base-topic-fill2" size={18} className={styles.sign} />
        <h2 dir="auto" className={styles.name}>
          {name}
        </h2>
        {top && (
          <span className={styles.pin}>
            <SvgIcon icon="base-pin" size={18} />
          </span>
        )}
        <SvgIcon icon="base-arrowRight" size={20} className={styles.arrow} />
      </ScreenLink>
      <p dir="auto" className={styles.about}>
        {description}
      </p>
      {posts.length > 0 && (
        <div className={styles.stage}>
          <div ref={imagesRef} className={styles.posts}>
            {posts.map((post, index) => (
              <ScreenLink
                key={post.id}
                to={PopupId.PostDetail}
                params={{ postId: post.shortId }}
                className={styles.post}
                onOpen={() => openPost(post)}
              >
                <BaseImage
                  src={fittingImageUrl(
                    post.resources[0].resource?.stillUrl ?? '',
                    index === 0 ? LARGE_PX : SMALL_PX,
                  )}
                  alt={post.content || i18n.get('Common_Picture_Label')}
                />
              </ScreenLink>
            ))}
          </div>
          {hasMore && (
            <div ref={moreContentRef} className={styles.more} aria-hidden>
              <SvgIcon icon="base-arrowRight" size={20} />
            </div>
          )}
        </div>
      )}
      <TopicViewers num={allAppUseTotal} />
    </article>
  )
}

/**
 * Opening is passed as a callback, so it is requireLogin that decides when it runs. The whole post
 * goes along as preloadData.
 */
const openPost = (post: PostView): void =>
  requireLogin('postcard_click', () =>
    openStack(PopupId.PostDetail, { postId: post.shortId, preloadData: post }),
  )
