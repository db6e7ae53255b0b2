/*
 * Draws the builder's frame with placeholders, using the same bar and the same column styles as
 * the loaded page, so that the layout holds when the draft arrives.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { EditorBar } from '../parts/frame/EditorBar'
import { ItemColumnSkeleton } from '../parts/ItemColumnSkeleton'
import styles from './FormBuilder.module.css'

/** The builder until its code and its app have come. */
export const FormBuilderOutline = () => (
  <div className={styles.page}>
    <EditorBar start={<WayOut />} middle={<Skeleton width={160} />} />
    <div className={styles.columns}>
      <div className={styles.items}>
        <ItemColumnSkeleton />
      </div>
      <div className={`${styles.preview} ${styles.coming}`} aria-busy />
    </div>
  </div>
)

/**
 * FormBuilder uses it as well, so people can leave while the app is loading or after it failed.
 * The link has no text, so the icon carries its name.
 */
export const WayOut = () => (
  <ScreenLink to={PopupId.HomePage} params={{}} className={styles.back}>
    <SvgIcon icon="base-arrowLeft" size={20} aria-label={i18n.get('Common_PreviousPage_Action')} />
  </ScreenLink>
)
