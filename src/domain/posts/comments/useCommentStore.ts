/*
 * Holds the comments under one post or app and keeps three things in step: the paged list, the ids
 * hidden while a deletion is on its way, and the comment total on the live post or app record.
 * Pages come in through pagedList, which reads and writes the store's own list. A new comment is
 * shown at once under a temporary id, then swapped for the server's or taken out again. When the
 * server refuses a like, an answer or a deletion, dropIfGone checks whether the comment or its
 * thread still exists.
 */
import { createStore, type StoreApi } from 'zustand'
import { openLoginWithReason } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { liveApps } from '#/domain/apps/liveApps'
import { hasProhibitedWord } from '#/domain/forms/model/prohibitedWords'
import { commentApi } from '#/foundation/api/commentApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { Id } from '#/foundation/api/records/common'
import type { Comment } from '#/foundation/api/records/posts'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { livePosts } from '../livePosts'
import { type CommentTarget, RelatedResourceType } from './CommentTarget'
import {
  type CommentPlace,
  type CommentView,
  changeComment,
  placeComment,
  removeComment,
  toCommentView,
} from './CommentView'
import { contentToText, lengthOfContent, MAX_COMMENT_LENGTH } from './commentContent'
import type { CommentDraft } from './commentDraftCache'
import { liveComments } from './liveComments'
import { requestComment } from './requestComment'

export interface CommentInit extends CommentTarget {
  /** What a message leads to stands first. */
  topIds?: readonly Id[]
}

interface CommentState extends CommentInit {
  comments: PagedList<CommentView>
  /** Hidden at once, before the server has answered. */
  deletedIds: readonly Id[]
  /** The next page, or the first one. */
  fetchList: () => Promise<void>
  /** The first page, as it is for the present user. What was shown stays until it is there. */
  refresh: () => Promise<void>
  /** The next replies of a comment. */
  fetchReplyList: (parentId: Id) => Promise<void>
  /** Answers whether the comment stands. If not, the user has been told why. */
  createComment: (draft: CommentDraft, place?: CommentPlace) => Promise<boolean>
  likeComment: (comment: CommentView) => void
  deleteComment: (commentId: Id, parentId?: Id) => Promise<void>
}

/** The replies that come with a comment: the server leaves them out of what follows. */
const EMBEDDED_REPLIES = 2

/**
 * Shared by all stores, since each screen has its own and temporary ids should not repeat among
 * them.
 */
let newComments = 0

/** The first of the ids that a list was asked to begin with, and doesn't have. */
function findGone(comments: Comment[], topIds: readonly Id[]): Id | undefined {
  // Looks one level deep, at comments and the replies that came with them. With topIds 7, 8 and 9
  // and a list of comment 7 with reply 8, the answer is 9; without topIds it is undefined.
  const shown = new Set(
    comments.flatMap(({ id, subComments }) => [id, ...subComments.map(reply => reply.id)]),
  )
  return topIds.find(id => !shown.has(id))
}

