import { stickerCatalogue } from '#/domain/posts/comments/stickerCatalogue'
import styles from './StickerSelector.module.css'

/** All stickers. Answers with the code of the one that was tapped. */
export function StickerSelector({ onSelect }: { onSelect: (code: string) => void }) {
  return (
    <div className={styles.grid}>
      {Array.from(stickerCatalogue, ([code, url]) => (
        <button
          key={code}
          type="button"
          className={styles.sticker}
          // The caret stays where the sticker will go.
          onMouseDown={event => event.preventDefault()}
          onClick={() => onSelect(code)}
        >
          <img src={url} alt={code.slice(1, -3)} />
        </button>
      ))}
    </div>
  )
}
