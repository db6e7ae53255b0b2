/*
 * Shows the facts about one style, read from the details of a StyleLibraryState. Which style that
 * is and what is known about it are separate there, so the panel has four looks: an invitation, a
 * skeleton, the facts, and a line about a failure. Retrying and starring go back to the state, and
 * the panel redraws when its store changes. StyleLibrary and DefaultStylePreview both use it, each
 * with the state it has at hand.
 */
import { useStore } from 'zustand'
import type { Style } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { DateTime } from '#/foundation/util/DateTime'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { FailureLine } from '#/ui-kit/feedback/FailureLine'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { BuildIconButton } from '../BuildIconButton'
import type { StyleLibraryState } from './createStyleLibrary'
import styles from './StyleDetailPanel.module.css'
import { styleCovers } from './styleCovers'
import { getStyleModelInfo } from './styleFamilies'

/**
 * Smaller than on the card, as these pictures are shown together.
 */
const COVER_PX = 140
/** Beside the first one, which the card shows. */
const FURTHER_COVERS = 4

/** What there is to know about the style that is looked at. */
export function StyleDetailPanel({ state }: { state: StyleLibraryState }) {
  const { shownId, known, isFailed } = useStore(state.details)
  // Undefined as long as the style with this id hasn't arrived, even though its id is set.
  const style = known[shownId]
  // Nothing is looked at yet. This comes before the rest, which needs an id to retry with.
  if (!shownId) {
    return (
      <aside className={styles.panel}>
        <p className={styles.invitation}>
          <SvgIcon icon="base-eye" size={28} />
          {i18n.get('FormV2_Style_Show_detail')}
        </p>
      </aside>
    )
  }
  // A failure and the facts don't exclude each other: if a known style fails, the line stands
  // above what is there. The skeleton shows only while there is neither. The key builds the panel
  // anew for another style, so no picture of the last one lingers while new ones load.
  return (
    <aside key={shownId} className={styles.panel} aria-live="polite">
      {isFailed && <FailureLine onRetry={() => void state.show(shownId)} />}
      {style && <StyleFacts style={style} onFavor={() => void state.favor(style)} />}
      {!style && !isFailed && <DetailSkeleton />}
    </aside>
  )
}

/**
 * Apart from the panel so that it can count on a style being there.
 */
function StyleFacts({ style, onFavor }: { style: Style; onFavor: () => void }) {
  // A style may come without a star, labels or counts: it then has an empty star, no section for
  // tags, and zeros.
  const { name, sdVersion, isFavored = false, relatedCountInfo, updateDate, labels = [] } = style
  // Takes the second to the fifth cover. With three covers in all, two are shown here and 4 - 2 =
  // 2 empty places follow, so the grid has four places whatever the style brings. With one cover
  // or none, all four are empty. The addresses serve as keys, so they should differ within a
  // style.
  const covers = styleCovers(style).slice(1, 1 + FURTHER_COVERS)
  return (
    <>
      <header>
        <span className={styles.family}>{i18n.get(getStyleModelInfo(sdVersion).name)}</span>
        <div className={styles.title}>
          <h3 dir="auto">{name}</h3>
          <BuildIconButton
            icon={isFavored ? 'base-star-fill' : 'base-star'}
            aria-label={i18n.get('Workflow_Templates_My_Favorite')}
            aria-pressed={isFavored}
            className={styles.star}
            onClick={onFavor}
          />
        </div>
      </header>
      <dl className={styles.facts}>
        <div>
          <dt>{i18n.get('FormV2_Style_Detail_App')}</dt>
          <dd>
            <CompactNumber num={relatedCountInfo?.apps ?? 0} />
          </dd>
        </div>
        <div>
          <dt>{i18n.get('FormV2_Style_Detail_Image')}</dt>
          <dd>
            <CompactNumber num={relatedCountInfo?.images ?? 0} />
          </dd>
        </div>
        {updateDate && (
          <div>
            <dt>{i18n.get('FormV2_Style_Detail_Update')}</dt>
            <dd>{DateTime.from(updateDate).show()}</dd>
          </div>
        )}
      </dl>
      <div className={styles.covers}>
        {covers.map(cover => (
          <BaseImage
            key={cover}
            src={fittingImageUrl(cover, COVER_PX)}
            alt=""
            loader
            className={styles.cover}
          />
        ))}
        {repeat(FURTHER_COVERS - covers.length, index => (
          <span key={index} className={styles.noCover}>
            <SvgIcon icon="base-image" size={28} />
            {i18n.get('FormV2_Style_NoPicture_Text')}
          </span>
        ))}
      </div>
      {labels.length > 0 && (
        <section>
          <h4 className={styles.about}>{i18n.get('FormV2_Style_Detail_Tag')}</h4>
          <ul className={styles.tags}>
            {labels.map(label => (
              <li key={label.name}>{label.name}</li>
            ))}
          </ul>
        </section>
      )}
    </>
  )
}

/**
 * Has as many places as the real covers and the same class on them, so the layout moves little
 * when the facts arrive.
 */
const DetailSkeleton = () => (
  <>
    <Skeleton width={64} />
    <Skeleton width="80%" height={18} />
    <Skeleton width="60%" />
    <div className={styles.covers}>
      {repeat(FURTHER_COVERS, index => (
        <Skeleton key={index} shape="picture" className={styles.cover} />
      ))}
    </div>
  </>
)
