/*
 * Puts the word art editor into a form card and adds the item's id to each of its answers, so that
 * `onChange` knows which item the new drawing, text and family belong to.
 */
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { SizePreset } from '#/foundation/config/formConstants'
import { FormItemCard } from '../FormItemCard'
import { type WordArtAnswer, WordArtEditor } from './WordArtEditor'

interface WordArtFormItemProps {
  node: FormItemOf<'wordArt'>
  onChange: (change: { id: string } & WordArtAnswer) => void
  /**
   * Only its `ratio` is used, as the shape of the drawing area.
   */
  sizeInfo: SizePreset
}

/** The input for a text that becomes part of the picture. */
export function WordArtFormItem({ node, onChange, sizeInfo }: WordArtFormItemProps) {
  const { id, title, canvasInfo, text } = node
  return (
    <FormItemCard title={title} titleOf={node}>
      <WordArtEditor
        title={title}
        canvasInfo={canvasInfo}
        text={text}
        renderRatio={sizeInfo.ratio}
        handleChangeNode={change => onChange({ id, ...change })}
      />
    </FormItemCard>
  )
}