export function createCommentStore(init: CommentInit): StoreApi<CommentState> {
  const { relatedResourceId: objId, relatedResourceType: objType, topIds = [] } = init
  return createStore<CommentState>()((set, get) => {
    // Replaces the items alone and leaves the paging fields as they are. It starts from the state
    // at the moment of the call, so what changed during an await is not overwritten.
    const change = (next: (comments: CommentView[]) => CommentView[]) =>
      set(({ comments }) => ({ comments: { ...comments, items: next(comments.items) } }))
    const findComment = (id: Id) => get().comments.items.find(comment => comment.id === id)

    const pages = pagedList<CommentView>({
      read: () => get().comments,
      // What was written while the first page was on its way stays.
      write: next =>
        set(({ comments }) => {
          // A comment written here carries newKey and goes in front, unless the new items have its
          // id already. With new-1 and 7 shown and 7 and 8 arriving, the result is new-1, 7, 8.
          const written = comments.items.filter(
            ({ newKey, id }) => newKey && !next.items.some(item => item.id === id),
          )
          return { comments: { ...next, items: [...written, ...next.items] } }
        }),
      // Sends topIds with every page, but looks for missing ones only on the first, where
      // lastValue is still empty; a later page need not contain them.
      request: async ({ lastValue }) => {
        const { data, ...reply } = await commentApi.getCommentList({
          objId,
          objType,
          lastValue,
          topId: [...topIds],
        })
        // Who follows a message to a comment would look for it in vain.
        if (data && !lastValue && findGone(data.list, topIds))
          Toast.info(i18n.get('Message_Comment_Delete_Text'))
        return { ...reply, data: data && { ...data, list: data.list.map(toCommentView) } }
      },
    })

    /** The numbers on cards and pages follow. */
    function count(by: number) {
      if (objType === RelatedResourceType.Post) livePosts.add(objId, { commentTotalNum: by })
      else liveApps.add(objId, { commentTotalNum: by })
    }

    function drop(id: Id, total: number) {
      change(comments => removeComment(comments, id))
      count(-total)
    }

    /** Somebody may have deleted a comment that the server refuses to do something with, or the thread around it. */
    async function dropIfGone(id: Id) {
      const thread = get().comments.items.find(comment => hasComment([comment], id))
      if (!thread) return
      // The thread stands before the reply because findGone gives the first missing id: if both
      // are gone, the whole thread is dropped and counted once. The Set keeps a top-level id from
      // being asked for twice.
      const ids = [...new Set([thread.id, id])]
      const reply = await commentApi.getCommentList({ objId, objType, topId: ids }).catch(() => undefined)
      // A failed request or a code other than 0 proves nothing, so nothing is dropped then.
      const gone = reply?.code === 0 ? findGone(reply.data.list, ids) : undefined
      // A second refusal may have found out first.
      if (gone && hasComment(get().comments.items, gone)) drop(gone, 1 + countReplies(findComment(gone)))
    }

    return {
      ...init,
      comments: emptyList(),
      deletedIds: [],

      fetchList: pages.loadMore,
      refresh: pages.refresh,

      fetchReplyList: async parentId => {
        const thread = findComment(parentId)
        // subCommentLoading is also the lock: a second tap during a request returns here, so no
        // page is fetched twice with the same lastValue.
        if (!thread || thread.subCommentLoading) return
        tracker.action.show_more_comments({ comment_id: parentId })
        const changeThread = (next: (thread: CommentView) => Partial<CommentView>) =>
          change(comments => changeComment(comments, parentId, comment => ({ ...comment, ...next(comment) })))
        changeThread(() => ({ subCommentLoading: true }))
        try {
          const reply = await commentApi.getReplyCommentList({
            rootId: parentId,
            topId: thread.subComments.slice(0, EMBEDDED_REPLIES).map(({ id }) => id),
            lastValue: thread.subLastValue,
          })
          const { list, page } = dataOf(reply)
          // Works on the thread as it is after the await, so replies added meanwhile stay, and
          // those already shown are left out. If the request fails, subLastValue is untouched and
          // the next try asks for the same page.
          changeThread(({ subComments }) => ({
            subComments: [
              ...subComments,
              ...list.map(toCommentView).filter(({ id }) => !subComments.some(shown => shown.id === id)),
            ],
            subCommentHasMore: page.hasMore,
            subLastValue: page.lastValue,
            isUnfolded: true,
          }))
        } catch (error) {
          logger.error(LogCategory.UTIL, 'replies could not be loaded', error)
          Toast.error(errorText(error))
        }
        // Runs after success and failure alike; otherwise the check at the top would block this
        // thread for good.
        changeThread(() => ({ subCommentLoading: false }))
      },

      createComment: async (draft, place = {}) => {
        if (!useUserStore.getState().getIsLogin()) {
          openLoginWithReason('none')
          return false
        }
        const problem = findProblem(draft)
        if (problem) {
          Toast.error(i18n.get(problem))
          return false
        }
        const pending = createPending(draft, place, get().comments.items)
        change(comments => placeComment(comments, place, pending))
        let isCounted = false
        try {
          const comment = await requestComment(init, draft, place)
          // newKey outlives the temporary id. It marks the comment as written here, so a later
          // write keeps it even when the incoming items lack it.
          const created = { ...toCommentView(comment), newKey: pending.newKey }
          // A page that was loaded after the line died has it already.
          isCounted = hasComment(get().comments.items, created.id)
          // Takes out a copy that a loaded page may have brought, then puts the server's comment
          // where the pending one stands. The other way round, the removal would hit the new one
          // as well.
          change(comments => changeComment(removeComment(comments, created.id), pending.id, () => created))
        } catch (error) {
          logger.error(LogCategory.UTIL, 'a comment could not be sent', error)
          change(comments => removeComment(comments, pending.id))
          Toast.error(errorText(error))
          if (place.replyId) void dropIfGone(place.replyId)
          return false
        }
        // Counted only after success, so a failed comment needs no correction. One that a page had
        // already brought is not counted again.
        if (!isCounted) count(1)
        return true
      },

      likeComment: comment => {
        const { relatedAppId = '' } = get()
        // Reads the live record, because the comment passed in may date from before an earlier
        // tap.
        const isLiked = !liveComments.read(comment).isLiked
        const isPost = objType === RelatedResourceType.Post
        tracker.action.like({
          ...(isPost ? { post_id: objId } : { app_id: relatedAppId }),
          type: 'comment',
          origin: 'none',
          state: isLiked ? 1 : -1,
          trace_info: getTraceInfo(relatedAppId),
        })
        void liveComments
          .change(comment, 'isLiked', isLiked, addition => commentApi.commentLike(comment.id, { addition }))
          .then(isAccepted => (isAccepted ? undefined : dropIfGone(comment.id)))
      },

      deleteComment: async (commentId, parentId) => {
        // Its replies go with it.
        const gone = parentId ? 1 : 1 + countReplies(findComment(commentId))
        set(({ deletedIds }) => ({ deletedIds: [...deletedIds, commentId] }))
        try {
          dataOf(await commentApi.commentDelete(commentId))
        } catch (error) {
          logger.error(LogCategory.UTIL, 'a comment could not be deleted', error)
          set(({ deletedIds }) => ({ deletedIds: deletedIds.filter(id => id !== commentId) }))
          Toast.error(errorText(error))
          void dropIfGone(commentId)
          return
        }
        drop(commentId, gone)
      },
    }
  })
}

