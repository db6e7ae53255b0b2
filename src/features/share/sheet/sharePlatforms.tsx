/*
 * Builds the row of target apps as share entries, each of which hands its press to shareToPlatform
 * with its own target. The list is built while the module loads. That works because toApp and the
 * icon components are hoisted function declarations; as const arrows further down they could not
 * be used yet.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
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
    // A function, so the text is looked up when the label is rendered and not once at load.
    getLabel: () => i18n.get('Business_More_Action'),
    icon: 'base-more',
    run: data => shareToPlatform(SharePlatform.More, data),
  },
]

/** As their owners write them; events have names of their own. */
const OWN_NAMES: Partial<Record<SharePlatform, string>> = {
  [SharePlatform.Whatsapp]: 'WhatsApp',
  [SharePlatform.TikTok]: 'TikTok',
}

/**
 * The style sheet's class for the app is joined to the common badge class, so the glyph gets its
 * look from both.
 */
function toApp(target: SharePlatform, glyph: React.ReactElement, look: string): ShareEntry {
  return {
    type: target,
    // OWN_NAMES is a const declared after the list, so it may be read only when the label is asked
    // for; reading it directly in toApp would throw at load. TikTok becomes 'TikTok' instead of
    // 'Tiktok', while Instagram has no entry and shows its enum value.
    getLabel: () => OWN_NAMES[target] ?? target,
    icon: <span className={`${styles.badge} ${look}`}>{glyph}</span>,
    run: data => shareToPlatform(target, data),
  }
}

/**
 * The even-odd rule leaves the inner fold empty, so the badge shows through it; currentColor
 * follows the text colour around the icon.
 */
function TelegramIcon({ size }: { size: number }) {
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      <path
        fillRule="evenodd"
        d="M19.9 4.5 3.7 10.8C2.7 11.2 2.7 12.5 3.7 12.8L7.7 14.1 9.3 18.9C9.6 19.7 10.5 19.9 11.1 19.3L13.3 17.1 17.3 20C18 20.5 18.9 20.1 19.1 19.3L21.6 5.9C21.8 4.9 20.9 4.1 19.9 4.5ZM9.4 13.7 17.1 8.4 11.1 14.6 10.7 17.4Z"
      />
    </svg>
  )
}

/**
 * Here too the even-odd rule cuts the inner shape out of the bubble.
 */
function MessengerIcon({ size }: { size: number }) {
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      <path
        fillRule="evenodd"
        d="M12 3C6.8 3 2.8 6.8 2.8 11.7 2.8 14.3 3.9 16.5 5.8 18V20.6C5.8 21 6.2 21.3 6.6 21.1L9.2 19.9C10.1 20.2 11 20.3 12 20.3 17.2 20.3 21.2 16.5 21.2 11.7S17.2 3 12 3ZM6.7 14.3 9.9 10 12.4 12 15.9 9.7C16.3 9.4 16.8 9.9 16.5 10.3L13.2 14.5 10.7 12.5 7.3 14.9C6.9 15.2 6.4 14.7 6.7 14.3Z"
      />
    </svg>
  )
}
