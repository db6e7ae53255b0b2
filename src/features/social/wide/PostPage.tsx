import { useEffect, useRef } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { PostView } from '#/domain/posts/model/postResources'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { ClosePage } from '#/wide-kit/ClosePage'
import type { PostDetailProps } from '../posts/PostDetail'
import { reportPostVisit } from '../posts/reportPostVisit'
import { usePostDetail } from '../posts/usePostDetail'
import { MorePosts } from './MorePosts'
import { PostHead } from './PostHead'
import styles from './PostPage.module.css'
import { PostStage } from './PostStage'

/** One post: its picture beside what it was made from, and below it what else people have posted. */
export function PostPage({ postId, preloadData, origin }: PostDetailProps) {
  const { post, problem, isLoading, reload } = usePostDetail(postId, preloadData)
  const goBack = usePopupBack(PopupId.PostDetail, '/')
  const params = { location: 'post_detail', origin, aiRecTraceInfo: preloadData?.aiRecTraceInfo }

  if (post)
    return (
      <TrackingParamsProvider value={params}>
        <PostBody post={post} />
      </TrackingParamsProvider>
    )
  if (isLoading) return <PostSkeleton />
  return (
    <>
      <ClosePage id={PopupId.PostDetail} />
      <ErrorView
        type={ErrorViewType.FromCode}
        propTitle={problem ?? i18n.get('Message_PostDeleted_Type')}
        propButtonText={i18n.get(problem ? 'Chatbot_Message_Try_Again' : 'Common_PreviousPage_Action')}
        propAction={problem ? reload : goBack}
        emptyClassName={styles.missing}
      />
    </>
  )
}

function PostBody({ post }: { post: PostView }) {
  const boxRef = useRef<HTMLElement>(null)
  const picture = post.resources[0]?.resource

  useEffect(() => reportPostVisit(post), [post.id])

  /** Opens the app filled in like the post, or with one of its inputs. The author's photos give way to the user's own. */
  function create(param?: string) {
    if (!picture?.pubId) return
    openStack(PopupId.AppDetailPage, {
      pubId: picture.appInfo?.shortId || picture.pubId,
      initParam: param ?? picture.param,
      needReplaceParam: true,
    })
  }

  return (
    <article ref={boxRef}>
      <PostHead post={post} onCreate={picture?.pubId ? () => create() : undefined} />
      {picture && <PostStage post={post} picture={picture} onFill={picture.pubId ? create : undefined} />}
      <MorePosts postId={post.id} boxRef={boxRef} />
    </article>
  )
}

const PostSkeleton = () => (
  <div aria-busy="true">
    <div className={styles.head}>
      <Skeleton shape="avatar" width={44} height={44} isStill />
      <Skeleton width={160} isStill />
      <ClosePage id={PopupId.PostDetail} />
    </div>
    <div className={styles.stage}>
      <div className={styles.inputs}>
        <Skeleton width="90%" isStill />
        <Skeleton width="60%" isStill />
      </div>
      <div className={styles.bed}>
        <Skeleton shape="picture" className={styles.waiting} />
      </div>
    </div>
  </div>
)
