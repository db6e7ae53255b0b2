/*
 * A slider for strengths up to 10 that keeps the position to itself while the thumb moves and
 * reports it when the thumb is let go. During the move a bubble shows the current number, or a
 * text of its own for 0. Dragging from 5 to 7.5 thus calls `onChange` once, with 7.5.
 */
import { useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { BubbleTip } from '#/ui-kit/controls/BubbleTip'
import { Slider } from '#/ui-kit/controls/Slider'
import styles from './CnetStrengthSlider.module.css'

const MAX = 10
const STEP = 0.5

interface CnetStrengthSliderProps {
  value: number
  /** Called when the thumb is let go. */
  onChange: (strength: number) => void
  /** What is taken. */
  label: string
  /** With 0 nothing is. */
  min?: 0 | 0.5
  disabled?: boolean
}

/** How much is taken from a picture. */
export function CnetStrengthSlider({ value, onChange, label, min = 0, disabled }: CnetStrengthSliderProps) {
  // Undefined means that nothing is being moved. 0 is a real position, hence the `??` below and
  // the comparison with undefined for the bubble.
  const [moved, setMoved] = useState<number>()
  const shown = moved ?? value
  return (
    <BubbleTip
      content={
        shown ? i18n.get('Build_Strength_Tooltip', { number: shown }) : i18n.get('Build_NoStrength_Tooltip')
      }
      visible={moved !== undefined}
      delay={0}
    >
      <div className={styles.slider}>
        <Slider
          isSmall
          aria-label={label}
          value={shown}
          min={min}
          max={MAX}
          step={STEP}
          disabled={disabled}
          onChange={setMoved}
          onChangeEnd={strength => {
            // Hands the display back to `value`: if the caller does not take the change, the thumb
            // returns to the old strength.
            setMoved(undefined)
            if (strength !== value) onChange(strength)
          }}
        />
      </div>
    </BubbleTip>
  )
}
