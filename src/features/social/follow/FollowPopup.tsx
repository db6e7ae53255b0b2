/*
 * Shows the follow lists of one user as tabs on a page. The outer component checks the id and
 * provides the store, and the inner one keeps the open tab and draws a pane for each list the
 * viewer may see. A visitor gets two tabs under a header with the owner's name, while the owner
 * gets three tabs inside the header. A change of tab is written into the address as well, whose
 * end picks the first tab when no list is passed directly.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { UserId } from '#/foundation/api/records/common'
import { userMarketApi } from '#/foundation/api/userMarketApi'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { replaceUrl } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Header } from '#/ui-kit/controls/Header'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { NotFoundPage } from '#/ui-kit/feedback/NotFoundPage'
import { FollowPane } from './FollowPane'
import styles from './FollowPopup.module.css'
import { FOLLOW_LISTS, type FollowList, FollowProvider } from './useFollowLists'

const TRACKING = { location: 'follow_list' }
/**
 * Exactly 19 digits. An id of 18 digits, or one with a letter in it, ends at the not-found page
 * before the store of lists is created.
 */
const USER_ID = /^\d{19}$/
const TITLES: Record<FollowList, TextKey> = {
  friends: 'FollowPage_Friends_Text',
  following: 'FollowPage_Following_Text',
  follower: 'FollowPage_Follower_Text',
}

export interface FollowPopupProps {
  userId: UserId
  /** Whose lists they are. Asked for where the page was entered by its address. */
  name?: string
  pathName?: FollowList
  /** The end of the address that was entered. */
  '*'?: string
}

/** Whom somebody follows, and who follows them. Only they see who does both. */
export function FollowPopup({ userId, name, pathName, '*': path }: FollowPopupProps) {
  // A viewer without an id becomes an empty string. That never equals an id that passed the check
  // below, so such a viewer counts as a visitor.
  const viewerId = useUserStore(state => state.userState.userId ?? '')
  if (!USER_ID.test(userId)) return <NotFoundPage />
  return (
    <TrackingParamsProvider value={TRACKING}>
      {/* Another viewer has other follows. */}
      <FollowProvider key={viewerId} init={{ userId }}>
        <FollowLists userId={userId} name={name} start={pathName ?? path} isVisitor={userId !== viewerId} />
      </FollowProvider>
    </TrackingParamsProvider>
  )
}

interface FollowListsProps {
  userId: UserId
  name?: string
  start?: string
  isVisitor: boolean
}

function FollowLists({ userId, name, start, isVisitor }: FollowListsProps) {
  const shown = FOLLOW_LISTS.filter(list => !isVisitor || list !== 'friends')
  // An end that is missing, unknown or hidden from this viewer falls back to the first tab. For a
  // visitor, "friends" is not among the shown lists, so the page opens at "following"; the owner
  // would get "friends". The value is read only at the first render, and after that the state
  // decides.
  const [open, setOpen] = useState(shown.find(list => list === start) ?? shown[0])
  const goBack = usePopupBack(PopupId.FollowPopup, `/user/${userId}/post`)
  const viewerName = useUserStore(state => state.userState.userName)
  const ownerName = useOwnerName(userId, isVisitor ? name : viewerName, isVisitor)

  // The state switches the panes, and the address only follows it.
  function change(list: FollowList) {
    setOpen(list)
    replaceUrl(null, '', `/follow/${userId}/${list}`)
  }

  const tabs = (
    <Tabs
      items={shown.map(list => ({ key: list, label: i18n.get(TITLES[list]) }))}
      activeKey={open}
      onChange={change}
      aria-label={ownerName}
      className={styles.tabs}
    />
  )
  return (
    <main className={styles.page}>
      {isVisitor ? (
        <>
          <Header title={ownerName ? <bdi>{ownerName}</bdi> : undefined} onBack={goBack} />
          <div className={styles.bar}>{tabs}</div>
        </>
      ) : (
        <Header onBack={goBack} className={styles.own}>
          <h1 hidden>{ownerName}</h1>
          {tabs}
        </Header>
      )}
      {shown.map(list => (
        <FollowPane
          key={list}
          list={list}
          title={i18n.get(TITLES[list])}
          isOpen={list === open}
          isVisitor={isVisitor}
          goBack={goBack}
        />
      ))}
    </main>
  )
}

/**
 * The name starts as what the caller knows, possibly empty. Only a visitor who came without a name
 * causes a request; an empty name counts as missing too.
 */
function useOwnerName(userId: UserId, known: string | undefined, isVisitor: boolean): string {
  const [name, setName] = useState(known ?? '')
  const isMissing = isVisitor && !known

  useEffect(() => {
    if (!isMissing) return
    // Cleared when the id changes or the page goes, so that a late reply cannot set the name of
    // somebody who is no longer shown.
    let isCurrent = true
    userMarketApi.getAccounts(userId).then(
      ({ data }) => isCurrent && setName(data?.userName ?? ''),
      // The lists say that the connection is lost.
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [userId, isMissing])

  return name
}
