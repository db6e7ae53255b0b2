import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { MessengerIcon, TelegramIcon } from './platformIcons'
import { type ShareEntry, SharePlatform } from './ShareEntry'
import styles from './sharePlatforms.module.css'
import { shareToPlatform } from './shareToPlatform'

const ICON_PX = 28

/** The apps that the host can share to, in their order. */
export const sharePlatforms: ShareEntry[] = [
  toApp(SharePlatform.Whatsapp, <SvgIcon icon="social-whatsApp-fill" size={ICON_PX} />, styles.whatsapp),
  toApp(SharePlatform.Telegram, <TelegramIcon size={ICON_PX} />, styles.telegram),
  toApp(SharePlatform.Messenger, <MessengerIcon size={ICON_PX} />, styles.messenger),
  toApp(SharePlatform.Instagram, <SvgIcon icon="social-ins" size={ICON_PX} />, styles.instagram),
  toApp(SharePlatform.Facebook, <SvgIcon icon="social-faceBook" size={ICON_PX} />, styles.facebook),
  toApp(SharePlatform.TikTok, <SvgIcon icon="social-tiktok" size={ICON_PX} />, styles.tiktok),
  {
    type: SharePlatform.More,
    getLabel: () => i18n.get('Business_More_Action'),
    icon: 'base-more',
    run: data => shareToPlatform(SharePlatform.More, data),
  },
]

function toApp(target: SharePlatform, glyph: React.ReactElement, look: string): ShareEntry {
  return {
    type: target,
    getLabel: () => target,
    icon: <span className={`${styles.badge} ${look}`}>{glyph}</span>,
    run: data => shareToPlatform(target, data),
  }
}
