/*
 * Builds the card that sets face, weight, size, slant, underline, alignment and room of a text
 * element. Present values are read through `lookOf`, with defaults for what is missing, and go
 * back through `draw` as finished 'step' changes. A new face or font style takes the longer way
 * through `dress`, which loads the letters before it draws. The room has no attribute of its own:
 * it is read from whether width and height are set.
 */
import { useEffect } from 'react'
import { keepMiddle } from '#/domain/canvases/draw/keepMiddle'
import { measureText } from '#/domain/canvases/draw/measureText'
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import { LETTERS, UNNAMED_FONT_SIZE } from '#/domain/canvases/model/texts'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import { SegmentSwitch } from '#/ui-kit/controls/SegmentSwitch'
import { Select } from '#/ui-kit/controls/Select'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import {
  CANVAS_FONTS,
  type CanvasFont,
  isCanvasFont,
  isItalic,
  loadLetters,
  readWeight,
} from '../letters/canvasFonts'
import styles from './bar.module.css'
import { CardTool } from './CardTool'
import { type ChangeElement, changeLook, lookOf } from './changeLook'
import { NumberField } from './NumberField'

/**
 * Keyed by the weight as text, in the form that `readWeight` and the menu use. A weight without an
 * entry here is shown on the button with the name of 400.
 */
const WEIGHTS: Record<string, TextKey> = {
  300: 'Workflow_NodeDetail_Canvas_FontWeight_Light',
  400: 'Workflow_NodeDetail_Canvas_FontWeight_Regular',
  500: 'Workflow_NodeDetail_Canvas_FontWeight_Medium',
  700: 'Workflow_NodeDetail_Canvas_FontWeight_Bold',
}
/**
 * A size outside this list is put in front of it, so that the menu can still mark it: 22 gives 22,
 * 12, 16 and so on.
 */
const SIZES = [12, 16, 18, 20, 24, 28, 32, 36, 48, 60, 72, 96, 128]
const MAX_SIZE = 1000
const FACES = Object.keys(CANVAS_FONTS) as CanvasFont[]

type Align = 'left' | 'center' | 'right'
type Room = 'autoWidth' | 'autoHeight' | 'fixed'
const ALIGNS: [Align, TextKey, IconName][] = [
  ['left', 'Workflow_NodeDetail_Canvas_Tips_AlignLeft', 'canvas-leftAlign'],
  ['center', 'Workflow_NodeDetail_Canvas_Tips_AlignCenter', 'canvas-centerAlign'],
  ['right', 'Workflow_NodeDetail_Canvas_Tips_AlignRight', 'canvas-rightAlign'],
]
const ROOMS: [Room, TextKey, IconName][] = [
  ['autoWidth', 'Workflow_NodeDetail_Canvas_Tips_TextAutoWidth', 'canvas-autoWidth'],
  ['autoHeight', 'Workflow_NodeDetail_Canvas_Tips_TextAutoHeight', 'canvas-autoHeight'],
  ['fixed', 'Workflow_NodeDetail_Canvas_Tips_TextFixedSize', 'canvas-fixed'],
]

interface LettersToolProps {
  size: CanvasSize
  element: CanvasNode
  change: ChangeElement
}

/** Face, size and arrangement of a text. */
export function LettersTool(props: LettersToolProps) {
  const { change } = props
  const label = i18n.get('Workflow_NodeDetail_Canvas_Tips_Typography')
  return (
    <CardTool
      icon="canvas-text"
      label={label}
      onClose={() => change(present => present, 'step')}
      card={() => <LettersCard {...props} />}
    />
  )
}

