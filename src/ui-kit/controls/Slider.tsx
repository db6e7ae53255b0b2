/*
 * Lets the user drag one number between `min` and `max`, with an optional label and output above a
 * track drawn from spans. The value belongs to the caller, so the thumb moves only when `onChange`
 * leads to a new `value`. The coloured part follows the slider's own state: 50 between 0 and 200
 * gives 0.25, hence a width of 25%.
 */
import { Label } from 'react-aria-components/Label'
import { Slider as AriaSlider, SliderOutput, SliderThumb, SliderTrack } from 'react-aria-components/Slider'
import { classNames } from '#/ui-kit/classNames'
import styles from './Slider.module.css'

interface SliderProps {
  value: number
  min?: number
  max?: number
  step?: number
  /**
   * Runs again and again during a drag; costly work belongs in `onChangeEnd`.
   */
  onChange: (value: number) => void
  /** Called when the thumb is let go. */
  onChangeEnd?: (value: number) => void
  label?: string
  /** Draws the value beside the label. */
  hasOutput?: boolean
  disabled?: boolean
  /** One thick bar, for a slider that is alone on its sheet. */
  isWide?: boolean
  /** For cards where a mouse works. */
  isSmall?: boolean
  'aria-label'?: string
  className?: string
}

export function Slider({
  value,
  min = 0,
  max = 100,
  step = 1,
  onChange,
  onChangeEnd,
  label,
  hasOutput = false,
  disabled,
  isWide = false,
  isSmall = false,
  className,
  ...rest
}: SliderProps) {
  // The output is given the bare `value` as its child, which replaces the text that the library
  // would format for the locale.
  return (
    <AriaSlider<number>
      {...rest}
      value={value}
      minValue={min}
      maxValue={max}
      step={step}
      onChange={onChange}
      onChangeEnd={onChangeEnd}
      isDisabled={disabled}
      className={classNames(
        styles.slider,
        isWide && styles.wide,
        isSmall && styles.small,
        value === 0 && styles.none,
        className,
      )}
    >
      {label && <Label className={styles.label}>{label}</Label>}
      {hasOutput && <SliderOutput className={styles.output}>{value}</SliderOutput>}
      <SliderTrack className={styles.track}>
        {({ state }) => (
          <>
            <span className={styles.rail} />
            <span className={styles.fill} style={{ width: `${state.getThumbPercent(0) * 100}%` }} />
            <SliderThumb className={styles.thumb} />
          </>
        )}
      </SliderTrack>
    </AriaSlider>
  )
}
