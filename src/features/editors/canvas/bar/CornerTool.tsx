/*
 * Rounds the corners of one element with a slider and a number field that share one value and one
 * range. Both send 'live' values on the way and a 'step' at the end, and closing the card sends a
 * 'step' that leaves the element as it is.
 */
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Slider } from '#/ui-kit/controls/Slider'
import styles from './bar.module.css'
import { CardTool } from './CardTool'
import type { ChangeElement } from './changeLook'
import { NumberField } from './NumberField'

interface CornerToolProps {
  element: CanvasNode
  change: ChangeElement
}

export function CornerTool({ element, change }: CornerToolProps) {
  const { width, height, cornerRadius } = element.attrs
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_CornerRadius')
  // Half of the shorter side is the upper end, rounded up: 101 × 75 gives 37.5, so 38.
  const max = Math.ceil(Math.min(Number(width), Number(height)) / 2)
  // A larger stored radius is only shown as `max`; the element keeps its own number until a
  // control sends a new one.
  const value = Math.min(Number(cornerRadius ?? 0), max)
  const round = (radius: number, as: 'live' | 'step') => change(present => roundCorners(present, radius), as)
  return (
    <CardTool
      icon="canvas-radius"
      label={label}
      onClose={() => change(present => present, 'step')}
      card={() => (
        <div className={classNames(styles.card, styles.row)}>
          <Slider
            isSmall
            aria-label={label}
            className={styles.slider}
            max={max}
            value={value}
            onChange={next => round(next, 'live')}
            onChangeEnd={next => round(next, 'step')}
          />
          <NumberField
            label={label}
            max={max}
            value={value}
            onInput={next => round(next, 'live')}
            onChange={next => round(next, 'step')}
          />
        </div>
      )}
    />
  )
}

/** A picture that another node gives has its corners on its ground, too. */
function roundCorners(element: CanvasNode, cornerRadius: number): CanvasNode {
  // Follows the first child alone, down to a node without children, and copies each node on the
  // way, so the element passed in stays untouched.
  const attrs = { ...element.attrs, cornerRadius }
  const [ground, ...others] = element.children ?? []
  return ground
    ? { ...element, attrs, children: [roundCorners(ground, cornerRadius), ...others] }
    : { ...element, attrs }
}
