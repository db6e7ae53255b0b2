import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { CardAuthor } from '#/domain/people/CardAuthor'
import { usePost } from '#/domain/posts/livePosts'
import type { PostImage, PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import styles from './WorkCard.module.css'

interface WorkCardProps {
  data: PostView
  /** Of the card, in CSS pixels. */
  width: number
  onCreateSimilar: (param: string) => void
}

/** Somebody's result beside what they put in, and the way to one like it. */
export function WorkCard({ data, width, onCreateSimilar }: WorkCardProps) {
  const post = usePost(data)
  const { shortId, content, user, isLiked, likeTotal } = post
  const { isActive, attention } = useAttention()
  const picture = post.resources[0]?.resource
  if (!picture) return null
  const similar = i18n.get('Business_CreateTheSame_Action')
  return (
    <article className={styles.card} {...attention}>
      <ScreenLink
        to={PopupId.PostDetail}
        params={{ postId: shortId, preloadData: post }}
        aria-label={content || i18n.get('Common_Picture_Label')}
        className={styles.link}
      >
        <div style={{ aspectRatio: (2 * picture.width) / picture.height || 2 }}>
          <SamplePair
            samples={[sampleOf(picture)]}
            width={width}
            isActive={isActive}
            className={styles.pair}
          />
        </div>
        {content && (
          <p dir="auto" className={styles.words}>
            {content}
          </p>
        )}
      </ScreenLink>
      <div className={styles.facts}>
        <CardAuthor user={user} />
        <button
          type="button"
          className={styles.like}
          aria-pressed={isLiked}
          onClick={() => pressPostLike(post, {})}
        >
          <LikeHeart isLiked={isLiked} size={14} color="var(--text-2)" />
          <CompactNumber num={likeTotal || 0} />
        </button>
        <Button
          type="secondary"
          size="mini"
          icon="base-createSame"
          aria-label={similar}
          title={similar}
          onClick={() => onCreateSimilar(picture.param)}
        />
      </div>
    </article>
  )
}

const sampleOf = ({ url, stillUrl, inputs, themeColor }: PostImage) => ({
  sampleImg: url,
  coverImage: stillUrl,
  themeColor: themeColor ?? '',
  composition: inputs,
})
