/*
 * Shows the present colour on a swatch that opens a card with a colour picker. Each picked colour
 * goes up through `onPaint`, as 'live' during a gesture and as 'step' at its end. Closing the card
 * sends one more 'step' with no colour, so a gesture that was cut short still gets its end.
 */
import { ColorPicker } from '#/ui-kit/controls/ColorPicker'
import type { CanvasStageHandle } from '../stage/CanvasStage'
import styles from './bar.module.css'
import { CardTool } from './CardTool'

interface ColorToolProps {
  label: string
  color: string
  /** Without a colour a gesture ends with what it has shown. */
  onPaint: (color: string | undefined, as: 'live' | 'step') => void
  takePicture: CanvasStageHandle['takePicture']
}

export function ColorTool({ label, color, onPaint, takePicture }: ColorToolProps) {
  return (
    <CardTool
      label={label}
      onClose={() => onPaint(undefined, 'step')}
      card={() => (
        <div className={styles.card}>
          <ColorPicker
            value={color}
            onChange={painted => onPaint(painted, 'live')}
            onChangeEnd={painted => onPaint(painted, 'step')}
            takePicture={takePicture}
          />
        </div>
      )}
    >
      <span className={styles.ink} style={{ background: color }} />
    </CardTool>
  )
}
