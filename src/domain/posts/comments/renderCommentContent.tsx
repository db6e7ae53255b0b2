import type { ReactNode } from 'react'
import { splitContent } from './commentContent'
import styles from './renderCommentContent.module.css'

/** The text of a stored comment with its stickers. Whatever else it holds stays text. */
export function renderCommentContent(content?: string): ReactNode {
  return splitContent(content).map(({ text, stickerUrl }, index) =>
    stickerUrl ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text have nothing but their order
      <img key={index} src={stickerUrl} alt={text} className={styles.sticker} />
    ) : (
      text
    ),
  )
}
