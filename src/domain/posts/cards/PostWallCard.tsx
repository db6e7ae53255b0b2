/*
 * Draws a post for a wall in a wide window and opens its details beside the other posts of that
 * wall. Three things decide what covers the result: the mode chosen by the parent, whether the
 * card has somebody's attention, and whether the picture has inputs worth showing. The result
 * stays mounted underneath in all cases. In the mode for reviewers the panel of figures is added
 * below, fed with the picture's own record.
 */
import type { MouseEvent, ReactNode } from 'react'
import { trackRecorder } from '#/analytics/context/trackRecorder'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { CardAuthor } from '#/domain/people/CardAuthor'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { WallCard } from '#/navigation/WallCard'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { PostLikeOptions } from '../changePostLike'
import { usePost } from '../livePosts'
import type { PostImage, PostView } from '../model/postResources'
import { sampleOf } from '../model/sampleOf'
import { CheckDataPanel } from './CheckDataPanel'
import { InputsPill } from './InputsPill'
import { PostHeart } from './PostHeart'
import type { ListedPostProps } from './PostMasonryFeed'
import styles from './PostWallCard.module.css'

/** Each picture alone, beside what it was made from, or with what reviewers want to know. */
export type PostWallMode = 'result' | 'input' | 'check'

interface PostWallCardProps extends ListedPostProps, PostLikeOptions {
  mode: PostWallMode
  visitOrigin: string
  /** The wall that it hangs in. */
  neighbours: readonly PostView[]
  tools?: ReactNode
}

/** A post in a wide window. Whoever rests on it sees what its picture was made from. */
export function PostWallCard({
  data,
  width,
  isFirst,
  mode,
  visitOrigin,
  neighbours,
  staysInList,
  location,
  tools,
}: PostWallCardProps) {
  // Both hooks run before the return for a post without a picture, since React needs them in the
  // same order each time.
  const post = usePost(data)
  const { isActive, attention } = useAttention()
  const { shortId, content, user } = post
  const picture = post.resources[0]?.resource
  if (!picture) return null
  const { images, texts } = picture.inputs
  // Words made of spaces alone don't count: no images and ['  '] means no inputs, so a video with
  // these plays by itself instead of standing in a pair.
  const hasInputs = images.length > 0 || texts.some(text => text.trim())
  // Shared by the link and by open(). The neighbours are added in open() alone, so the link's
  // params carry just this post.
  const params = { postId: shortId, preloadData: post }

  // Notes where the visit began before the popup opens, and asks for no login on the way. The
  // rectangle is where the card stands at the moment of the click, for the opening animation.
  function open({ currentTarget }: MouseEvent) {
    trackRecorder.saveOneTime('post_enter', visitOrigin)
    const rect = currentTarget.getBoundingClientRect()
    openStack(PopupId.PostDetail, { ...params, neighbours, wrapperAnim: { rect } })
  }

  // What covers the result, case by case: a video without inputs plays while the card is active,
  // whatever the mode. A picture with inputs shows the pair while active, and in mode 'input' all
  // the time. In mode 'check' there is no pair, even for an active card. So an idle card in mode
  // 'result' has nothing but the pill and, for a video, its mark.
  return (
    <div className={styles.card} {...attention}>
      <WallCard
        to={PopupId.PostDetail}
        params={params}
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
            <InputsPill {...picture.inputs} className={styles.inputs} />
            {picture.isVideo && <SvgIcon icon="base-videoMark" size={20} className={styles.mark} />}
            {picture.isVideo && !hasInputs && isActive && (
              <CoverMedia src={picture.url} poster={picture.stillUrl} className={styles.pair} />
            )}
            {hasInputs && mode !== 'check' && (isActive || mode === 'input') && (
              <Inputs picture={picture} width={width} isActive={isActive} />
            )}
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
        {tools && <div className={styles.tools}>{tools}</div>}
        <div className={styles.facts}>
          <CardAuthor user={user} tab="post" />
          <PostHeart post={post} staysInList={staysInList} location={location} />
        </div>
        {mode === 'check' && <CheckDataPanel data={picture} />}
      </WallCard>
    </div>
  )
}

/** Lies over the result, which stays where it was. */
function Inputs({ picture, width, isActive }: { picture: PostImage; width: number; isActive: boolean }) {
  // SamplePair takes a list, so the one picture becomes a list of one. It has to be told whether
  // the card is active because in mode 'input' the pair is there without anybody resting on it.
  return (
    <div className={styles.pair}>
      <SamplePair samples={[sampleOf(picture)]} width={width} isActive={isActive} className={styles.both} />
      <span className={styles.sides} aria-hidden>
        <span>{i18n.get('Business_Input_Label')}</span>
        <span>{i18n.get('Business_Result_Title')}</span>
      </span>
    </div>
  )
}
