/*
 * Shows the message page: a header, and below it the tabs for a user who is known, or a skeleton
 * or an invitation to log in. The provider gives the tabs one store, which holds the open tab, the
 * lists and what has been seen. The tab bar derives its dots from that store and from the shared
 * unread count, and each tab's list is drawn by its own pane.
 */
import { useState } from 'react'
import { useGuestLoginPending } from '#/account/isGuestComing'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { useUnreadMessages } from '#/domain/people/unreadMessages'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { MessageListSkeleton } from '#/ui-kit/feedback/screenSkeletons'
import { LoginInvitation } from '../LoginInvitation'
import styles from './MessageList.module.css'
import { MessagePane } from './MessagePane'
import { MESSAGE_TABS, type MessageTab } from './messageTabs'
import { MessageProvider, useMessageStore } from './useMessageStore'

/** What others did that concerns the user: likes, comments and follows. */
export function MessageList() {
  const userId = useUserStore(state => state.userState.userId)
  const isPending = useGuestLoginPending()
  const goBack = usePopupBack(PopupId.MessageList, userId ? `/user/${userId}/favorite-app` : '/')

  function renderContent() {
    // While a guest login is still under way the skeleton stands in, so that the invitation does
    // not flash up before the user is known.
    if (!userId)
      return isPending ? <MessageListSkeleton /> : <LoginInvitation type={ErrorViewType.MESSAGE_EMPTY} />
    // The key gives another user a fresh store, so lists and counts of the one before are not
    // carried over.
    return (
      <MessageProvider key={userId}>
        <MessageTabs />
      </MessageProvider>
    )
  }

  return (
    <main className={styles.page}>
      <Header title={i18n.get('Message_MessageList_Title')} onBack={goBack} />
      {renderContent()}
    </main>
  )
}

function MessageTabs() {
  const store = useMessageStore()
  const openTab = useMessageStore(state => state.openTab)
  const unread = useMessageStore(state => state.unread)
  const isSeen = useMessageStore(state => state.isSeen)
  // A pane is mounted when its tab is first opened and stays mounted, only hidden, afterwards.
  // Tabs may appear here repeatedly, which does not matter to the includes check.
  const [wereOpen, setWereOpen] = useState<readonly MessageTab[]>([openTab])
  const total = useUnreadMessages(state => state.count)
  // The total comes from the shared count, which falls as messages are read; the counts by kind
  // come from this page's store.
  const counts = { All: total, ...unread }
  // Having looked at a tab is enough to lose its dot, even if messages in it are unread. With 2
  // unread likes, opening the likes tab clears its dot for good, until an announcement marks the
  // tab as not seen again.
  const tabs = MESSAGE_TABS.map(({ key, title, counted }) => ({
    key,
    label: i18n.get(title),
    hasDot: key !== openTab && !isSeen[key] && counts[counted] > 0,
  }))

  function change(tab: MessageTab) {
    // Taken from the tabs as they were drawn, since select marks the tab as seen and its dot is
    // gone afterwards.
    const hadDot = tabs.some(({ key, hasDot }) => key === tab && hasDot)
    tracker.action.message_tabbar_click({ current_tab: tab, is_read: !hadDot })
    store.getState().select(tab)
    setWereOpen([...wereOpen, tab])
  }

  return (
    <>
      <div className={styles.bar}>
        <Tabs
          items={tabs}
          activeKey={openTab}
          onChange={change}
          aria-label={i18n.get('Message_MessageList_Title')}
        />
      </div>
      {MESSAGE_TABS.map(({ key, title }) => (
        <div
          key={key}
          role="tabpanel"
          aria-label={i18n.get(title)}
          hidden={key !== openTab}
          className={styles.pane}
        >
          {wereOpen.includes(key) && <MessagePane tab={key} isOpen={key === openTab} />}
        </div>
      ))}
    </>
  )
}
