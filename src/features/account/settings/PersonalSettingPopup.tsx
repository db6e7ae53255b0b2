/*
 * Builds the settings drawer from the `ROWS` table. `isOffered` drops the rows that don't apply to
 * this user, plan or platform, `SettingMenuRow` draws the others, and a tap goes through
 * `openRow`. The row's name ties it all together: it selects the rule, the shown value, the red
 * dot and the group line. The last row stands outside the table and either switches accounts or
 * logs out, depending on whether there is a device id.
 */
import { useState } from 'react'
import { openExternalLink } from '#/account/contactLinks'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { invitesCreators } from '#/domain/apps/remix/invitesCreators'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import type { BillingInfo, Level } from '#/foundation/api/records/plans'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { useRedDot } from '#/navigation/redDotRegistry'
import type { PlainScreenId } from '#/navigation/ScreenParams'
import { isScreenBuilt } from '#/navigation/screens'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { LANGUAGE_OPTIONS } from './languageOptions'
import { logOut } from './logOut'
import { Person } from './Person'
import styles from './PersonalSettingPopup.module.css'
import { SettingMenuRow } from './SettingMenuRow'

interface SettingsRow {
  /** The key of its red dot ends with it. */
  name:
    | 'Manage billing'
    | 'Language'
    | 'Feedback'
    | 'Creator Center'
    | 'Terms of Service'
    | 'Privacy policy'
    | 'Others'
    | 'FAQ'
  icon: IconName
  title: TextKey
  /**
   * Without a screen, `isOffered` has nothing to look up and `openRow` puts nothing on the stack.
   * Such a row needs a branch of its own in `openRow`, as Feedback has.
   */
  screen?: PlainScreenId
}

/**
 * The order here is the order in the drawer. Groups are found by name, so when the first row of a
 * group is not offered, its line goes too and doesn't move to the next row.
 */
const ROWS: SettingsRow[] = [
  {
    name: 'Manage billing',
    icon: 'base-member',
    title: 'Commercial_Current_Plan',
    screen: PopupId.CancelSubscriptionPopup,
  },
  {
    name: 'Language',
    icon: 'setting-language',
    title: 'Language_LanguageSetting',
    screen: PopupId.LanguagePopup,
  },
  { name: 'Feedback', icon: 'setting-feedBack', title: 'Common_Feedback' },
  {
    name: 'Creator Center',
    icon: 'tab-studio',
    title: 'Creator_Center_Title',
    screen: PopupId.CreatorCenter,
  },
  {
    name: 'Terms of Service',
    icon: 'setting-terms',
    title: 'Commercial_Pricing_Terms',
    screen: PopupId.TermsOfService,
  },
  {
    name: 'Privacy policy',
    icon: 'setting-privacy',
    title: 'Commercial_Pricing_Privacy',
    screen: PopupId.PrivacyPolicy,
  },
  { name: 'Others', icon: 'base-more', title: 'Commercial_Others', screen: PopupId.OthersPopup },
  { name: 'FAQ', icon: 'base-FQA', title: 'FAQ_Title', screen: PopupId.FAQPopup },
]

/** Above them is what people come for, below what they seldom need. */
const FIRST_OF_GROUP: SettingsRow['name'][] = ['Terms of Service', 'Others']

/**
 * `undefined` is in the type only so that `includes` accepts a billing without a level; it isn't
 * in the list, so such a billing has no plan to manage.
 */
const PLAN_LEVELS: (Level | undefined)[] = ['Premium', 'Standard', 'Plus']

/** Plans that Apple bills are no business of this client. */
const canManagePlan = ({ exist, level, channel }: BillingInfo) =>
  exist && PLAN_LEVELS.includes(level) && channel !== 'apple'

/**
 * A screen that isn't built hides its row before any other rule is asked. After that each named
 * row has its own condition, and the last line lets through all the rest: Language passes there at
 * once, while Creator Center also needs `invitesCreators()`. An existing 'Plus' plan shows the
 * billing row, unless its channel is 'apple'.
 */
function isOffered({ name, screen }: SettingsRow, billing: BillingInfo): boolean {
  if (screen !== undefined && !isScreenBuilt(screen)) return false
  if (name === 'Manage billing') return canManagePlan(billing)
  if (name === 'Others') return !!DeviceIdManager.deviceId
  if (name === 'FAQ') return platform.isInApp
  return name !== 'Creator Center' || invitesCreators()
}

/**
 * Opening and tracking are separate steps: the billing row does both, most rows only open their
 * screen, and Feedback leaves for the questionnaire outside the app.
 */
function openRow({ name, screen }: SettingsRow): void {
  if (screen !== undefined) openStack(screen)
  if (name === 'Manage billing') tracker.action.unsubscribe_button_click({})
  if (name !== 'Feedback') return
  tracker.action.list_feedback_click({})
  openExternalLink(brandConfig.feedbackQuestionnaireUrl)
}

/** The settings drawer beside the profile. */
export function PersonalSettingPopup() {
  const hasRedDot = useRedDot()
  useHideSharePanel()
  const billing = useCreditsStore(state => state.currentBilling)
  // A locale missing from the list falls back to its first entry, so there is a label to show in
  // any case.
  const language = LANGUAGE_OPTIONS.find(option => option.value === currentLocale()) ?? LANGUAGE_OPTIONS[0]

  // Rows not named here get `undefined` and show no value.
  const values: Partial<Record<SettingsRow['name'], string>> = {
    'Manage billing': billing.level,
    Language: language.label,
  }

  return (
    <nav className={styles.drawer}>
      <h1 hidden>{i18n.get('Commercial_PlanB_UseInfo_Balance_Setting')}</h1>
      <Person />
      {ROWS.filter(row => isOffered(row, billing)).map(row => (
        <SettingMenuRow
          key={row.name}
          icon={row.icon}
          title={i18n.get(row.title)}
          value={values[row.name]}
          hasDot={hasRedDot(`profile.settings.${row.name}`)}
          startsGroup={FIRST_OF_GROUP.includes(row.name)}
          onClick={() => openRow(row)}
        />
      ))}
      <div className={styles.gap} />
      {DeviceIdManager.deviceId ? (
        <SettingMenuRow
          icon="base-switch"
          title={i18n.get('SignUp_Switch_Account')}
          hasArrow={false}
          onClick={() => openStack(PopupId.LoginPopup, { isSwitchAccount: true })}
        />
      ) : (
        <LogOutRow />
      )}
    </nav>
  )
}

/**
 * Stands in for the switch row when there is no device id. The Others row, which leads to deleting
 * the account, hangs on the same id, so that row and this one don't appear together.
 */
function LogOutRow() {
  const [isBusy, setIsBusy] = useState(false)

  async function leave() {
    setIsBusy(true)
    // First the settings, then the user: without a user the page loads anew, and a step back would stop that.
    await logOut(() => void popStack(PopupId.PersonalSettingPopup))
    // `logOut` catches its own errors and shows them, so this line is reached after a failure too.
    // The drawer is then still open, because `logOut` runs the callback only once the server has
    // ended the session.
    setIsBusy(false)
  }

  return (
    <SettingMenuRow
      icon="setting-logOut"
      title={i18n.get('Login_LogOut_Action')}
      hasArrow={false}
      isDanger
      isBusy={isBusy}
      onClick={leave}
    />
  )
}
