/*
 * Lays out the card that is drawn as a picture: the children on top, and below them the product
 * name with a search glyph, a hint and a QR code. The width is fixed, so the card is laid out the
 * same in wide and narrow windows. The caller's ref lands on the outermost div, so drawing that
 * node takes in children and footer together.
 */
import type { ReactNode, Ref } from 'react'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PosterCardFrame.module.css'
import { posterLink } from './posterLink'
import { CARD_WIDTH_PX } from './posterSize'
import { QrCode } from './QrCode'

interface PosterCardFrameProps {
  shareUrl: string
  children: ReactNode
  ref: Ref<HTMLDivElement>
}

/** A poster's paper: what is shared, and below it two ways to find it. */
export function PosterCardFrame({ shareUrl, children, ref }: PosterCardFrameProps) {
  // The code holds posterLink(shareUrl), not the raw text, which may have words before its link.
  return (
    <div ref={ref} className={styles.card} style={{ width: CARD_WIDTH_PX }}>
      {children}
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
        <QrCode className={styles.code} text={posterLink(shareUrl)} />
      </div>
    </div>
  )
}
