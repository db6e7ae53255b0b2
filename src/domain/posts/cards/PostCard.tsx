import type { MouseEvent } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { CardAuthor } from '#/domain/people/CardAuthor'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { WallCard } from '#/ui-kit/lists/WallCard'
import { usePost } from '../livePosts'
import type { PostView } from '../model/postResources'
import { pressPostLike } from '../pressPostLike'
import styles from './PostCard.module.css'

const INPUT_PX = 22

interface PostCardProps {
  data: PostView
  /** Of the card, in CSS pixels. */
  width: number
  /** The list, as events of likes name it. */
  likedFrom: string
  /** The picture can be seen at once. */
  isFirst?: boolean
}

/** A post in a wall of posts: its picture, its first words, who wrote it, and a heart. */
export function PostCard({ data, width, likedFrom, isFirst }: PostCardProps) {
  const post = usePost(data)
  const { shortId, content, user, isLiked, likeTotal } = post
  const picture = post.resources[0]?.resource
  if (!picture) return null

  function open(event: MouseEvent) {
    captureLabelFromClick(event)
    const { x, y, width, height } = event.currentTarget.getBoundingClientRect()
    requireLogin('postcard_click', () =>
      openStack(PopupId.PostDetail, { postId: shortId, wrapperAnim: { rect: { x, y, width, height } } }),
    )
  }

  return (
    <WallCard
      path={`/post/${shortId}`}
      onOpen={open}
      width={picture.width}
      height={picture.height}
      picture={
        <>
          <CoverMedia
            src={fittingImageUrl(picture.resultImage, width)}
            alt={content ? '' : i18n.get('Common_Picture_Label')}
            color={picture.themeColor && `#${picture.themeColor}`}
            isFirst={isFirst}
            className={styles.result}
          />
          <Inputs {...picture.enterParam} />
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
      <div className={styles.facts}>
        <CardAuthor user={user} />
        <button
          type="button"
          className={styles.like}
          aria-pressed={isLiked}
          onClick={() => pressPostLike(post, { from: likedFrom })}
        >
          <LikeHeart isLiked={isLiked} size={14} color="var(--text-2)" />
          <CompactNumber num={likeTotal || 0} />
        </button>
      </div>
    </WallCard>
  )
}

/** What the picture was made from, at a glance. */
function Inputs({ images, texts }: { images: string[]; texts: string[] }) {
  const [image] = images
  const text = texts.find(Boolean)
  if (!image && !text) return null
  return (
    <span className={styles.inputs} aria-hidden>
      {image && <CoverMedia src={fittingImageUrl(image, INPUT_PX)} className={styles.input} />}
      {text && <bdi>{text}</bdi>}
    </span>
  )
}
