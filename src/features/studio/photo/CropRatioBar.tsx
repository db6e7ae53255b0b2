/*
 * Draws a row of buttons for the shapes a picture can be cut to, and reports the pressed one as a
 * number. It keeps no state: the parent holds the ratio and passes it back.
 */
import { i18n } from '#/foundation/i18n/i18n'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CropRatioBar.module.css'

/** Width by height; 0 is the whole picture. */
const CROP_RATIOS: { value: number; icon: IconName; label?: string }[] = [
  { value: 0, icon: 'size-original' },
  { value: 1, icon: 'size-1by1', label: '1:1' },
  { value: 2 / 3, icon: 'size-2by3', label: '2:3' },
  { value: 3 / 2, icon: 'size-3by2', label: '3:2' },
  { value: 3 / 4, icon: 'size-3by4', label: '3:4' },
  { value: 4 / 3, icon: 'size-4by3', label: '4:3' },
  { value: 5 / 7, icon: 'size-5by7', label: '5:7' },
  { value: 7 / 5, icon: 'size-7by5', label: '7:5' },
  { value: 7 / 9, icon: 'size-7by9', label: '7:9' },
  { value: 9 / 7, icon: 'size-9by7', label: '9:7' },
  { value: 9 / 16, icon: 'size-91by6', label: '9:16' },
  { value: 16 / 9, icon: 'size-16by9', label: '16:9' },
]

interface CropRatioBarProps {
  /**
   * Compared with === against the table, so it should be a number that came from scaleFunc.
   * Pressing 2:3 reports 2 / 3, and the same number coming back marks that button; a rounded 0.667
   * would mark none.
   */
  ratio: number
  /**
   * Gets width divided by height, or 0 for the uncut picture.
   */
  scaleFunc: (ratio: number) => void
}

/** The shapes that a picture can be cut to. */
export function CropRatioBar({ ratio, scaleFunc }: CropRatioBarProps) {
  return (
    <div className={styles.row}>
      {CROP_RATIOS.map(({ value, icon, label }) => (
        <button
          key={value}
          type="button"
          aria-pressed={value === ratio}
          className={styles.shape}
          onClick={() => scaleFunc(value)}
        >
          <SvgIcon icon={icon} size={24} />
          <bdi>{label ?? i18n.get('CropScale_Original_Title')}</bdi>
        </button>
      ))}
    </div>
  )
}
