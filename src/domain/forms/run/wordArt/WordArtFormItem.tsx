import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { SizePreset } from '#/foundation/config/formConstants'
import { FormItemCard } from '../FormItemCard'
import { type WordArtAnswer, WordArtEditor } from './WordArtEditor'

interface WordArtFormItemProps {
  node: FormItemOf<'wordArt'>
  onChange: (change: { id: string } & WordArtAnswer) => void
  /** Given in the builder, where the title can be edited. */
  onBuildChange?: (change: { id: string; title: string }) => void
  sizeInfo: SizePreset
}

/** The input for a text that becomes part of the picture. */
export function WordArtFormItem({ node, onChange, onBuildChange, sizeInfo }: WordArtFormItemProps) {
  const { id, title, canvasInfo, text } = node
  return (
    <FormItemCard
      title={title}
      onEditorChange={onBuildChange && (newTitle => onBuildChange({ id, title: newTitle }))}
    >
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
