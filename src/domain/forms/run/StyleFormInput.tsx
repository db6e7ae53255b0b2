/*
 * Shows each style of the item as a button with its cover and name, and writes the pressed one's
 * id to the run form. Nothing is held here: the choice comes back through `item`, so a press shows
 * only once the changed item is passed in again.
 */
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { classNames } from '#/ui-kit/classNames'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import type { FormItemOf } from '../model/FormItem'
import { FormItemCard } from './FormItemCard'
import styles from './StyleFormInput.module.css'
import { useRunForm } from './useRunForm'

const COVER_WIDTH = '200'

/** The styles among which the creator lets the user choose. */
export function StyleFormInput({ item }: { item: FormItemOf<'style'> }) {
  const changeFormNode = useRunForm(state => state.changeFormNode)
  return (
    <FormItemCard title={item.title} titleOf={item}>
      <div className={styles.row}>
        {item.styles.map(({ styleId, styleName, styleImage }) => {
          // At most one distinct id matches; if `selectId` fits none of the styles, no button is
          // marked as pressed.
          const isChosen = styleId === item.selectId
          return (
            <button
              key={styleId}
              type="button"
              className={classNames(styles.style, isChosen && styles.chosen)}
              aria-pressed={isChosen}
              onClick={() => changeFormNode({ id: item.id, selectId: styleId })}
            >
              <PictureTile src={cdnImageUrl(styleImage, { resize: COVER_WIDTH })} isChosen={isChosen} />
              <bdi className={styles.name}>{styleName}</bdi>
            </button>
          )
        })}
      </div>
    </FormItemCard>
  )
}
