/*
 * Builds one list of entrances from the account, install and address state, and draws it in two
 * ways. `NavEntrances` shows the part that its `look` asks for as buttons in the bar, while
 * `NavMenu` puts the whole list behind a hover card. Both go through `useEntrances`, so a new
 * entrance added there reaches bar and menu alike. Opening one reports the click first where it is
 * tracked.
 */
import { useSyncExternalStore } from 'react'
import { useInstallStore } from '#/account/registerPwa'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin } from '#/account/useUserStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { commercialEventCache } from '#/analytics/purchases/commercialEventCache'
import { purchaseReason } from '#/analytics/purchases/purchaseReason'
import { isOnDevelopersPage } from '#/features/account/wide/developersPage'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { onAddressChange } from '#/navigation/history/historySync'
import { openStack } from '#/navigation/popupStack'
import { addressOf, isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import { MenuRows } from '#/wide-kit/MenuRows'
import { installApp } from './installApp'
import styles from './NavEntrances.module.css'

/**
 * `icon` doubles as the React key in the bar, so two entrances must not share one.
 */
interface Entrance {
  name: string
  icon: IconName
  open: () => void
  /** In the bar it is a word, an icon, or both. */
  look: 'both' | 'icon' | 'word'
}

function openDevelopersPage(): void {
  // Read from the store at the click, not subscribed to, so the event carries the price group of
  // that moment.
  const isLowPriced = useCreditsStore.getState().countryGroupName === 'T3'
  commercialEventCache.dataWareHandle('pricing_popup', {
    location: 'api_page',
    price_page_type: isLowPriced ? 'low_price_type' : 'high_price_type',
    pricing_plan_type: 'pricing_api',
    trace_info: purchaseReason.getTraceInfo(),
  })
  // Falls back to the root when the screen has no address.
  openInNewTab(addressOf(PopupId.DevelopersPage, {}) ?? '/')
}

function openBuildEntrance(): void {
  // Not awaited: the screen opens without waiting for the report.
  void loggingEvent('build_click', { is_vip: useCreditsStore.getState().isVIP })
  openStack(PopupId.BuildEntrance, {})
}

/** What else the bar leads to. In a narrow window it stands in a menu. */
function useEntrances(): Entrance[] {
  const isInstallable = useInstallStore(state => !state.hasInstallPwa)
  const isLogin = useIsLogin()
  // The address lives outside React, so it is read through a subscription. The snapshot is a plain
  // boolean, and moving between two addresses with the same answer renders nothing anew.
  const isForDevelopers = useSyncExternalStore(onAddressChange, () => isOnDevelopersPage())
  // Conditions that fail leave `false` in the list, to be filtered out at the end. The order here
  // is the order in both the bar and the menu.
  const entrances: (Entrance | false)[] = [
    isScreenBuilt(PopupId.BuildEntrance) && {
      name: i18n.get('Build_BuildPage_Title'),
      icon: 'base-plus',
      open: openBuildEntrance,
      look: 'both',
    },
    isInstallable &&
      !platform.isStandalonePwa() && {
        name: i18n.get('AddHomescreen_Icon_PC_Hover_Description'),
        icon: 'base-install',
        // The click is logged whether or not an installation follows, as neither call waits for
        // the other.
        open: () => {
          void loggingEvent('pwa_icon_click')
          void installApp()
        },
        look: 'icon',
      },
    settings.instagramUrl !== '' && {
      name: 'Instagram',
      icon: 'social-ins',
      open: () => openInNewTab(settings.instagramUrl),
      look: 'icon',
    },
    !isForDevelopers && {
      name: i18n.get(isLogin ? 'Commercial_PlanB_CTA_Manage_Button' : 'Commercial_PlanB_CTA_Button'),
      icon: 'base-apps',
      open: openDevelopersPage,
      look: 'word',
    },
  ]
  return entrances.filter(entrance => entrance !== false)
}

/** Those that lead to something of our own stand first, the one for developers beside the user. */
export function NavEntrances({ look }: { look: 'word' | 'others' }) {
  // Compares two booleans, so `others` takes in both `icon` and `both`. With `word` only the
  // developers' entrance is left; with `others` up to three remain.
  const entrances = useEntrances().filter(entrance => (entrance.look === 'word') === (look === 'word'))
  // Without this an empty wrapper would stand in the bar, for instance for `word` on the
  // developers' page.
  if (entrances.length === 0) return null
  return (
    <div className={styles.entrances}>
      {entrances.map(({ name, icon, open, look }) =>
        look === 'icon' ? (
          <Tooltip key={icon} content={name} position="bottom">
            <button type="button" className={styles.icon} aria-label={name} onClick={open}>
              <SvgIcon icon={icon} size={20} />
            </button>
          </Tooltip>
        ) : (
          <Button
            key={icon}
            type={look === 'both' ? 'secondary' : 'ghost'}
            size="small"
            icon={look === 'both' ? icon : undefined}
            className={look === 'word' ? styles.word : undefined}
            onClick={open}
          >
            {name}
          </Button>
        ),
      )}
    </div>
  )
}

/** The same, where the bar has no room for it. */
export function NavMenu() {
  // Unfiltered, unlike in the bar: `look` plays no part in choosing the rows.
  const entrances = useEntrances()
  const name = i18n.get('Business_More_Action')
  return (
    <div className={styles.more}>
      <HoverCard
        label={name}
        card={close => <MenuRows rows={entrances} close={close} className={styles.menu} />}
        isOnlyTrigger
      >
        <button type="button" className={styles.icon} aria-label={name}>
          <SvgIcon icon="base-more" size={22} />
        </button>
      </HoverCard>
    </div>
  )
}
