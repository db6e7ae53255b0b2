/*
 * Draws a row of app buttons inside the host app and passes the tapped app and the picture's
 * address to the native share. The caller hears of the tap first, through `onShare`.
 */
import { triggerNativeShare } from '#/domain/share/hostShare'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './ShareTargets.module.css'

/** Other apps on the phone, as the host knows them. */
const TARGETS: { app: string; icon: IconName }[] = [
  { app: 'Tiktok', icon: 'social-tiktok' },
  { app: 'Instagram', icon: 'social-ins' },
  { app: 'Facebook', icon: 'social-faceBook' },
  { app: 'Whatsapp', icon: 'social-whatsApp-fill' },
  { app: 'More', icon: 'base-more' },
]

interface ShareTargetsProps {
  /**
   * Goes to the host unchanged, so any trimming is up to the caller.
   */
  imageSrc: string
  onShare: (app: string) => void
}

/** Hands a picture to another app. Only the Android app can, so browsers show nothing. */
export function ShareTargets({ imageSrc, onShare }: ShareTargetsProps) {
  // The whole section goes, title included, so the layout around it has to do without it.
  if (!platform.isInApp) return null
  return (
    <section className={styles.share}>
      <h2 className={styles.title}>{i18n.get('Share_Title')}</h2>
      <div className={styles.row}>
        {TARGETS.map(({ app, icon }) => (
          <button
            key={app}
            type="button"
            aria-label={app === 'More' ? i18n.get('Business_More_Action') : app}
            className={styles.target}
            onClick={() => {
              // Reported before the host takes over, so a share that is cancelled there has still
              // been counted. Both calls get the same `app` string; 'More' differs only in its
              // spoken label, which is translated.
              onShare(app)
              triggerNativeShare({ appType: app, imageSrc })
            }}
          >
            <SvgIcon icon={icon} size={24} />
          </button>
        ))}
      </div>
    </section>
  )
}
