/*
 * Draws the item's text, or its title while the text is empty, in the item's font family. In
 * hidden mode the picture lies behind the word, otherwise on the word itself.
 */
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { WordArtTextStyle } from '#/foundation/config/formConstants'
import styles from './LettersExample.module.css'
import desert from './pictures/desert.webp'

/**
 * Visibility 10 gives an opacity of 1, 5 gives 0.575, and 0 still leaves 0.15.
 */
const MOST_VISIBLE = 10

/** What becomes of the creator's word: cut out of a picture, or hidden in its light. */
export function LettersExample({ item }: { item: FormItemOf<'wordArt'> }) {
  const isHidden = item.artType === WordArtTextStyle.hiddenWord
  const picture = { backgroundImage: `url("${desert}")` }
  return (
    <div className={styles.example} style={isHidden ? picture : undefined} aria-hidden>
      <span
        dir="auto"
        className={isHidden ? styles.hidden : styles.texture}
        style={{
          fontFamily: `"${item.family}"`,
          ...(isHidden ? { opacity: 0.15 + (0.85 * item.visibility) / MOST_VISIBLE } : picture),
        }}
      >
        {item.text || item.title}
      </span>
    </div>
  )
}
