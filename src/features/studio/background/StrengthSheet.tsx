/*
 * Lets one number be set on a slider and hands it over only on confirmation. While it is dragged,
 * the value lives in this sheet's own state, so the opener sees nothing of it until then.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Slider } from '#/ui-kit/controls/Slider'
import styles from './StrengthSheet.module.css'

export interface StrengthSheetProps {
  text: string
  /**
   * Should lie between min and max; it is not clamped here.
   */
  defaultValue?: number
  min?: number
  max?: number
  /** Called for the check mark only. */
  onChange: (value: number) => void
  /** Opens what explains the value. */
  onHelp?: () => void
}

const close = () => void popStack(PopupId.Slider)

/** One value on a wide bar. Only the check mark keeps it. */
export function StrengthSheet({
  text,
  defaultValue = 50,
  min = 0,
  max = 100,
  onChange,
  onHelp,
}: StrengthSheetProps) {
  // The default is read at the first render only; a later change of it does not move the slider.
  const [value, setValue] = useState(defaultValue)

  // Hands the value over before closing. Opened at 50 and dragged to 70, the check mark reports
  // 70, while the cross just closes and leaves the opener with 50.
  function confirm() {
    onChange(value)
    close()
  }

  return (
    <section className={styles.sheet} data-tone="night">
      <Slider
        value={value}
        min={min}
        max={max}
        onChange={setValue}
        aria-label={text}
        isWide
        className={styles.bar}
      />
      <footer className={styles.foot}>
        <HeaderButton icon="base-close" aria-label={i18n.get('Common_Close_Action')} onClick={close} />
        <div className={styles.caption}>
          <h2 className={styles.text}>
            {text}: <bdi>{value}</bdi>
          </h2>
          {onHelp && <HeaderButton icon="base-help" aria-label={text} onClick={onHelp} />}
        </div>
        <HeaderButton
          icon="base-checkMark"
          aria-label={i18n.get('Common_Confirm_Action')}
          onClick={confirm}
        />
      </footer>
    </section>
  )
}
