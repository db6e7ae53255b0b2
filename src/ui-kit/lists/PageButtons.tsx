import { i18n } from '#/foundation/i18n/i18n'
import styles from './PageButtons.module.css'

interface PageButtonsProps {
  index: number
  count: number
  onTurn: (step: -1 | 1) => void
}

/** Turn pages that a finger swipes: for keyboards and screen readers, seen only while they have the focus. */
export function PageButtons({ index, count, onTurn }: PageButtonsProps) {
  if (count < 2) return null
  // That a page has come is heard by the new name of the button that brought it.
  const place = <bdi>{`${index + 1} / ${count}`}</bdi>
  return (
    <div className={styles.buttons}>
      <button type="button" className={styles.button} onClick={() => onTurn(-1)}>
        {i18n.get('Imagedetail_Previous_Tip')} {place}
      </button>
      <button type="button" className={styles.button} onClick={() => onTurn(1)}>
        {i18n.get('Imagedetail_Toggle_Tip')} {place}
      </button>
    </div>
  )
}
