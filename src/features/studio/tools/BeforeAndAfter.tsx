/*
 * Lays the picture before over the picture after, with the moving parts left to the style sheet;
 * `look` names the class that alters the upper picture.
 */
import { classNames } from '#/ui-kit/classNames'
import { TransparencyBackdrop } from '#/ui-kit/media/TransparencyBackdrop'
import styles from './BeforeAndAfter.module.css'
import type { ToolIntro } from './toolIntros'

/** A light that passes over a photo and leaves behind what the tool makes of it. */
export function BeforeAndAfter({ intro: { before, after, look } }: { intro: ToolIntro }) {
  // Mere decoration: aria-hidden and the empty alt texts keep it from screen readers.
  return (
    <div className={styles.stage} aria-hidden="true">
      <div className={styles.after}>
        <TransparencyBackdrop size={44} sameLayer />
        <img src={after} alt="" className={styles.picture} />
      </div>
      <div className={styles.before}>
        <div className={classNames(styles.still, styles[look])}>
          <img src={before} alt="" className={styles.picture} />
        </div>
        <i className={styles.light} />
      </div>
      <i className={styles.dusk} />
    </div>
  )
}
