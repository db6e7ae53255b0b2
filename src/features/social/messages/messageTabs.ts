/*
 * Describes the tabs of the message page as one table, so that loading, counting and drawing can
 * go through the same rows. `forEachTab` builds a record from it with one entry per tab key,
 * calling `create` in the order of the rows.
 */
import type { MessageCounts } from '#/foundation/api/messageApi'
import type { Message } from '#/foundation/api/records/posts'
import type { TextKey } from '#/foundation/i18n/i18n'
import { MessageType } from './describeMessage'

/** As events name them. */
export type MessageTab = 'All' | 'likes' | 'comments' | 'followers'

/**
 * Ties together three namings of one tab: its key, the number of its message type and the name of
 * its count.
 */
interface MessageTabRow {
  key: MessageTab
  title: TextKey
  /**
   * 0 is none of the values in `MessageType`; it marks the tab that is not limited to one type.
   */
  type: 0 | Message['type']
  /** What the server counts its messages under. */
  counted: 'All' | keyof MessageCounts
}

/**
 * A new `MessageTab` needs a row here as well: the cast in `forEachTab` would hide a missing key
 * from the type checker.
 */
export const MESSAGE_TABS: readonly MessageTabRow[] = [
  { key: 'All', title: 'Message_All_Tab', type: 0, counted: 'All' },
  { key: 'likes', title: 'Message_Likes_Tab', type: MessageType.Like, counted: 'Like' },
  { key: 'comments', title: 'Message_Comments_Tab', type: MessageType.Comment, counted: 'Comment' },
  { key: 'followers', title: 'Message_Followers_Tab', type: MessageType.Follow, counted: 'Follow' },
]

/** A value for each tab. */
export const forEachTab = <Value>(create: (tab: MessageTabRow) => Value) =>
  Object.fromEntries(MESSAGE_TABS.map(tab => [tab.key, create(tab)])) as Record<MessageTab, Value>
