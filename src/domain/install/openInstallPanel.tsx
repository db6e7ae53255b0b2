import { useEffect, useRef } from 'react'
import { createRoot } from 'react-dom/client'
import { openExternalLink } from '#/account/contactLinks'
import { useUserStore } from '#/account/useUserStore'
import { loggingEvent } from '#/analytics/loggingEvent'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { popupStackRef } from '#/foundation/popupStackRef'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { Button } from '#/ui-kit/controls/Button'
import { buildAppStoreUrl, OpenInAppLocation, openInAppUrl } from './appLinks'
import styles from './openInstallPanel.module.css'

const ROOT_ID = '__global_h5import_popup__'

/** What the visitor wanted, and how the stores' links name it. */
const CAMPAIGNS = {
  login_intercept: 'h5_register',
  generate_intercept: 'h5_generate',
  chatbot_send_intercept: 'h5_chatbot_send',
  chatbot_send_login_intercept: 'h5_chatbot_register',
}

/** Lies over the whole page and invites to go on in the app. */
function openPanel(type: keyof typeof CAMPAIGNS): void {
  void loggingEvent('h5_popup_show', { type })
  if (document.getElementById(ROOT_ID)) return
  const report = (button_name: string) => void loggingEvent('h5_popup_click', { type, button_name })
  const host = Object.assign(document.createElement('div'), { id: ROOT_ID })
  // Popups below make all else on the page inert, but not what carries this mark.
  host.dataset.reactAriaTopLayer = 'true'
  document.body.append(host)
  const root = createRoot(host)
  root.render(
    <InstallPanel
      onOpenApp={() => {
        report('download')
        const location = OpenInAppLocation.POPUP
        openExternalLink(platform.isIos ? buildAppStoreUrl(CAMPAIGNS[type]) : openInAppUrl({ location }))
      }}
      onClose={() => {
        report('close')
        root.unmount()
        host.remove()
      }}
    />,
  )
}

/** In place of a login in a phone's browser. */
export const openLoginInterceptPanel = () => openPanel('login_intercept')

/** In place of a run in a phone's browser. */
export function openGenerateInterceptPanel(): void {
  localStorage.setItem(STORAGE_KEYS.OPEN_IMPORT_MODAL_KEY, new Date().toString())
  openPanel('generate_intercept')
}

/** In place of an answer of a character, whom one can only talk to in the app. */
export function openChatInterceptPanel(): void {
  const isLogin = useUserStore.getState().getIsLogin()
  openPanel(isLogin ? 'chatbot_send_intercept' : 'chatbot_send_login_intercept')
}

function InstallPanel({ onOpenApp, onClose }: { onOpenApp: () => void; onClose: () => void }) {
  const dialogRef = useRef<HTMLDialogElement>(null)
  useEffect(() => {
    dialogRef.current?.showModal()
    return popupStackRef.holdBack(onClose)
  }, [])

  return (
    <dialog ref={dialogRef} className={styles.panel} aria-labelledby={`${ROOT_ID}title`} onClose={onClose}>
      <img src={brandConfig.appIcon} alt="" className={styles.icon} />
      <h2 id={`${ROOT_ID}title`} className={styles.title}>
        {i18n.get('Install_Guide_Android_Text')}
      </h2>
      <Button size="xlarge" block onClick={onOpenApp}>
        {i18n.get('Commercial_Payment_Disable_Purchase')}
      </Button>
      <Button type="ghost" size="large" block onClick={() => dialogRef.current?.close()}>
        {i18n.get('Remix_NotNow')}
      </Button>
    </dialog>
  )
}
