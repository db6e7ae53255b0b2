/*
 * Shows a help button whose card lists places to turn to: one opens as a popup in the app, the
 * others in a new tab. A dot marks the button until the card's rows have first been drawn. That is
 * kept in component state only, so the dot is back after a remount.
 */
import { useState } from 'react'
import { feedbackFormUrl } from '#/account/contactLinks'
import { useUserStore } from '#/account/useUserStore'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import { MenuRows } from '#/wide-kit/MenuRows'
import styles from './HelpMenu.module.css'

/** Where a creator who is stuck finds help. Its dot goes once it has been opened. */
export function HelpMenu() {
  const userId = useUserStore(({ userState }) => userState.userId)
  const [isNew, setIsNew] = useState(true)
  const { contactUsUrl } = settings
  // An empty contactUsUrl leaves false in the list, which the filter drops, so the menu then has
  // two rows instead of three.
  const entries = [
    { name: i18n.get('Support_HelpCenter_Action'), open: () => openStack(PopupId.FAQPopup) },
    contactUsUrl !== '' && {
      name: i18n.get('Support_FreeGuidance_Action'),
      open: () => openInNewTab(contactUsUrl),
    },
    { name: i18n.get('Common_Feedback'), open: () => openInNewTab(feedbackFormUrl(userId)) },
  ].filter(entry => entry !== false)

  // The ref callback serves as the signal that the card was opened, since it runs when the rows
  // attach. Being a new function at each render it runs again later, but setting false twice
  // changes nothing.
  return (
    <div className={styles.place}>
      <HoverCard
        label={i18n.get('Build_Help_Label')}
        card={close => <MenuRows ref={() => setIsNew(false)} rows={entries} close={close} />}
        isOnlyTrigger
        position="tr"
      >
        <button
          type="button"
          className={classNames(styles.button, isNew && styles.new)}
          aria-label={i18n.get('Build_Help_Label')}
        >
          <SvgIcon icon="base-help" size={22} />
        </button>
      </HoverCard>
    </div>
  )
}
