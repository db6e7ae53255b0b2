/*
 * Offers a fixed list of fonts in a popover and reports the tapped family through `onSelect`. The
 * choice itself lives with the caller: the picker holds only whether the list is open, and marks
 * the family that it receives as `selectedFont`. Opening the list starts loading the offered
 * fonts, so that the names can appear in their own letters.
 */
import { useState } from 'react'
import { loadWordArtFont, WordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Popover } from '#/ui-kit/controls/Popover'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './WordArt.module.css'

/** The fonts that word art is offered in. */
const WORD_ART_FONT_OPTIONS = [
  WordArtFont.Inter,
  WordArtFont.Berkshire,
  WordArtFont.Fredoka,
  WordArtFont.Limelight,
  WordArtFont.Lobster,
  WordArtFont.Kalam,
  WordArtFont.Yeseva,
  WordArtFont.Staatliches,
].map((family, id) => ({ id, family }))

/** The first one stands for families that are not offered. */
const getWordArtFontOption = (family: string) =>
  WORD_ART_FONT_OPTIONS.find(option => option.family === family) ?? WORD_ART_FONT_OPTIONS[0]

interface WordArtFontPickerProps {
  /**
   * A family outside the list shows as the first option, on the trigger and in the list. The
   * caller is not told of this, so its stored family stays until the user taps one.
   */
  selectedFont: string
  onSelect: (family: string) => void
  /** The text is being moved: the picker steps back. */
  hide?: boolean
}

/** The fonts of word art, each written in itself. */
export function WordArtFontPicker({ selectedFont, onSelect, hide = false }: WordArtFontPickerProps) {
  const [isOpen, setIsOpen] = useState(false)
  const { family: shownFont } = getWordArtFontOption(selectedFont)

  function change(isVisible: boolean) {
    setIsOpen(isVisible)
    // Nothing waits for the fonts: the list opens at once, and a name takes on its letters when
    // its font is there. Closing loads nothing.
    if (isVisible) for (const { family } of WORD_ART_FONT_OPTIONS) void loadWordArtFont(family)
  }

  return (
    <Popover
      trigger="click"
      aria-label={i18n.get('AppDetails_Form_Font_Label')}
      popupVisible={isOpen}
      onVisibleChange={change}
      popup={() => (
        <ul className={styles.fonts}>
          {WORD_ART_FONT_OPTIONS.map(({ id, family }) => (
            <li key={id}>
              <button
                type="button"
                className={classNames(styles.font, family === shownFont && styles.chosen)}
                aria-pressed={family === shownFont}
                style={{ fontFamily: `"${family}"` }}
                onClick={() => {
                  // The list closes before the caller hears of the choice, so it does not stay
                  // open while the editor waits for the font.
                  setIsOpen(false)
                  onSelect(family)
                }}
              >
                <bdi>{family}</bdi>
              </button>
            </li>
          ))}
        </ul>
      )}
    >
      <button
        type="button"
        className={classNames(styles.trigger, hide && styles.aside)}
        aria-expanded={isOpen}
        style={{ fontFamily: `"${shownFont}"` }}
      >
        <bdi>{shownFont}</bdi>
        <SvgIcon icon="base-arrowDonw" size={16} />
      </button>
    </Popover>
  )
}
