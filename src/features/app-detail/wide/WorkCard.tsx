/*
 * Shows one post as a card: a link with the sample pair and the words, and below it the author,
 * the heart and the button for making something similar. Pointing at the card makes the pair
 * active through one shared attention state. Both ways to a similar result, the button and the
 * card that hovers over it, end in the same callback, which also learns whether it gets everything
 * or one input.
 */
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { CardAuthor } from '#/domain/people/CardAuthor'
import { PostHeart } from '#/domain/posts/cards/PostHeart'
import { usePost } from '#/domain/posts/livePosts'
import type { PostView } from '#/domain/posts/model/postResources'
import { sampleOf } from '#/domain/posts/model/sampleOf'
import { CreateSameCard } from '#/domain/runs/results/CreateSameCard'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Button } from '#/ui-kit/controls/Button'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import { HoverCard } from '#/wide-kit/HoverCard'
import styles from './WorkCard.module.css'

/** Words need some height beside a wide film. */
const FLATTEST = 2.2

export interface WorkCardProps {
  data: PostView
  /** Of the card, in CSS pixels. */
  width: number
  /** Fills in the form with what it was made from, or with one input of that. */
  onCreateSimilar: (param: string, isWhole: boolean) => void
}

/** Somebody's result beside what they put in, and the way to one like it. */
export function WorkCard({ data, width, onCreateSimilar }: WorkCardProps) {
  // From here on the card reads the post that comes back and not the data it was given, so the
  // link, the words and the heart agree with one another.
  const post = usePost(data)
  const { shortId, content, user } = post
  const { isActive, attention } = useAttention()
  const picture = post.resources[0]?.resource
  // A post without a first resource gets no card. The check stands below the hooks, so their order
  // stays the same whether there is a picture or not.
  if (!picture) return null
  // One object for both the link and openStack, so the address and the opened screen can't differ.
  const params = { postId: shortId, preloadData: post }
  const similar = i18n.get('Business_CreateTheSame_Action')
  // The pair is two pictures side by side, so its ratio is twice that of one: 1024 by 1024 gives
  // 2, and 1600 by 900 gives 3.56, which is held at 2.2. Where the sizes are missing or both zero
  // the division gives NaN, and the pair takes 2.
  return (
    <article className={styles.card} {...attention}>
      <ScreenLink
        to={PopupId.PostDetail}
        params={params}
        onOpen={() => {
          trackRecorder.saveOneTime('post_enter', 'others_work')
          openStack(PopupId.PostDetail, params)
        }}
        aria-label={content || i18n.get('Common_Picture_Label')}
        className={styles.link}
      >
        <div style={{ aspectRatio: Math.min((2 * picture.width) / picture.height || 2, FLATTEST) }}>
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
        <CardAuthor user={user} tab="post" />
        <PostHeart post={post} location="post_lists" />
        <HoverCard
          label={similar}
          card={close => (
            <CreateSameCard
              picture={picture}
              onFill={param => {
                // The hover card goes away first, so it doesn't stay open over what the callback
                // brings about.
                close()
                // Equal to the picture's whole stored param means that everything was chosen; a
                // different string stands for one input. The button below always passes the whole.
                onCreateSimilar(param, param === picture.param)
              }}
            />
          )}
        >
          <Button
            type="secondary"
            size="mini"
            icon="base-createSame"
            aria-label={similar}
            onClick={() => onCreateSimilar(picture.param, true)}
          />
        </HoverCard>
      </div>
    </article>
  )
}
