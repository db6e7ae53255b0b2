/*
 * Draws one style as a card with two buttons that mean different things: the cover asks to see
 * more about the style, the other gives it to the app. They lie side by side, since HTML allows no
 * button within a button. Both marks come from the parent, so a card can be shown, chosen, both or
 * neither. The cover carries the style's id in data-style-id, by which StyleLibrary finds, counts
 * and focuses the cards when the arrow keys are used.
 */
import type { Style } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { DateTime } from '#/foundation/util/DateTime'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './StyleCard.module.css'
import { StyleVersionBadge } from './StyleVersionBadge'
import { styleCovers } from './styleCovers'
import { getStyleModelInfo } from './styleFamilies'

/**
 * Goes to fittingImageUrl with the address of the cover. The detail panel has a smaller number for
 * its own pictures.
 */
const COVER_PX = 220

interface StyleCardProps {
  style: Style
  /** The panel says more about it. */
  isShown: boolean
  /** The app has it. */
  isChosen: boolean
  /**
   * Called at each press on the cover, even if the style is shown already.
   */
  onShow: () => void
  /**
   * Not called for a chosen style: its button stays but does nothing, so a style is replaced and
   * not taken away here.
   */
  onChoose: () => void
}

export function StyleCard({ style, isShown, isChosen, onShow, onChoose }: StyleCardProps) {
  // Counts that are missing appear as 0, while a missing date is left out.
  const { id, name, sdVersion, relatedCountInfo, updateDate } = style
  // The first cover alone. StyleDetailPanel skips this one and goes on with the next.
  const [cover] = styleCovers(style)
  // A style without a cover has no card at all. The arrow keys pass over it too, as they go by the
  // cards that are on the page.
  if (!cover) return null
  return (
    <article className={classNames(styles.card, isShown && styles.shown, isChosen && styles.chosen)}>
      <div className={styles.frame}>
        <button
          type="button"
          data-style-id={id}
          aria-pressed={isShown}
          className={styles.cover}
          onClick={onShow}
        >
          <BaseImage src={fittingImageUrl(cover, COVER_PX)} alt="" loader className={styles.picture} />
          <span className={styles.name}>
            <bdi className={styles.words}>{name}</bdi>
          </span>
        </button>
        <StyleVersionBadge family={getStyleModelInfo(sdVersion)} className={styles.badge} />
        <Button
          type={isChosen ? 'primary' : 'dark_primary'}
          size="mini"
          icon="base-check"
          aria-label={`${i18n.get(isChosen ? 'FormV2_Style_Selected' : 'FormV2_Style_Select')}: ${name}`}
          aria-pressed={isChosen}
          className={styles.choose}
          onClick={() => isChosen || onChoose()}
        >
          {i18n.get(isChosen ? 'FormV2_Style_Selected' : 'FormV2_Style_Select')}
        </Button>
      </div>
      <footer className={styles.facts}>
        <SvgIcon icon="base-apps" size={12} />
        <CompactNumber num={relatedCountInfo?.apps ?? 0} />
        <SvgIcon icon="base-image" size={12} />
        <CompactNumber num={relatedCountInfo?.images ?? 0} />
        {updateDate && <time className={styles.date}>{DateTime.from(updateDate).show()}</time>}
      </footer>
    </article>
  )
}
