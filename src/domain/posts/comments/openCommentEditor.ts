import { requireLogin } from '#/account/requireLogin'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import type { HistoryImage } from '#/foundation/api/records/tasks'
import { PopupId } from '#/foundation/popupIds'
import { summonKeyboard } from '#/foundation/util/summonKeyboard'
import { openStack } from '#/navigation/popupStack'
import type { CommentDraft } from './commentDraftCache'
import type { CommentTrack } from './describeComment'

export interface CommentEditorProps {
  /** What is answered: a post, an app or a comment. Its draft is found again by it. */
  cacheId: Id
  /** Who is answered. */
  replyTo?: string
  /** Answers whether the comment stands. */
  onSend: (draft: CommentDraft) => Promise<boolean>
  track: CommentTrack
  /** Attached from the start. */
  defaultPost?: HistoryImage
  /** Of which app the user's own pictures are offered. */
  relatedAppPubId?: PublicationId
}

export function openCommentEditor(props: CommentEditorProps): void {
  summonKeyboard()
  requireLogin('none', () => openStack(PopupId.CommentEditor, props))
}
