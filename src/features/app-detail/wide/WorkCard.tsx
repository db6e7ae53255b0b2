import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { CardAuthor } from '#/domain/people/CardAuthor'
import { PostHeart } from '#/domain/posts/cards/PostHeart'
import { usePost } from '#/domain/posts/livePosts'
import type { PostImage, PostView } from '#/domain/posts/model/postResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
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
  const { shortId, content, user } = post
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
        <PostHeart post={post} />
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