/** The comments of one post or app. Each screen has its own. */
export const { StoreProvider: CommentStoreProvider, useFactoryStore: useCommentStore } = createFactoryStore(
  createCommentStore,
  { name: 'useCommentStore' },
)

const hasComment = (comments: CommentView[], id: Id): boolean =>
  comments.some(comment => comment.id === id || hasComment(comment.subComments, id))

/**
 * Takes the larger number, since either may be ahead: replyCount 7 with 2 loaded replies gives 7,
 * 0 with 1 loaded gives 1, and no comment gives 0.
 */
const countReplies = (comment?: CommentView) =>
  Math.max(comment?.replyCount ?? 0, comment?.subComments.length ?? 0)

/**
 * Gives the first problem only, in the order empty, too long, prohibited. Spaces alone are empty
 * unless there is an image, and a text of exactly MAX_COMMENT_LENGTH passes.
 */
function findProblem({ text, image }: CommentDraft): TextKey | undefined {
  if (!contentToText(text).trim() && !image) return 'PostDetails_Empty_content_Toast'
  if (lengthOfContent(text) > MAX_COMMENT_LENGTH) return 'PostDetails_Content_Exceed_Toast'
  return hasProhibitedWord(contentToText(text)) ? 'Build_BuildPage_Prohbitwords_Toast' : undefined
}

/** How a comment looks until the server has given it an id. */
function createPending(
  { text, image }: CommentDraft,
  { replyId, parentId }: CommentPlace,
  comments: CommentView[],
): CommentView {
  newComments += 1
  const id = `new-${newComments}`
  const { userId = '', userName = '', userImage = '' } = useUserStore.getState().userState
  const thread = comments.find(comment => comment.id === parentId)
  // Found only for an answer to a reply inside the thread; an answer to the thread's own comment
  // leaves it undefined, and so replyComment too.
  const answered = thread?.subComments.find(reply => reply.id === replyId)
  return {
    id,
    newKey: id,
    isPending: true,
    content: text,
    images: image ? [image.path] : [],
    imageId: image?.id,
    user: { userId, userName, userImage },
    createDate: '',
    likeTotal: 0,
    isLiked: false,
    languageType: '',
    replyComment: answered && { id: answered.id, user: answered.user },
    subComments: [],
    subCommentHasMore: false,
    replyCount: 0,
  } satisfies CommentView & Partial<Comment>
}
