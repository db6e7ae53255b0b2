/*
 * Sets style, width and colour of an element's outline in one card. All of it is read from the
 * look of the element and written back through `draw`, 'live' while a slider, field or picker is
 * in use and 'step' when it is done. Style and width depend on each other: a new style is worked
 * out for the present width, and a new width for the present style. Closing the card sends an
 * empty 'step' to end what is under way.
 */
import { strokeStyleAttrs, strokeStyleOf } from '#/domain/canvases/model/strokes'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { ColorPicker } from '#/ui-kit/controls/ColorPicker'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { Slider } from '#/ui-kit/controls/Slider'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { CanvasStageHandle } from '../stage/CanvasStage'
import styles from './bar.module.css'
import { CardTool } from './CardTool'
import { type ChangeElement, changeLook, lookOf } from './changeLook'
import { NumberField } from './NumberField'

type StrokeStyle = ReturnType<typeof strokeStyleOf>

const MAX_WIDTH = 100
/** The scene library leaves it out when it writes a drawing. */
const UNNAMED_WIDTH = 2
/**
 * The third entry is a dash pattern for the small sample in the switch, not for the element;
 * without one the sample is an icon. With round ends, '0 5' gives dots and '4 5' short strokes,
 * while '0' leaves the line whole.
 */
const STYLES: [StrokeStyle, TextKey, string?][] = [
  ['none', 'Workflow_NodeDetail_Canvas_Stroke_None'],
  ['solid', 'Workflow_NodeDetail_Canvas_Stroke_Solid', '0'],
  ['dashed', 'Workflow_NodeDetail_Canvas_Stroke_Dashed', '4 5'],
  ['dotted', 'Workflow_NodeDetail_Canvas_Stroke_Dotted', '0 5'],
]

interface StrokeToolProps {
  label: string
  element: CanvasNode
  change: ChangeElement
  takePicture: CanvasStageHandle['takePicture']
}

export function StrokeTool({ label, element, change, takePicture }: StrokeToolProps) {
  const look = lookOf(element)
  const color = String(look.stroke ?? '#000000')
  // A stroke colour without a width means the unnamed width, so 2, and neither of them means 0. A
  // width that is set counts even without a colour.
  const width = Number(look.strokeWidth ?? (look.stroke ? UNNAMED_WIDTH : 0))
  // While this is 'none', width and colour are inert, so a style has to be chosen before they can
  // be used.
  const present = strokeStyleOf(look)

  // Merges the given attributes into the present look. An empty object adds nothing and serves to
  // end a gesture.
  const draw = (attrs: CanvasNode['attrs'], as: 'live' | 'step') =>
    change(other => changeLook(other, attrs), as)
  // Dashes and gaps follow the width.
  const widen = (next: number, as: 'live' | 'step') =>
    draw({ ...strokeStyleAttrs(present, next), strokeWidth: next }, as)
  const widthText = i18n.get('Workflow_NodeDetail_Canvas_Tips_TextStrokeWeight')
  const styleText = i18n.get('Workflow_NodeDetail_Canvas_Tips_TextStrokeType')

  return (
    <CardTool
      label={label}
      onClose={() => draw({}, 'step')}
      card={() => (
        <div className={styles.card}>
          <small className={styles.small}>{styleText}</small>
          <SegmentSwitch
            aria-label={styleText}
            className={classNames(styles.segments, styles.strokes)}
            activeKey={present}
            items={STYLES.map(([key, text, dash]) => ({
              key,
              label: <StrokeSample text={text} dash={dash} />,
            }))}
            onChange={next => next !== present && draw(strokeStyleAttrs(next, width), 'step')}
          />
          <div className={classNames(present === 'none' && styles.resting)} inert={present === 'none'}>
            <small className={styles.small}>{widthText}</small>
            <div className={classNames(styles.row, styles.weight)}>
              <Slider
                isSmall
                aria-label={widthText}
                className={styles.slider}
                max={MAX_WIDTH}
                value={width}
                onChange={next => widen(next, 'live')}
                onChangeEnd={next => widen(next, 'step')}
              />
              <NumberField
                label={widthText}
                max={MAX_WIDTH}
                value={width}
                onInput={next => widen(next, 'live')}
                onChange={next => widen(next, 'step')}
              />
            </div>
            <ColorPicker
              value={color}
              onChange={stroke => draw({ stroke }, 'live')}
              onChangeEnd={stroke => draw({ stroke }, 'step')}
              takePicture={takePicture}
            />
          </div>
        </div>
      )}
    >
      <span
        className={classNames(styles.outline, (width === 0 || present === 'none') && styles.off)}
        style={{ borderColor: color }}
      />
    </CardTool>
  )
}

function StrokeSample({ text, dash }: { text: TextKey; dash?: string }) {
  // Tests for undefined and not for an empty value: the pattern decides between icon and line, and
  // 'none' is the style that has no pattern.
  if (dash === undefined) return <SvgIcon icon="base-noColor" size={16} aria-label={i18n.get(text)} />
  // The line runs from 2 to 18 in a width of 20, which leaves room for the round ends that add 1
  // on each side.
  return (
    <svg width="20" height="4" role="img" aria-label={i18n.get(text)}>
      <line
        x1="2"
        y1="2"
        x2="18"
        y2="2"
        stroke="currentColor"
        strokeWidth="2"
        strokeLinecap="round"
        strokeDasharray={dash}
      />
    </svg>
  )
}
