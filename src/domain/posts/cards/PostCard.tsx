/*
 * Draws a post as a card for a wall and opens its details after asking for a login. What is shown
 * comes from the live post and the first of its resources. The card's width and the wish to show
 * inputs decide what lies over the picture: a pill with photo and words, a pill with one of them,
 * or a larger photo beside it. The topic button has its own way to a popup, apart from that of the
 * card.
 */
import type { MouseEvent } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { CardAuthor } from '#/domain/people/CardAuthor'
import type { Label } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { WallCard } from '#/navigation/WallCard'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { PostLikeOptions } from '../changePostLike'
import { usePost } from '../livePosts'
import type { PostView } from '../model/postResources'
import { InputsPill } from './InputsPill'
import styles from './PostCard.module.css'
import { PostHeart } from './PostHeart'

/** Words would cover a picture that is no higher. */
const LOW_PX = 140
const PHOTO_PX = 56

interface PostCardProps extends PostLikeOptions {
  data: PostView
  /** Of the card, in CSS pixels. */
  width: number
  /** Names the first topic, too. */
  showsTopic?: boolean
  /** The picture can be seen at once. */
  isFirst?: boolean
  /** It has come into view last: its photo shows larger. */
  showsInputs?: boolean
}

/** A post in a wall of posts: its picture, its first words, who wrote it, and a heart. */
export function PostCard({
  data,
  width,
  staysInList,
  showsTopic = false,
  isFirst,
  showsInputs = false,
}: PostCardProps) {
  // Everything below reads this result instead of the data passed in, so the card, its heart and
  // the preloaded details agree with each other.
  const post = usePost(data)
  const { shortId, content, user } = post
  const picture = post.resources[0]?.resource
  const topic = showsTopic ? post.subjects?.[0] : undefined
  // A post without a picture draws nothing. The hook has to stay above this line, as React wants
  // the same hooks in each render.
  if (!picture) return null
  // Judged by the height on the screen, not that of the file. At a width of 180, a picture of 1600
  // by 900 is 180 * 900 / 1600 = 101 px high and loses the words; a square one is 180 px high and
  // keeps them.
  const isLow = (width * picture.height) / picture.width < LOW_PX

  const [photo] = picture.inputs.images
  // Also takes the photo out of the pill, which would otherwise show it a second time.
  const showsPhoto = showsInputs && photo !== undefined

  function open(event: MouseEvent) {
    captureLabelFromClick(event)
    // Measured before the login is asked for: React clears currentTarget once the handler has
    // ended, so a callback that runs later could not read it.
    const rect = event.currentTarget.getBoundingClientRect()
    requireLogin('postcard_click', () =>
      openStack(PopupId.PostDetail, {
        postId: shortId,
        preloadData: post,
        wrapperAnim: { rect },
      }),
    )
  }

  return (
    <WallCard
      to={PopupId.PostDetail}
      params={{ postId: shortId }}
      onOpen={open}
      width={picture.width}
      height={picture.height}
      picture={
        <>
          <CoverMedia
            src={fittingImageUrl(picture.stillUrl, width)}
            alt={content ? '' : i18n.get('Common_Picture_Label')}
            color={picture.themeColor && `#${picture.themeColor}`}
            isFirst={isFirst}
            className={styles.result}
          />
          <InputsPill
            {...picture.inputs}
            images={showsPhoto ? [] : picture.inputs.images}
            texts={isLow ? [] : picture.inputs.texts}
            className={styles.inputs}
          />
          {showsPhoto && <CoverMedia src={fittingImageUrl(photo, PHOTO_PX)} className={styles.photo} />}
        </>
      }
      words={
        content && (
          <p dir="auto" className={styles.words}>
            {content}
          </p>
        )
      }
    >
      {topic && (
        <button type="button" className={styles.topic} onClick={() => openTopic(topic)}>
          <SvgIcon icon="base-topic-fill2" size={12} />
          <bdi>{topic.name}</bdi>
        </button>
      )}
      <div className={styles.facts}>
        <CardAuthor user={user} />
        <PostHeart post={post} staysInList={staysInList} />
      </div>
    </WallCard>
  )
}

/**
 * Goes straight to the popup, with no login asked for here, unlike the card itself.
 */
const openTopic = ({ id, name }: Label): void =>
  openStack(PopupId.TopicDetail, { topicId: id, topicTitle: name, track: 'post_list_topic_tag' })
