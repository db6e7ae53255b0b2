/*
 * Puts together the card that is shared as a picture: a poster chosen by the kind of item, and a
 * footer with the product name and a QR code. The ref sits on the outermost element, so whoever
 * holds it gets poster and footer together.
 */
import type { ComponentType, Ref } from 'react'
import type { ShareDetail, ShareKind } from '#/domain/share/shareRecords'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { QrCode } from '#/ui-kit/media/QrCode'
import { AppPoster } from './AppPoster'
import { PicturePoster } from './PicturePoster'
import styles from './PosterCard.module.css'
import { ProfilePoster } from './ProfilePoster'
import { CARD_WIDTH_PX } from './posterSize'
import { TopicPoster } from './TopicPoster'

/**
 * Partial, because a kind may lack a poster. Its card then consists of the footer alone.
 */
const POSTERS: Partial<Record<ShareKind, ComponentType<{ data: ShareDetail }>>> = {
  post: PicturePoster,
  image: PicturePoster,
  faceswap: PicturePoster,
  app: AppPoster,
  profile: ProfilePoster,
  topic: TopicPoster,
}

/** What is shared as a card that can go anywhere as a picture, and below it two ways to find it. */
export function PosterCard({ detail, ref }: { detail: ShareDetail; ref: Ref<HTMLDivElement> }) {
  // Has a capital letter because JSX would take a lower-case name for an HTML element.
  const Poster = POSTERS[detail.type]
  return (
    <div ref={ref} className={styles.card} style={{ width: CARD_WIDTH_PX }}>
      {Poster && <Poster data={detail} />}
      <div className={styles.footer}>
        <div className={styles.words}>
          <span className={styles.search}>
            <span className={styles.name}>{brandConfig.productName}</span>
            <span className={styles.lens}>
              <SvgIcon icon="base-search" size={13} />
            </span>
          </span>
          <p className={styles.hint}>{i18n.get('Duomira_Share_PostImage_QR_code')}</p>
        </div>
        <QrCode className={styles.code} text={posterLink(detail.shareUrl)} />
      </div>
    </div>
  )
}

/** The address in a share text, marked as read from a poster. */
function posterLink(shareUrl: string): string {
  // Share texts carry the address on their second line: 'title', a line break and 'address' give
  // 'address'. A text of one line is used whole.
  const link = shareUrl.split('\n')[1] ?? shareUrl
  // Keeps a query that is there already: 'p?id=1' becomes 'p?id=1&qr=true', and 'p' becomes
  // 'p?qr=true'.
  return `${link}${link.includes('?') ? '&' : '?'}qr=true`
}
