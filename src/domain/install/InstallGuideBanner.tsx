/*
 * Shows a banner that leads from the browser into the app, and decides on the tap which link to
 * open. iOS gets the store page; elsewhere it is an Android intent link, built in one of two ways
 * depending on whether the visit carries the mark of a share.
 */
import { openExternalLink } from '#/account/contactLinks'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { brandConfig } from '#/foundation/config/brandConfig'
import { env } from '#/foundation/config/env'
import { i18n } from '#/foundation/i18n/i18n'
import { androidIntentUrl } from '#/foundation/pageServices/divertShareLink'
import { platform } from '#/foundation/platform/platform'
import { SESSION_KEYS, STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { DAY_MS } from '#/foundation/util/spans'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { buildAppStoreUrl, getAppLinkUrl, OpenInAppLocation, openInAppUrl } from './appLinks'
import styles from './InstallGuideBanner.module.css'
import { isAppListed } from './isAppOffered'

/**
 * Looked for as plain text anywhere in an address, not as a parsed parameter.
 */
const SHARED = 'source=share'

/** On iPhones somebody else may have offered the app a moment ago. */
function isResting(): boolean {
  // Without an entry this is 0, a time long past, so the banner shows. Text that is no number
  // gives NaN, and the comparison below is then false as well.
  const time = Number(localStorage.getItem(STORAGE_KEYS.CONTROL_IOS_SHARE_PANEL))
  return platform.isIos && Date.now() - time <= DAY_MS
}

function openApp(): void {
  if (platform.isIos) {
    openExternalLink(buildAppStoreUrl('h5_banner'))
    return
  }
  const url = getAppLinkUrl()
  // The address kept for the session counts too, so a visit remains a shared one when the present
  // address lacks the mark.
  const entranceUrl = sessionStorage.getItem(SESSION_KEYS.ENTRANCE_URL) ?? ''
  const isShared = window.location.href.includes(SHARED) || entranceUrl.includes(SHARED)
  openExternalLink(
    isShared ? androidIntentUrl(url) : openInAppUrl({ url, location: OpenInAppLocation.BANNER }),
  )
}

/** Invites those who read in a browser to go on in the app. Stands `lift` pixels above the lower edge. */
export function InstallGuideBanner({ lift }: { lift: number }) {
  const isInChina = useRegionStore(state => state.isInChina)
  // The clock is read only while rendering, so the banner does not come back by itself at the
  // moment the day is over.
  if (platform.isInApp || isInChina || env.devModePanel || !isAppListed() || isResting()) return null
  return (
    <button type="button" className={styles.banner} style={{ marginBlockEnd: lift }} onClick={openApp}>
      <img src={brandConfig.appIcon} alt="" className={styles.icon} />
      <span className={styles.text}>{i18n.get('Install_Guide_Android_Text')}</span>
      <SvgIcon icon="base-arrowRight" size={20} />
    </button>
  )
}
