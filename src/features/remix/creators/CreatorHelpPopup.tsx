/*
 * Presents the benefits for creators as a sheet with a banner, a list and one large button. The
 * close button only takes the popup off the stack, while the large one also reports the click and
 * opens the documentation.
 */
import { CREATOR_CENTER_DOC_URL } from '#/account/contactLinks'
import { tracker } from '#/analytics/tracker'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import jar from '#brand/Daily_Check_Reward_System.svg?url&no-inline'
import phone from '#brand/Daily_Check_Reward_startup.svg?url&no-inline'
import present from '#brand/Daily_Check_Reward_User.svg?url&no-inline'
import gift from '#brand/Last_Reward_Credit.svg?url&no-inline'
import styles from './CreatorHelpPopup.module.css'

/**
 * The rows appear in this order. Thanks to the const assertion the titles and texts keep their
 * literal types, so i18n.get can check them as text keys; a plain string would lose that. Each
 * title is also the key of its list item and must not repeat.
 */
const BENEFITS = [
  {
    picture: present,
    title: 'Creator_Support_Landingpage_Benefits1',
    text: 'Creator_Support_Landingpage_Benefits2',
  },
  {
    picture: jar,
    title: 'Creator_Support_Landingpage_Benefits3',
    text: 'Creator_Support_Landingpage_Benefits4',
  },
  {
    picture: phone,
    title: 'Creator_Support_Landingpage_Benefits5',
    text: 'Creator_Support_Landingpage_Benefits6',
  },
] as const

/**
 * Drops the promise of popStack, so it fits as a click handler and learnMore can call it without
 * waiting.
 */
const close = () => void popStack(PopupId.CreatorHelpPopup)

function learnMore(): void {
  tracker.action.creator_support_button_click({})
  // Opened directly within the click, with nothing awaited before it, because browsers tend to
  // block new tabs that don't follow from a user's action. The popup closes afterwards, so it is
  // gone when the user returns to this tab.
  openInNewTab(CREATOR_CENTER_DOC_URL)
  close()
}

/** What creators get for their apps, and where to read more. */
export const CreatorHelpPopup = () => (
  <div className={styles.sheet}>
    <header className={styles.banner}>
      <div>
        <h1>
          <span>{i18n.get('Creator_Support_Landingpage_Title1')}</span>
          <span>{i18n.get('Creator_Support_Landingpage_Title2')}</span>
        </h1>
        <p>{i18n.get('Creator_Support_Landingpage_Title3')}</p>
      </div>
      <img src={gift} alt="" />
      <HeaderButton
        icon="base-close"
        className={styles.close}
        aria-label={i18n.get('Common_Close_Action')}
        onClick={close}
      />
    </header>
    <section className={styles.benefits}>
      <h2>
        <SvgIcon icon="base-gift" size={20} />
        {i18n.get('Creator_Support_Landingpage_Title4')}
      </h2>
      <ul>
        {BENEFITS.map(({ picture, title, text }) => (
          <li key={title}>
            <img src={picture} alt="" />
            <div>
              <h3>{i18n.get(title)}</h3>
              <p>{i18n.get(text)}</p>
            </div>
          </li>
        ))}
      </ul>
    </section>
    <footer className={styles.end}>
      <Button size="large" block onClick={learnMore}>
        {i18n.get('Creator_Support_Landingpage_Button')}
      </Button>
      <p>{i18n.get('Creator_Support_Landingpage_Copywriting')}</p>
    </footer>
  </div>
)
