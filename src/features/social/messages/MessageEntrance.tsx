/*
 * Draws the header button that opens the message list, with the shared unread count as its badge.
 */
import { tracker } from '#/analytics/tracker'
import { useUnreadMessages } from '#/domain/people/unreadMessages'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { CountBadge } from '#/ui-kit/feedback/CountBadge'
import styles from './MessageEntrance.module.css'

/** Leads to the messages and says how many are unread. */
export function MessageEntrance() {
  const count = useUnreadMessages(state => state.count)

  function open() {
    // Sends the count that was on the badge at the time of the click.
    tracker.action.message_button_click({ non_read_num: count })
    openStack(PopupId.MessageList)
  }

  // With 3 unread the button is announced as the title followed by ": 3", with none as the title
  // alone. The badge is hidden from screen readers, as the label already holds the number.
  const title = i18n.get('Message_MessageList_Title')
  return (
    <span className={styles.entrance}>
      <HeaderButton icon="base-message" aria-label={count ? `${title}: ${count}` : title} onClick={open} />
      <span className={styles.count} aria-hidden>
        <CountBadge count={count} />
      </span>
    </span>
  )
}
