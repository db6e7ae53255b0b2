/*
 * Renders a row of buttons, one per text preset, each showing the same translated sample words
 * drawn by Konva in that preset's card style; a click hands the whole preset to the caller. A card
 * first renders an empty span, then its effect waits for the font and draws a stage into that
 * span. The font has to come first, because the sample is measured to decide between one line and
 * two.
 */
import { Layer } from 'konva/lib/Layer.js'
import { Stage } from 'konva/lib/Stage.js'
import { useEffect, useRef } from 'react'
import { loadWordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'
import { i18n } from '#/foundation/i18n/i18n'
import { createText } from './createText'
import styles from './TextStylePicker.module.css'
import { TEXT_PRESETS, type TextPreset } from './textStyles'

const CARD_PX = 84
/**
 * Taken off the card's width in total: a sample wider than 84 - 8 = 76 pixels is broken in two.
 */
const FREE_PX = 8
const LINE_GAP_PX = 4

/** The ways to write on a picture, each on a card of its own. */
export function TextStylePicker({ onSelectFont }: { onSelectFont: (preset: TextPreset) => void }) {
  return (
    <div className={styles.row}>
      {TEXT_PRESETS.map((preset, index) => (
        <TextStyleCard
          key={preset.id}
          font={preset}
          // Several have the same letters, in other colours.
          label={`${preset.onCard.fontFamily} ${index + 1}`}
          onClick={() => onSelectFont(preset)}
        />
      ))}
    </div>
  )
}

interface TextStyleCardProps {
  font: TextPreset
  label: string
  onClick: () => void
}

function TextStyleCard({ font, label, onClick }: TextStyleCardProps) {
  const hostRef = useRef<HTMLSpanElement>(null)
  const { fontFamily } = font.onCard

  useEffect(() => {
    // Shared by the promise and the cleanup: leaving before the font arrives clears `isCurrent`,
    // so no stage is drawn; leaving later destroys the one that was.
    let stage: Stage | undefined
    let isCurrent = true
    void loadWordArtFont(fontFamily).then(() => {
      if (isCurrent && hostRef.current) stage = drawSample(hostRef.current, font)
    })
    return () => {
      isCurrent = false
      stage?.destroy()
    }
  }, [font, fontFamily])

  return (
    <button type="button" aria-label={label} className={styles.card} onClick={onClick}>
      <span ref={hostRef} aria-hidden />
    </button>
  )
}

function drawSample(host: HTMLElement, { onCard }: TextPreset): Stage {
  const stage = new Stage({
    container: host as HTMLDivElement,
    width: CARD_PX,
    height: CARD_PX,
    listening: false,
  })
  const layer = new Layer({ listening: false })
  const sample = i18n.get('EmojiEdit_Text_Content')
  // Made only to be measured; it never joins the layer.
  const whole = createText(sample, onCard)
  const lines = whole.width() > CARD_PX - FREE_PX ? splitInTwo(sample) : [sample]
  const texts = lines.map(line => createText(line, onCard))
  const height = texts.reduce((sum, text) => sum + text.height(), 0) + (texts.length - 1) * LINE_GAP_PX
  let top = (CARD_PX - height) / 2
  for (const text of texts) {
    // A text is placed by its middle, hence the half height. Two lines of 20 pixels are 44 high
    // with their gap, start at 20 and get their middles at 30 and 54.
    text.position({ x: CARD_PX / 2, y: top + text.height() / 2 })
    top += text.height() + LINE_GAP_PX
  }
  layer.add(...texts)
  stage.add(layer)
  return stage
}

/** At the last blank between words, else in the middle. */
function splitInTwo(words: string): string[] {
  const blank = words.lastIndexOf(' ')
  // A last blank at the very start or end would leave one part empty, so the middle is taken
  // instead: "Hello" becomes "He" and "llo".
  if (blank > 0 && blank < words.length - 1) return [words.slice(0, blank), words.slice(blank + 1)]
  const middle = Math.floor(words.length / 2)
  return [words.slice(0, middle), words.slice(middle)]
}
