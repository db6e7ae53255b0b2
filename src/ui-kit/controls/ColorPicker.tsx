/*
 * Lets one choose a colour from presets, a mixer, two typed fields or a picture, and reports it as
 * lowercase hex. The owner holds the colour as text, while the picker keeps an HSB object beside
 * it for what hex can't carry. Movements in the mixer go through show to onChange, and every
 * finished choice goes through end to onChangeEnd. Presets, fields and the eyedropper call only
 * onChangeEnd, so an owner must store that colour too. The eyedropper is mounted only while a
 * picture is held.
 */
import { type CSSProperties, type KeyboardEvent, type ReactNode, useState } from 'react'
import { ColorArea, ColorThumb, parseColor } from 'react-aria-components/ColorArea'
import { ColorSlider, SliderTrack } from 'react-aria-components/ColorSlider'
import { i18n } from '#/foundation/i18n/i18n'
import { currentLocale } from '#/foundation/i18n/localeNavigation'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './ColorPicker.module.css'
import { Eyedropper, type PickedSurface } from './Eyedropper'

/**
 * Derived from the parser's return type, so it follows whatever the library returns.
 */
type Color = ReturnType<typeof parseColor>

interface ColorPickerProps {
  /** As rgb(), rgba() or in hex digits. */
  value: string
  /** Each colour on the way. */
  onChange: (hex: string) => void
  /** The one that it comes to. */
  onChangeEnd: (hex: string) => void
  /** A picture to take colours from, as it is now. */
  takePicture?: () => PickedSurface | undefined
}

/**
 * Written as hexOf writes them, in lowercase with six digits, because they are compared with its
 * result as plain strings.
 */
const PRESETS = [
  '#000000',
  '#ffffff',
  '#c6c6cc',
  '#636363',
  '#ff5733',
  '#ed2f33',
  '#ac32c1',
  '#ffc300',
  '#ff8d19',
  '#80e317',
  '#3d98ff',
  '#7948ea',
]
/**
 * Stands in for text that the parser refuses.
 */
const UNREADABLE = '#030303'

/** Six digits, and two more where one can see through it. */
const hexOf = (color: Color) =>
  color.toString(color.getChannelValue('alpha') === 1 ? 'hex' : 'hexa').toLowerCase()

/**
 * Never throws: what can't be parsed becomes UNREADABLE. Both ways end in HSB, since the mixer
 * works on the hue, saturation and brightness channels.
 */
function readColor(text: string): Color {
  try {
    return parseColor(text.trim()).toFormat('hsb')
  } catch {
    return parseColor(UNREADABLE).toFormat('hsb')
  }
}

