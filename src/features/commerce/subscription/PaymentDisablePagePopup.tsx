/*
 * Tells people that a purchase cannot be made in the browser and gives them another way. One
 * notice is for plans and leads to the app, the other is for the API and leads to a guide and a
 * mail address. Both share the warning sign and the function that closes the popup.
 */
import { openExternalLink } from '#/account/contactLinks'
import { useRegionStore } from '#/account/probeChinaNetwork'
import { buildAppStoreUrl, buildIntentUrl } from '#/domain/install/appLinks'
import { isAppListed } from '#/domain/install/isAppOffered'
import { brandResources } from '#/foundation/config/brandResources'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './dialogs.module.css'

/**
 * The void drops what popStack returns, so handlers get nothing back.
 */
const close = () => void popStack(PopupId.PaymentDisablePagePopup)

/** The app where it is installed, or its page in the device's store. */
function openApp(): void {
  // iOS is asked first, because the branch below takes every other phone for one that understands
  // an intent address. What is no phone gets the Play store page.
  if (platform.isIos) openExternalLink(buildAppStoreUrl())
  else openExternalLink(platform.isPhone ? buildIntentUrl('h5') : settings.playStoreUrl)
}

/** Plans are not sold in browsers: says so, and where they are. */
export function PaymentDisablePagePopup({ isApi = false }: { isApi?: boolean }) {
  // isApi is false unless it is passed, so the plans page can open this popup without props. With
  // two components, the region is read only where the API notice needs it.
  return isApi ? <ApiNotice /> : <PlanNotice />
}

const SIGN = (
  <span className={styles.sign}>
    <SvgIcon icon="base-warning" size={28} />
  </span>
)

/**
 * Where the app is listed, there is a choice between cancelling and opening it. Elsewhere a single
 * button confirms and closes, since there is nothing to open.
 */
function PlanNotice() {
  return (
    <DialogContent
      className={styles.dialog}
      picture={SIGN}
      title={i18n.get('Commercial_Payment_Disable_Title')}
      isStacked
      actions={
        isAppListed() ? (
          <>
            <Button type="ghost" size="large" onClick={close}>
              {i18n.get('Common_Cancel_Action')}
            </Button>
            <Button size="large" onClick={openApp}>
              {i18n.get('Commercial_Payment_Disable_Purchase')}
            </Button>
          </>
        ) : (
          <Button size="large" onClick={close}>
            {i18n.get('Profile_Confirm')}
          </Button>
        )
      }
    >
      {i18n.get('Commercial_Payment_Disable_Text')}
    </DialogContent>
  )
}

function ApiNotice() {
  const isInChina = useRegionStore(state => state.isInChina)
  // The region picks the guide. If that setting is empty, both the button and the sentence about
  // the guide are left out, while the mail address stays as the way to get in touch.
  const guideUrl = isInChina ? settings.paymentGuideUrlChina : settings.paymentGuideUrl
  const email = brandResources.text.Vavuze_Contact_Email
  return (
    <DialogContent
      className={styles.dialog}
      picture={SIGN}
      title={i18n.get('API_Purchase_Disable_title')}
      isStacked
      actions={
        <>
          <Button type="ghost" size="large" onClick={close}>
            {i18n.get('Common_Cancel_Action')}
          </Button>
          {guideUrl && (
            <Button size="large" onClick={() => openExternalLink(guideUrl)}>
              {i18n.get('API_Purchase_Disable_Button')}
            </Button>
          )}
        </>
      }
    >
      {guideUrl && i18n.get('API_Purchase_Disable_text')}
      <p className={styles.contact}>
        {i18n.get('API_Purchase_Disable_methods')}{' '}
        <a href={`mailto:${email}`}>
          <bdi>{email}</bdi>
        </a>
      </p>
    </DialogContent>
  )
}
