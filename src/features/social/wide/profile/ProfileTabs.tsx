/*
 * Draws the row of links that switches between the parts of a profile, and a second row while one
 * of the two liked lists is open. The open tab comes from the page's store, and whether the viewer
 * is a visitor from the personal store. Opening a link calls openTab, which sets the tab in the
 * store and then rewrites the address, so both rows are drawn again from the new tab.
 */
import type { ProfileTabPath } from '#/features/social/profile/model/profileAddress'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import tabs from '#/wide-kit/pageTabs.module.css'
import styles from './ProfileTabs.module.css'
import { useOpenTab } from './useOpenTab'
import { useProfilePageStore } from './useProfilePageStore'

interface Tab {
  path: ProfileTabPath
  text: TextKey
}

/**
 * The path 'favorite-post' is in LIKED as well: here it leads into the likes as a whole, there to
 * the liked posts alone.
 */
const MAIN: Tab[] = [
  { path: 'post', text: 'Profile_Posts_Text' },
  { path: 'app', text: 'Profile_Apps_Tabs' },
  { path: 'favorite-post', text: 'Profile_Liked_Action' },
]
const LIKED: Tab[] = [
  { path: 'favorite-post', text: 'Profile_Posts_Text' },
  { path: 'favorite-app', text: 'Profile_Apps_Tabs' },
]

/** For the owner alone. */
const DRAFTS: Tab = { path: 'drafts', text: 'Profile_Drafts_Action' }

/** The parts of a profile, and below them those of the likes. They stay under the bar while one scrolls. */
export function ProfileTabs() {
  const open = useProfilePageStore(state => state.tab)
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  // With 'favorite-app' open no path in MAIN matches, so this flag is what keeps 'favorite-post'
  // marked in the upper row, while the lower one marks 'favorite-app'.
  const isLiked = open === 'favorite-app' || open === 'favorite-post'
  return (
    <>
      <nav className={classNames(tabs.tabs, styles.tabs)}>
        {MAIN.map(tab => (
          <TabLink
            key={tab.path}
            {...tab}
            isOpen={tab.path === open || (isLiked && tab.path === 'favorite-post')}
            className={tabs.tab}
          />
        ))}
        {!isVisitor && (
          <>
            <span className={styles.divider} />
            <TabLink {...DRAFTS} isOpen={open === 'drafts'} className={tabs.tab} />
          </>
        )}
      </nav>
      {isLiked && (
        <nav className={styles.liked} aria-label={i18n.get('Profile_Liked_Action')}>
          {LIKED.map(tab => (
            <TabLink key={tab.path} {...tab} isOpen={tab.path === open} className={styles.chip} />
          ))}
        </nav>
      )}
    </>
  )
}

function TabLink({ path, text, isOpen, className }: Tab & { isOpen: boolean; className: string }) {
  const userId = usePersonalStore(state => state.initInfo.userIdParam)
  // The defaults give the link's params a string where a field is undefined.
  const { userName = '', userImage = '' } = usePersonalStore(state => state.initInfo.currentUserInfo)
  const { openTab } = useOpenTab()
  return (
    <ScreenLink
      to={PopupId.PersonalPopup}
      params={{ user: { userId, userName, userImage }, tab: path }}
      onOpen={() => openTab(path)}
      className={className}
      aria-current={isOpen ? 'page' : undefined}
    >
      {i18n.get(text)}
    </ScreenLink>
  )
}
