/*
 * Explains better faces with two pictures and two hints, under a header that holds the switch. The
 * component keeps no state: the caller passes `isChecked` and hears of changes through
 * `changeChecked`. Both pictures load the same file, so whatever sets them apart comes from the
 * class on the first.
 */
import { useId } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Switch } from '#/ui-kit/controls/Switch'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './FaceEnhanceSwitch.module.css'
import portrait from './pictures/portrait.webp'

interface FaceEnhanceSwitchProps {
  isChecked?: boolean
  changeChecked?: (isChecked: boolean) => void
  /** Without it, only what better faces are is told. */
  hasTitle?: boolean
}

/** Better faces: what that does, and the switch. */
export function FaceEnhanceSwitch(props: FaceEnhanceSwitchProps) {
  // The switch is part of the header, so with `hasTitle` false neither `isChecked` nor
  // `changeChecked` has any effect.
  const { isChecked = false, changeChecked, hasTitle = true } = props
  // Ties the switch to its heading as its label. The id is unique to each instance, so two panels
  // on one page do not share labels.
  const titleId = useId()
  return (
    <div className={styles.panel}>
      {hasTitle && (
        <header className={styles.header}>
          <h3 id={titleId} className={styles.title}>
            {i18n.get('Face_Optimization')}
          </h3>
          <Switch isSmall checked={isChecked} aria-labelledby={titleId} onChange={changeChecked} />
          <p className={styles.about}>{i18n.get('Face_Optimization_Hint2')}</p>
        </header>
      )}
      <div className={styles.pictures}>
        <img src={portrait} alt="" className={styles.before} />
        <img src={portrait} alt="" />
      </div>
      <p className={styles.hint}>
        <SvgIcon icon="base-success" size={16} className={styles.good} />
        {i18n.get('Face_Optimization_Hint3')}
      </p>
      <p className={styles.hint}>
        <SvgIcon icon="base-warning" size={16} className={styles.careful} />
        {i18n.get('Face_Optimization_Hint4')}
      </p>
    </div>
  )
}
