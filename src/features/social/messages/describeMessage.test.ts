/*
 * Runs the three functions on small made-up messages and compares the text key or the target they
 * return. A case names only the fields that differ from a plain like of a post, and `describe`
 * supplies the rest. The tables also pin down what wins when several answers would fit, such as a
 * deleted comment under a deleted post.
 */
import { expect, test } from 'vitest'
import type { Message } from '#/foundation/api/records/posts'
import { whatHappened, whatIsGone, whereItHappened } from './describeMessage'

/**
 * Not deleted and in state 10 counts as being there, for posts and apps alike. The cases below
 * spread these and change one field, so a failing row points at that field.
 */
const post = { shortId: 'hk2f6', userId: '1', images: ['/a.jpg'], deleted: 0, state: 10 } as const
const publication = { id: '28', userId: '1', image: '/b.jpg', deleted: 0, state: 10 } as const
/**
 * A comment carries `status` where a post has `state`, and 0 is the value at which it can be seen.
 */
const comment = { id: '5', content: 'Hm', images: [], deleted: 0, status: 0 } as const
/**
 * Both fields have to be present for a comment to be told as an answer. One alone would fall back
 * to the texts for plain comments.
 */
const answer = { replyComment: { ...comment, images: [] }, replyCommentUser: { userName: 'Bo' } }

/**
 * `fields` is spread last so that it overrides the defaults. The cast is needed because these
 * objects lack much of a real `Message`.
 */
const describe = (fields: object) =>
  ({ type: 1, resType: '30', post: null, publication: null, comment: null, ...fields }) as unknown as Message

// Some rows rest on fallbacks, not on a table entry: a like with resType 40 and a comment with
// resType 10 are absent from their tables.
test.each([
  [{ resType: '10' }, 'Message_LikedYourCreator_Type'],
  [{ resType: '30' }, 'Message_LikedYourPost_Type'],
  [{ resType: '40' }, 'Message_LikedYourComment_Type'],
  [{ type: 2, resType: '10' }, 'Message_CommentedOnYourCreator_Type'],
  [{ type: 2, resType: '30' }, 'Message_CommentedOnYourPost_Type'],
  [{ type: 2, resType: '10', ...answer }, 'Message_RepliedToYourFilter_Type'],
  [{ type: 2, resType: '30', ...answer }, 'Message_RepliedToYourPost_Type'],
  // Under whatever it was written: it answers the user.
  [{ type: 2, resType: '40', ...answer }, 'Message_RepliedToYourComment_Type'],
  [{ type: 3, resType: '20' }, 'Message_HasStartedFollowingYou_Type'],
])('%j is told as %s', (fields, text) => {
  expect(whatHappened(describe(fields))).toBe(text)
})

// The second row has post and comment both deleted and expects the post's text, because the post
// is checked first. The fourth has `deleted: 1` but no `state`, which is too little to call it
// gone.
test.each([
  [{ post }, undefined],
  [{ post: { ...post, deleted: 1 }, comment: { ...comment, deleted: 1 } }, 'Message_PostDeleted_Type'],
  [{ post: { ...post, state: 0 } }, 'Message_PostDeleted_Type'],
  [{ post: { deleted: 1 } }, undefined],
  [{ publication: { ...publication, state: 20 } }, 'Message_CreatorDeleted_Type'],
  [{ post, comment: { ...comment, status: 3 } }, 'Message_Comment_Delete_Text'],
  [{ post, comment, replyComment: { ...comment, deleted: 1 } }, 'Message_Comment_Delete_Text'],
])('of %j this is gone: %s', (fields, text) => {
  expect(whatIsGone(describe(fields))).toBe(text)
})

// With both present, only resType 10 prefers the app. A comment (40) goes to the post, and to the
// app just when there is no post.
test('a message about an app leads to the app, also when the app was used in a post', () => {
  expect(whereItHappened(describe({ resType: '10', post, publication }))).toEqual({ publication })
  expect(whereItHappened(describe({ resType: '40', post, publication }))).toEqual({ post })
  expect(whereItHappened(describe({ resType: '40', publication }))).toEqual({ publication })
})
