/*
 * Draws the page of one post and answers double taps and screenshots on it. `PostDetail` gets the
 * post and decides between skeleton, error and page; `PostPage` is mounted only once there is a
 * post, so its effects can rely on one. Preloaded data lets the page stand while the full post is
 * still loading. A screenshot leads through `offerPoster` to a poster with a link to share.
 */
import { useEffect, useRef } from 'react'
import { trackScreenPrint } from '#/account/trackScreenPrint'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { buildShareQuery } from '#/domain/share/shareLinks'
import { useScreenshotAnswer } from '#/domain/share/useScreenshotAnswer'
import { path } from '#/foundation/api/path'
import type { Id, PostId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { PageSkeleton } from '#/ui-kit/feedback/PageSkeleton'
import { DoubleTapLike } from './DoubleTapLike'
import { describePost } from './describePost'
import { PostComments } from './PostComments'
import styles from './PostDetail.module.css'
import { PostDetailBottomBar } from './PostDetailBottomBar'
import { PostDetailHead } from './PostDetailHead'
import { PostDetailImage } from './PostDetailImage'
import { PostInfo } from './PostInfo'
import { reportPostVisit } from './reportPostVisit'
import { usePostDetail } from './usePostDetail'

/**
 * Tests the end of the address, in either case: `/clip.MP4` matches and `/gift.png` does not.
 */
const MOVING = /(gif|mp4)$/i

export interface PostDetailProps {
  postId: PostId | ShortId
  /** What the opener knows of the post stands on the page at once. */
  preloadData?: PostView
  /** Where the user came from, as events name it. */
  origin?: string
  /** A comment that the page begins with. */
  topCommentId?: Id
  /** In wide windows, arrows lead on in the list that it was opened from. */
  neighbours?: readonly PostView[]
}

/** One post: its picture and words, what others say about it, and a way to make one's own. */
export function PostDetail({ postId, preloadData, origin, topCommentId }: PostDetailProps) {
  // `isLoading` can be true while `post` is already there, so the two are passed on separately.
  const { post, problem, isLoading, reload } = usePostDetail(postId, preloadData)
  // The second argument, `/`, is the place to go when there is no page to return to.
  const goBack = usePopupBack(PopupId.PostDetail, '/')
  const params = { location: 'post_detail', origin, aiRecTraceInfo: preloadData?.aiRecTraceInfo }

  // The post is tested before anything else, so a problem while reloading does not take away a
  // page that can be shown. Without a post, a problem offers another try; no post and no problem
  // means it was deleted, and the button leads back.
  if (!post) {
    if (isLoading) return <PageSkeleton page="picture" onBack={goBack} />
    return (
      <div className={styles.page}>
        <Header onBack={goBack} />
        <ErrorView
          type={ErrorViewType.FromCode}
          propTitle={problem ?? i18n.get('Message_PostDeleted_Type')}
          propButtonText={i18n.get(problem ? 'Chatbot_Message_Try_Again' : 'Common_PreviousPage_Action')}
          propAction={problem ? reload : goBack}
          emptyClassName={styles.missing}
        />
      </div>
    )
  }
  // Whatever is inside can take the location, the origin and the trace info from this context for
  // its events.
  return (
    <TrackingParamsProvider value={params}>
      <PostPage
        post={post}
        isLoading={isLoading}
        origin={origin}
        topCommentId={topCommentId}
        goBack={goBack}
      />
    </TrackingParamsProvider>
  )
}

/**
 * Takes `post` as required, unlike the outer component, which may still be without one.
 */
interface PostPageProps extends Pick<PostDetailProps, 'origin' | 'topCommentId'> {
  post: PostView
  isLoading: boolean
  goBack: () => void
}

function PostPage({ post, isLoading, origin, topCommentId, goBack }: PostPageProps) {
  const commentsRef = useRef<HTMLDivElement>(null)
  const picture = post.resources[0]?.resource
  // Used by the comment button, with motion only as far as the user's settings allow.
  const showComments = () => commentsRef.current?.scrollIntoView({ behavior: smoothScroll(), block: 'start' })

  // Depends on the id alone: a new like or comment count changes the post but is no new visit.
  // What the function returns serves as the effect's cleanup.
  useEffect(() => reportPostVisit(post), [post.id])
  useEffect(() => {
    // Jumps without animation, because the user came for that comment and has not seen the top of
    // the page.
    if (topCommentId) commentsRef.current?.scrollIntoView({ block: 'start' })
  }, [topCommentId])
  useScreenshotAnswer(() => void offerPoster(post))

  // A double tap only ever gives a heart: if the post is liked, nothing is called. Taking it back
  // is left to the button in the bottom bar.
  return (
    <DoubleTapLike isLiked={post.isLiked} onDoubleTap={() => post.isLiked || pressPostLike(post)}>
      <div className={styles.page}>
        <PostDetailHead post={post} isLoading={isLoading} origin={origin} goBack={goBack} />
        <main className={styles.body}>
          {picture && <PostDetailImage post={post} picture={picture} />}
          <PostInfo post={post} />
          <div ref={commentsRef} className={classNames(styles.comments, topCommentId && styles.first)}>
            <PostComments post={post} topCommentId={topCommentId} />
          </div>
        </main>
        <PostDetailBottomBar post={post} onComment={showComments} />
      </div>
    </DoubleTapLike>
  )
}

/** Offers a poster after a screenshot: the post was meant for somebody else. */
async function offerPoster(post: PostView): Promise<void> {
  // The share popup is asked to go even when no poster follows.
  void popStack(PopupId.Share2AppPopup)
  // Without this check a second screenshot would put another poster on top of the first.
  if (isPopupOpen(PopupId.GenPosterPopup)) return
  // `shareWay` is split off so that it does not reach the poster among the other details.
  const { shareWay, ...detail } = describePost(post, 'screenshot')
  // Stands before the test for moving pictures, so a screenshot of a video is counted too, though
  // it gets no poster.
  trackScreenPrint(detail.traceId)
  // No poster is made from a video or GIF. A missing address becomes an empty string, which does
  // not match, and goes on.
  if (MOVING.test(detail.imageSrc ?? '')) return
  // Built from the id and not from the current address, since the page may be a popup over another
  // one. The path gets the user's language.
  const link = `${window.location.origin}${localizePath(path`/post/${detail.postId ?? ''}`)}`
  const shareUrl = `${link}?${await buildShareQuery({ type: 'post', shareOrigin: detail.shareOrigin })}`
  // `type` and `shareUrl` come after the spread, so they win over fields of the same name.
  openStack(PopupId.GenPosterPopup, { ...detail, type: 'post', shareUrl })
}
