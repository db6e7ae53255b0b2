/*
 * Shows one post with its picture, inputs, comments and further posts. PostPage loads it through
 * usePostDetail and chooses between the post, an outline and a message; it also supplies the
 * tracking context for everything inside. PostBody arranges the parts and owns two linked states:
 * whether the side column is open, and whether the comments should be scrolled to. Neighbours from
 * the list the post was opened from feed the arrows and the picture that comes next.
 */
import { useEffect, useRef, useState } from 'react'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { reportTopicExposure } from '#/analytics/exposure/exposureReports'
import { createSimilar } from '#/domain/posts/createSimilar'
import { livePosts, useRemainingPosts } from '#/domain/posts/livePosts'
import type { PostView } from '#/domain/posts/model/postResources'
import { pressPostLike } from '#/domain/posts/pressPostLike'
import { createShareActions } from '#/domain/share/createShareActions'
import { i18n } from '#/foundation/i18n/i18n'
import { addProduct } from '#/foundation/pageServices/namePage'
import { PopupId } from '#/foundation/popupIds'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { usePageDescription, usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { describePost } from '../posts/describePost'
import { PostComments } from '../posts/PostComments'
import type { PostDetailProps } from '../posts/PostDetail'
import { PostInfo } from '../posts/PostInfo'
import { reportPostVisit } from '../posts/reportPostVisit'
import { usePostDetail } from '../posts/usePostDetail'
import { MoreButton } from './MoreButton'
import { MorePosts } from './MorePosts'
import { CountOr, DetailHead, LikeButton, SaveButton, ShareButton } from './works/DetailHead'
import { PostOutline } from './works/DetailOutline'
import { DetailStage } from './works/DetailStage'
import styles from './works/details.module.css'
import { MissingWork } from './works/MissingWork'
import { SeoInfo } from './works/SeoInfo'
import { StepArrows } from './works/StepArrows'

/**
 * Counted in UTF-16 units, without the ellipsis. A text of exactly 48 is left whole.
 */
const TITLE_LENGTH = 48

const shorten = (words: string) =>
  words.length > TITLE_LENGTH ? `${words.slice(0, words.lastIndexOf(' ', TITLE_LENGTH))}…` : words

type PostPageProps = PostDetailProps & Pick<ContainerParams, 'wrapperAnim'>

/** One post: its picture beside what it was made from, and below it what else people have posted. */
export function PostPage({ postId, preloadData, origin, ...opened }: PostPageProps) {
  // Starts from preloadData when the opener passes it; what isn't named in the parameters travels
  // on to PostBody as opened.
  const { post, problem, isLoading, reload } = usePostDetail(postId, preloadData)
  const goBack = usePopupBack(PopupId.PostDetail, '/')
  const params = { location: 'post_detail', origin, aiRecTraceInfo: preloadData?.aiRecTraceInfo }

  // Tested before isLoading, so a post already at hand is shown while loading still goes on.
  if (post)
    return (
      <TrackingParamsProvider value={params}>
        <PostBody post={post} {...opened} />
      </TrackingParamsProvider>
    )
  if (isLoading) return <PostOutline />
  // Two cases share this panel. With a problem, it shows that problem and the button reloads;
  // without one, the post counts as deleted and the button goes back, as trying again wouldn't
  // help.
  return (
    <MissingWork
      id={PopupId.PostDetail}
      propTitle={problem ?? i18n.get('Message_PostDeleted_Type')}
      propButtonText={i18n.get(problem ? 'Chatbot_Message_Try_Again' : 'Common_PreviousPage_Action')}
      propAction={problem ? reload : goBack}
    />
  )
}

interface PostBodyProps extends Pick<PostPageProps, 'topCommentId' | 'neighbours' | 'wrapperAnim'> {
  post: PostView
}

function PostBody({ post, topCommentId, neighbours = [], wrapperAnim }: PostBodyProps) {
  const boxRef = useRef<HTMLElement>(null)
  const commentsRef = useRef<HTMLDivElement>(null)
  // Starts open at any window width, unlike the picture page.
  const [isOpen, setIsOpen] = useState(true)
  // True from the start when the page was opened for a certain comment, so the effect below
  // scrolls there without a click.
  const [isCommentWanted, setIsCommentWanted] = useState(topCommentId !== undefined)
  const picture = post.resources[0]?.resource
  const others = useRemainingPosts(neighbours)
  const place = others.findIndex(({ id }) => id === post.id)
  // findIndex gives -1 for a post that isn't in the list, and -1 + 1 would wrongly pick the first
  // neighbour. In a list of three, the post at 1 is followed by the one at 2; the post at 2 has
  // nothing after it and gets undefined.
  const next = place < 0 ? undefined : others[place + 1]
  const similar = i18n.get('Business_CreateTheSame_Action')
  const comments = i18n.get('Comment_Title')

  // Its author has others.
  usePageTitle(post.content && addProduct(`${shorten(post.content)} – ${post.user.userName}`))
  // Takes the whole text; only the title is shortened.
  usePageDescription(post.content)

  // Tied to the id, so a new like or share count on the same post doesn't report another visit.
  // Topics are reported only if there are some.
  useEffect(() => {
    reportPostVisit(post)
    const topicIds = (post.subjects ?? []).map(({ id }) => id)
    if (topicIds.length > 0) reportTopicExposure(topicIds, 'post_detail')
  }, [post.id])
  // The column may have been folded away.
  useEffect(() => {
    // While the column is folded, the wish stays pending and is met once isOpen turns true.
    // Clearing it afterwards keeps a later fold and unfold from scrolling again, and lets the next
    // click count as a change.
    if (!isCommentWanted || !isOpen) return
    commentsRef.current?.scrollIntoView({ block: 'start' })
    setIsCommentWanted(false)
  }, [isCommentWanted, isOpen])

  const share = () =>
    createShareActions().sharePost({
      ...describePost(post, 'post_detail_click'),
      shareWay: 'copyUrl',
      // Left to sharePost to call, so the count isn't raised by the click itself.
      inEffect: () => livePosts.add(post.id, { shareTotal: 1 }),
    })

  // Sets both states and leaves the scrolling to the effect, because a folded column has to be
  // rendered open first.
  function showComments() {
    setIsOpen(true)
    setIsCommentWanted(true)
  }

  // The article's ref goes to MorePosts, which looks for the scrolling element from there.
  // MorePosts stands outside the picture test, so a post without a picture still has a wall below
  // it. The key on PostInfo gives each post a fresh one instead of carrying over its state. The
  // arrows work with short ids: each step finds the neighbour again by that id to preload it, and
  // sets topCommentId to undefined, since the comment belonged to the post being left.
  return (
    <article ref={boxRef}>
      <DetailHead id={PopupId.PostDetail} user={post.user} date={post.publishDate}>
        <ShareButton count={post.shareTotal} onShare={share} />
        {picture && <SaveButton picture={picture} />}
        <Button type="function" size="small" icon="base-comment" title={comments} onClick={showComments}>
          <CountOr count={post.commentTotalNum} label={comments} />
        </Button>
        <LikeButton work={post} onPress={() => pressPostLike(post, { location: 'post_detail' })} />
        <MoreButton post={post} />
        {picture?.pubId && (
          <Button size="small" className={styles.create} onClick={() => createSimilar(post)}>
            {similar}
          </Button>
        )}
      </DetailHead>
      {picture && (
        <DetailStage
          picture={picture}
          alt={post.content || i18n.get('Common_Picture_Label')}
          isOpen={isOpen}
          onToggle={() => setIsOpen(!isOpen)}
          onFill={picture.pubId ? param => createSimilar(post, param) : undefined}
          next={next?.resources[0]?.resource}
          from={wrapperAnim}
          before={<PostInfo key={post.id} post={post} hasDate={false} />}
          after={
            <div ref={commentsRef} className={styles.comments}>
              <PostComments post={post} topCommentId={topCommentId} />
            </div>
          }
        >
          <SeoInfo picture={picture} />
          <StepArrows
            ids={others.map(({ shortId }) => shortId)}
            openId={post.shortId}
            paramsOf={postId => ({
              postId,
              preloadData: others.find(({ shortId }) => shortId === postId),
              topCommentId: undefined,
            })}
          />
        </DetailStage>
      )}
      <MorePosts postId={post.id} boxRef={boxRef} />
    </article>
  )
}