function LettersCard({ size, element, change }: LettersToolProps) {
  // Each face shows itself.
  useEffect(() => {
    // Asks once, when the card appears, for the letters of each name in the first weight of its
    // face. Nothing waits for them.
    for (const name of FACES)
      void loadLetters({ text: name, fontFamily: name, fontStyle: CANVAS_FONTS[name][0] })
  }, [])
  const look = lookOf(element)
  const family = String(look.fontFamily ?? LETTERS.fontFamily)
  const fontStyle = String(look.fontStyle ?? LETTERS.fontStyle)
  const weight = readWeight(fontStyle)
  // The order in CANVAS_FONTS counts, because choosing a face takes its first weight. The menu
  // therefore sorts a copy and leaves the table alone. A face that isn't in the table offers just
  // 400.
  const weights: readonly string[] = isCanvasFont(family) ? CANVAS_FONTS[family] : ['400']
  const fontSize = Number(look.fontSize ?? UNNAMED_FONT_SIZE)
  const align = (look.align ?? 'left') as Align
  // Any value but 'underline' counts as off; the toggle writes 'empty' to turn it off.
  const isUnderlined = look.textDecoration === 'underline'
  // A height alone is enough for 'fixed'. A width of 200 without a height is 'autoHeight', and
  // with neither of them the room is 'autoWidth'.
  const room = look.height !== undefined ? 'fixed' : look.width !== undefined ? 'autoHeight' : 'autoWidth'
  // With another face the italic toggle is disabled, and choosing a weight drops an italic that is
  // still in the font style.
  const canLean = family === 'Inter'

  // The new look and what `keepMiddle` makes of it are one update, so no step holds the one
  // without the other.
  const draw = (attrs: CanvasNode['attrs']) =>
    change(present => keepMiddle(present, changeLook(present, attrs), size), 'step')

  /** Drawn and measured before they are there, words would keep the wrong width. */
  async function dress(fontFamily: string, style: string) {
    // Asks for the letters of this very text in the new style. The update runs after the wait, on
    // the element that `change` hands over then, so a copy from before the wait isn't written
    // back.
    await loadLetters({ fontFamily, fontStyle: style, text: String(look.text ?? '') })
    draw({ fontFamily, fontStyle: style })
  }
  // Leaning at 700 gives 'italic 700', upright just '700'. Without `next` the present weight
  // stays.
  const lean = (isLeaning: boolean, next = weight) => (isLeaning ? `italic ${next}` : next)

  // Turns a choice of room into width and height, the two values that `room` is read from.
  function giveRoom(next: Room) {
    // What another node writes has the room that its ground has.
    const natural = element.children ? element.attrs : measureText(element)
    // A side that is already set wins over the natural one. For a text 200 wide without a height,
    // 'fixed' keeps the 200 and adds the natural height.
    const width = look.width ?? natural.width
    const height = look.height ?? natural.height
    // An undefined side is what `room` reads as automatic, so 'autoWidth' has to clear both sides
    // and 'autoHeight' just the height.
    if (next === 'autoWidth') draw({ width: undefined, height: undefined })
    else draw({ width, height: next === 'fixed' ? height : undefined })
  }

  return (
    <div className={styles.letters}>
      <div className={styles.face} style={{ fontFamily: family }}>
        <Select
          aria-label={i18n.get('AppDetails_Form_Font_Label')}
          value={family}
          options={FACES.map(name => ({
            key: name,
            label: name,
            content: <span style={{ fontFamily: name, fontSize: 17 }}>{name}</span>,
          }))}
          onChange={name => isCanvasFont(name) && void dress(name, CANVAS_FONTS[name][0])}
        />
      </div>

      <DropdownMenu
        position="bl"
        aria-label={i18n.get('Workflow_NodeDetail_Canvas_Tips_FontWeight')}
        entries={weights.toSorted().map(name => ({
          key: name,
          title: i18n.get(WEIGHTS[name]),
          isActive: name === weight,
          // A slant outlives a change of weight where the face can lean: 'italic 400' becomes
          // 'italic 700'.
          onSelect: () => void dress(family, lean(canLean && isItalic(fontStyle), name)),
        }))}
      >
        <button type="button" className={styles.box}>
          {i18n.get(WEIGHTS[weight] ?? WEIGHTS[400])}
          <SvgIcon icon="base-arrowDonw" size={14} />
        </button>
      </DropdownMenu>

      <div className={styles.box}>
        <NumberField
          label={i18n.get('Workflow_NodeDetail_Canvas_Tips_FontSize')}
          min={1}
          max={MAX_SIZE}
          value={fontSize}
          onChange={next => draw({ fontSize: next })}
        />
        <DropdownMenu
          position="br"
          aria-label={i18n.get('Workflow_NodeDetail_Canvas_Tips_FontSize')}
          entries={(SIZES.includes(fontSize) ? SIZES : [fontSize, ...SIZES]).map(next => ({
            key: String(next),
            title: String(next),
            isActive: next === fontSize,
            onSelect: () => draw({ fontSize: next }),
          }))}
        >
          <button type="button" aria-label={i18n.get('Workflow_NodeDetail_Canvas_Tips_FontSize')}>
            <SvgIcon icon="base-arrowDonw" size={12} />
          </button>
        </DropdownMenu>
      </div>

      <div className={styles.row}>
        <Toggle
          icon="canvas-italic"
          text="Workflow_NodeDetail_Canvas_Tips_Italic"
          isOn={canLean && isItalic(fontStyle)}
          isOff={!canLean}
          onChange={isOn => void dress(family, lean(isOn))}
        />
        <Toggle
          icon="canvas-textDecoration"
          text="Workflow_NodeDetail_Canvas_Tips_Underline"
          isOn={isUnderlined}
          onChange={isOn => draw({ textDecoration: isOn ? 'underline' : 'empty' })}
        />
        <IconSwitch items={ALIGNS} activeKey={align} onChange={next => draw({ align: next })} />
      </div>
      <div className={classNames(styles.row, styles.atEnd)}>
        <IconSwitch items={ROOMS} activeKey={room} onChange={giveRoom} />
      </div>
    </div>
  )
}

interface ToggleProps {
  icon: IconName
  text: TextKey
  isOn: boolean
  isOff?: boolean
  onChange: (isOn: boolean) => void
}

/**
 * Keeps no state: a press hands up the opposite of `isOn`, and the button looks different once the
 * new value comes back in.
 */
function Toggle({ icon, text, isOn, isOff, onChange }: ToggleProps) {
  return (
    <button
      type="button"
      aria-label={i18n.get(text)}
      title={i18n.get(text)}
      aria-pressed={isOn}
      disabled={isOff}
      className={classNames(styles.tool, styles.toggle)}
      onClick={() => onChange(!isOn)}
    >
      <SvgIcon icon={icon} size={16} />
    </button>
  )
}

interface IconSwitchProps<Key extends string> {
  /**
   * Key, text and icon. The text is both the title and the accessible name, as only the icon is
   * visible.
   */
  items: [Key, TextKey, IconName][]
  activeKey: Key
  onChange: (key: Key) => void
}

/**
 * Generic in its key, so that `giveRoom` receives a Room and not just a string.
 */
function IconSwitch<Key extends string>({ items, activeKey, onChange }: IconSwitchProps<Key>) {
  return (
    <SegmentSwitch
      className={styles.segments}
      activeKey={activeKey}
      items={items.map(([key, text, icon]) => ({
        key,
        label: <SvgIcon icon={icon} size={16} aria-label={i18n.get(text)} />,
        title: i18n.get(text),
      }))}
      onChange={onChange}
    />
  )
}
