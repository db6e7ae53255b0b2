/*
 * Builds the rows of the account menu as plain data, which UserCard renders without knowing what
 * they do. Some rows depend on settings, the current path or the green version and are left out
 * when their condition fails. Popups, language switching and logout are reached through callbacks,
 * outside pages through a url. Unread messages and user info come from stores, so the rows are
 * rebuilt when those change.
 */
import { feedbackFormUrl } from '#/account/contactLinks'
import { useUserStore } from '#/account/useUserStore'
import { tracker } from '#/analytics/tracker'
import { useGreenVersionStore } from '#/analytics/visitor/useGreenVersionStore'
import { invitesCreators } from '#/domain/apps/remix/invitesCreators'
import { useUnreadMessages } from '#/domain/people/unreadMessages'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import type { Locale } from '#/foundation/i18n/locales'
import { PopupId } from '#/foundation/popupIds'
import { loadPage } from '#/navigation/history/historySync'
import { openStack } from '#/navigation/popupStack'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { LANGUAGE_OPTIONS } from '../settings/languageOptions'
import { logOut } from '../settings/logOut'
import { switchLanguage } from '../settings/switchLanguage'

interface Choice {
  label: string
  value: Locale
  isChosen: boolean
}

/** A row leads to another page, does something, or opens a list to choose from. */
export interface AccountMenuRow {
  /**
   * Also the React key of the row in UserCard, so no two rows may share a name.
   */
  name: string
  icon: IconName
  url?: string
  /** Search engines don't count the link. */
  noFollow?: boolean
  /** What waits behind it. */
  count?: number
  open?: () => void
  /**
   * Goes with choose, which receives the value of the pressed entry. When choices are present,
   * open isn't called.
   */
  choices?: Choice[]
  choose?: (value: Locale) => void
}

/**
 * Allows one optional segment, such as a locale, before "user": "/user", "/user/42" and "/de/user"
 * match, while "/users" and "/a/b/user" don't.
 */
const PROFILE_PATH = /^\/([\w-]+\/)?user(\/|$)/

/**
 * Handed to logOut as a callback. On a profile path it loads the home page and waits for it; on
 * any other path it does nothing, and the user stays there.
 */
async function leaveProfile(): Promise<void> {
  if (PROFILE_PATH.test(window.location.pathname)) await loadPage('/')
}

/** What the card of the signed-in user offers, in its order. */
export function useAccountMenu(): AccountMenuRow[] {
  const userInfo = useUserStore(state => state.userState)
  const isGreenVersion = useGreenVersionStore(state => state.isGreenVersion)
  const present = currentLocale()
  // Read while rendering, not subscribed to: a change of path alone doesn't rebuild the rows. On
  // blog paths the language row is left out.
  const isBlog = window.location.pathname.startsWith('/blog')
  const unread = useUnreadMessages(state => state.count)
  const { wishListUrl } = settings

  // The order here is the order on screen. A condition that fails leaves false in its place, which
  // the filter at the end removes.
  const rows: (AccountMenuRow | false)[] = [
    {
      name: i18n.get('Profile_Editprofile_Text'),
      icon: 'base-edit',
      open: () => openStack(PopupId.UserInfoEditPopup, { userInfo }),
    },
    {
      name: i18n.get('Message_MessageList_Title'),
      icon: 'base-message',
      count: unread,
      open: () => {
        // Reports the same number that the row's badge shows, and does so before the message list
        // opens.
        tracker.action.message_button_click({ non_read_num: unread })
        openStack(PopupId.MessageList)
      },
    },
    invitesCreators() && {
      name: i18n.get('Creator_Center_Title'),
      icon: 'tab-studio',
      open: () => openStack(PopupId.CreatorCenter),
    },
    wishListUrl !== '' && {
      name: i18n.get('Support_Wish_TellUsWish_Tooltip'),
      icon: 'base-star',
      url: wishListUrl,
      noFollow: true,
    },
    !isBlog && {
      name: i18n.get('Language_LanguageSetting'),
      icon: 'setting-language',
      choices: LANGUAGE_OPTIONS.map(option => ({ ...option, isChosen: option.value === present })),
      choose: locale => void switchLanguage(locale),
    },
    !isGreenVersion && { name: i18n.get('BlogEntrance'), icon: 'base-topic-line', url: '/blog' },
    {
      name: i18n.get('Support_HelpCenter_Action'),
      icon: 'base-help',
      open: () => openStack(PopupId.FAQPopup),
    },
    {
      name: i18n.get('Common_Feedback'),
      icon: 'setting-feedBack',
      url: feedbackFormUrl(userInfo.userId),
      noFollow: true,
    },
    { name: i18n.get('Login_LogOut_Action'), icon: 'setting-logOut', open: () => void logOut(leaveProfile) },
  ]
  // Takes out the rows whose condition failed, so callers get only real rows.
  return rows.filter(row => row !== false)
}
