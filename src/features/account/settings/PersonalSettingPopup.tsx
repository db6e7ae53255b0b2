import { useState } from 'react'
import { openExternalLink } from '#/account/contactLinks'
import { logOut } from '#/account/logOut'
import { tracker } from '#/analytics/tracker'
import { DeviceIdManager } from '#/analytics/visitor/DeviceIdManager'
import { useHideSharePanel } from '#/domain/share/useHideSharePanel'
import { brandConfig } from '#/foundation/config/brandConfig'
import { feConfig } from '#/foundation/config/feConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { LANGUAGE_OPTIONS } from '#/foundation/i18n/locales'
import { errorText } from '#/foundation/net/errorText'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import { useRedDot } from '#/navigation/redDots/redDotRegistry'
import type { PlainScreenId } from '#/navigation/ScreenParams'
import { isScreenBuilt } from '#/navigation/screens'
import styles from './PersonalSettingPopup.module.css'
import { SettingMenuRow } from './SettingMenuRow'
import { SETTING_MENU_ITEMS, SettingMenuLabel } from './settingMenu'

const SCREEN_OF_ROW: Partial<Record<SettingMenuLabel, PlainScreenId>> = {
  [SettingMenuLabel.Language]: PopupId.LanguagePopup,
  [SettingMenuLabel.CreatorCenter]: PopupId.CreatorCenter,
  [SettingMenuLabel.TermsOfService]: PopupId.TermsOfService,
  [SettingMenuLabel.PrivacyPolicy]: PopupId.PrivacyPolicy,
  [SettingMenuLabel.Others]: PopupId.OthersPopup,
  [SettingMenuLabel.FAQ]: PopupId.FAQPopup,
}

/** The settings drawer beside the profile. */
export function PersonalSettingPopup() {
  const hasRedDot = useRedDot()
  useHideSharePanel()
  const language = LANGUAGE_OPTIONS.find(option => option.value === currentLocale()) ?? LANGUAGE_OPTIONS[0]

  function openRow(label: SettingMenuLabel) {
    const screen = SCREEN_OF_ROW[label]
    if (screen !== undefined) openStack(screen)
    if (label === SettingMenuLabel.Feedback) {
      tracker.action.list_feedback_click({})
      openExternalLink(brandConfig.feedbackQuestionnaireUrl)
    }
  }

  return (
    <nav className={styles.drawer}>
      <h1 hidden>{i18n.get('Commercial_PlanB_UseInfo_Balance_Setting')}</h1>
      {SETTING_MENU_ITEMS.filter(({ label }) => isRowOffered(label)).map(({ label, icon, title }) => (
        <SettingMenuRow
          key={label}
          icon={icon}
          title={i18n.get(title)}
          value={label === SettingMenuLabel.Language && language.label}
          hasDot={hasRedDot(`profile.settings.${label}`)}
          onClick={() => openRow(label)}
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

function LogOutRow() {
  const [isBusy, setIsBusy] = useState(false)

  async function leave() {
    setIsBusy(true)
    try {
      await logOut()
      Toast.success(i18n.get('Login_LogOutSucceed_Toast'))
    } catch (error) {
      Toast.error(errorText(error))
    }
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

function isRowOffered(label: SettingMenuLabel): boolean {
  const screen = SCREEN_OF_ROW[label]
  if (screen !== undefined && !isScreenBuilt(screen)) return false
  switch (label) {
    case SettingMenuLabel.Others:
      return !!DeviceIdManager.deviceId
    case SettingMenuLabel.FAQ:
      return platform.isInApp
    case SettingMenuLabel.CreatorCenter:
      return !feConfig.appSpec[brandConfig.productKey]?.isHiddenCreatorEntrance
    default:
      return true
  }
}
