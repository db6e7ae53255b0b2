/*
 * Names the settings rows and lists an icon and a title for those that have an entry. The enum's
 * values are plain strings that also serve as parts of keys, so they matter beyond this list.
 */
import type { TextKey } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'

/** Names of the settings rows; a red dot's key ends with the name of its row. */
export enum SettingMenuLabel {
  /**
   * Spaces and capitals count: the dot of `CreatorCenter` is looked up as
   * `profile.settings.Creator Center`. With another value here, the label no longer matches that
   * key.
   */
  ManageBilling = 'Manage billing',
  Language = 'Language',
  APICalls = 'API Calls',
  Feedback = 'Feedback',
  Blog = 'Blog',
  CreatorCenter = 'Creator Center',
  TermsOfService = 'Terms of Service',
  PrivacyPolicy = 'Privacy policy',
  Others = 'Others',
  FAQ = 'FAQ',
}

export type SettingMenuItem = { label: SettingMenuLabel; icon: IconName; title: TextKey }

/**
 * `ManageBilling`, `APICalls` and `Blog` have a label but no entry.
 */
export const SETTING_MENU_ITEMS: SettingMenuItem[] = [
  { label: SettingMenuLabel.Language, icon: 'setting-language', title: 'Language_LanguageSetting' },
  { label: SettingMenuLabel.Feedback, icon: 'setting-feedBack', title: 'Common_Feedback' },
  { label: SettingMenuLabel.CreatorCenter, icon: 'tab-studio', title: 'Creator_Center_Title' },
  { label: SettingMenuLabel.TermsOfService, icon: 'setting-terms', title: 'Commercial_Pricing_Terms' },
  { label: SettingMenuLabel.PrivacyPolicy, icon: 'setting-privacy', title: 'Commercial_Pricing_Privacy' },
  { label: SettingMenuLabel.Others, icon: 'base-more', title: 'Commercial_Others' },
  { label: SettingMenuLabel.FAQ, icon: 'base-FQA', title: 'FAQ_Title' },
]
