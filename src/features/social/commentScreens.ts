/*
 * Ties the id of each comment popup to the props of its component, by adding them to the shared
 * `ScreenParams` interface.
 */
import type { CommentEditorProps } from '#/domain/posts/comments/openCommentEditor'
import { PopupId } from '#/foundation/popupIds'
import type { CommentActionSheetProps } from './comments/CommentActionSheet'
import type { CommentFactsViewProps } from './comments/CommentFactsView'
import type { CommentImageSelectorProps } from './comments/CommentImageSelector'

/**
 * The path must be that of the module which declares `ScreenParams`, or the members would not
 * merge into it.
 */
declare module '#/navigation/ScreenParams' {
  interface ScreenParams {
    [PopupId.CommentFactsView]: CommentFactsViewProps
    [PopupId.CommentEditor]: CommentEditorProps
    [PopupId.CommentImageSelector]: CommentImageSelectorProps
    [PopupId.CommentActionSheet]: CommentActionSheetProps
  }
}