/** Twelve colours to press; all others unfold below them. */
export function ColorPicker({ value, onChange, onChangeEnd, takePicture }: ColorPickerProps) {
  // While the mixer is open, no preset is marked as pressed, even if its colour is the present
  // one.
  const [isOpen, setIsOpen] = useState(false)
  // The picture as it was when the dropper was pressed. Holding it is what shows the eyedropper,
  // and takePicture may give none.
  const [picture, setPicture] = useState<PickedSurface>()
  // Grey has no hue of its own: the sliders keep the one that was chosen.
  const [kept, setKept] = useState(() => readColor(value))
  // Read again at each render, so a value changed from outside is seen at once.
  const given = readColor(value)
  // Hex decides which one counts. Drag the saturation of a blue with hue 210 down to 0 and the hex
  // is a grey, which reads back with hue 0; both give the same hex, so the kept one wins and the
  // hue slider stays at 210. If the owner sends another colour, the hex differs and the given one
  // wins.
  const color = hexOf(kept) === hexOf(given) ? kept : given

  // Keeps the object before telling the owner, so that the hex coming back as value finds its
  // match in kept.
  const show = (next: Color) => {
    setKept(next)
    onChange(hexOf(next))
  }
  // Like show, but for a finished choice. It doesn't call onChange as well.
  const end = (next: Color) => {
    setKept(next)
    onChangeEnd(hexOf(next))
  }
  const locale = currentLocale()
  const dropperText = i18n.get('Workflow_NodeDetail_Canvas_Color_Eyedropper')

  return (
    <div className={styles.picker}>
      <div className={styles.swatches}>
        {PRESETS.map(preset => (
          <button
            key={preset}
            type="button"
            aria-label={parseColor(preset).getColorName(locale)}
            aria-pressed={!isOpen && preset === hexOf(color)}
            className={styles.swatch}
            style={{ '--swatch': preset } as CSSProperties}
            onClick={() => {
              setIsOpen(false)
              // The present colour is not reported again. Opacity counts in the comparison: at
              // #ff573380 the preset #ff5733 is a different colour, and pressing it makes the
              // colour opaque.
              if (preset !== hexOf(color)) end(readColor(preset))
            }}
          />
        ))}
        <button
          type="button"
          aria-label={i18n.get('Workflow_NodeDetail_Canvas_Color_More')}
          aria-pressed={isOpen}
          className={classNames(styles.swatch, styles.all)}
          onClick={() => setIsOpen(true)}
        />
        {takePicture && (
          <button
            type="button"
            aria-label={dropperText}
            title={dropperText}
            aria-pressed={Boolean(picture)}
            className={styles.dropper}
            onClick={() => setPicture(takePicture())}
          >
            <SvgIcon icon="base-eyedropper" size={20} />
          </button>
        )}
      </div>
      {isOpen && (
        <div className={styles.mix}>
          <ColorArea
            aria-label={i18n.get('Workflow_NodeDetail_Canvas_Color_Saturation')}
            colorSpace="hsb"
            xChannel="saturation"
            yChannel="brightness"
            value={color}
            onChange={show}
            onChangeEnd={end}
            className={styles.plane}
          >
            <ColorThumb className={styles.thumb} />
          </ColorArea>
          {(['hue', 'alpha'] as const).map(channel => (
            <ColorSlider
              key={channel}
              aria-label={i18n.get(
                channel === 'hue'
                  ? 'Workflow_NodeDetail_Canvas_Color_Hue'
                  : 'Workflow_NodeDetail_Canvas_Color_Opacity',
              )}
              orientation="vertical"
              colorSpace="hsb"
              channel={channel}
              value={color}
              onChange={show}
              onChangeEnd={end}
            >
              <SliderTrack
                className={styles.track}
                style={({ defaultStyle }) => ({
                  background: `${defaultStyle.background}, var(--checkerboard)`,
                })}
              >
                <ColorThumb className={styles.thumb} />
              </SliderTrack>
            </ColorSlider>
          ))}
          <Field
            label={i18n.get('Workflow_NodeDetail_Canvas_Color_Code')}
            value={hexOf(color).slice(1, 7)}
            before="#"
            onEnter={text => {
              // The # already stands before the field, but pasted text may bring its own.
              const digits = text.replace(/^#/, '')
              // Three or six digits, nothing else. On a refusal the field has already dropped the
              // typed text, so it shows the present colour again.
              if (!/^([\da-f]{3}|[\da-f]{6})$/i.test(digits)) return
              // The digits say nothing of opacity, so the present one is carried over: abc typed
              // at half opacity ends as #aabbcc80.
              end(readColor(`#${digits}`).withChannelValue('alpha', color.getChannelValue('alpha')))
            }}
          />
          <Field
            label={i18n.get('Workflow_NodeDetail_Canvas_Color_Opacity')}
            value={String(Math.round(color.getChannelValue('alpha') * 100))}
            accepts={text => /^(100|0?\d{0,2})$/.test(text)}
            after="%"
            onEnter={text => end(color.withChannelValue('alpha', Number(text) / 100))}
          />
        </div>
      )}
      {picture && (
        <Eyedropper
          surface={picture}
          onEnd={picked => {
            // Takes the glass away whether or not a colour was picked.
            setPicture(undefined)
            // A press outside the picture brings no colour, and the present colour is not reported
            // again.
            if (picked && picked !== hexOf(color)) end(readColor(picked))
          }}
        />
      )}
    </div>
  )
}

/**
 * accepts is asked at each keystroke and holds back text that it refuses; without it any text may
 * be typed. onEnter gets the raw text and does its own checks.
 */
interface FieldProps {
  label: string
  value: string
  before?: ReactNode
  after?: ReactNode
  accepts?: (text: string) => boolean
  onEnter: (text: string) => void
}

/** Takes what was typed with Enter. Whoever leaves it has changed their mind. */
function Field({ label, value, before, after, accepts, onEnter }: FieldProps) {
  // Undefined means that the field follows value. Any string is a draft that hides it, and an
  // empty one counts too, so the field can be cleared before typing.
  const [typed, setTyped] = useState<string>()
  function press({ key }: KeyboardEvent) {
    // Enter without a draft does nothing, so an untouched field never reports its colour again.
    if (key !== 'Enter' || typed === undefined) return
    // The draft goes first, so that the field shows the owner's value afterwards, whether the text
    // was taken or refused.
    setTyped(undefined)
    onEnter(typed)
  }
  return (
    <label className={classNames(styles.field, after !== undefined && styles.short)}>
      {before}
      <input
        aria-label={label}
        spellCheck={false}
        value={typed ?? value}
        onChange={({ target }) => (accepts?.(target.value) ?? true) && setTyped(target.value)}
        onKeyDown={press}
        onBlur={() => setTyped(undefined)}
      />
      {after}
    </label>
  )
}
