import type { PostView } from '#/domain/posts/model/postResources'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { ClosePage } from '#/wide-kit/ClosePage'
import page from '#/wide-kit/page.module.css'
import type { PostDetailProps } from '../posts/PostDetail'
import { PostDetailImage } from '../posts/PostDetailImage'
import { PostInfo } from '../posts/PostInfo'
import { usePostDetail } from '../posts/usePostDetail'

/** One post, and the app that made it. */
export function PostPage({ postId, preloadData }: PostDetailProps) {
  const { post, problem, isLoading, reload } = usePostDetail(postId, preloadData)
  if (post) return <PostBody post={post} />
  if (isLoading) return <Spinner />
  return <ErrorView type={ErrorViewType.FromCode} propTitle={problem} propAction={reload} />
}

function PostBody({ post }: { post: PostView }) {
  const picture = post.resources[0]?.resource
  return (
    <article className={classNames(page.page, page.columns)}>
      <ClosePage id={PopupId.PostDetail} />
      <div>{picture && <PostDetailImage post={post} picture={picture} />}</div>
      <div>
        <h1 className={page.title}>{post.user?.userName}</h1>
        <PostInfo post={post} />
        {picture?.pubId && (
          <ScreenLink to={PopupId.AppDetailPage} params={{ pubId: picture.pubId }}>
            {picture.appInfo?.name ?? picture.pubId}
          </ScreenLink>
        )}
      </div>
    </article>
  )
}
