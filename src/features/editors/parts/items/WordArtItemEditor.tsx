/*
 * Edits a word art item on a card: the word and its place through WordArtEditor, the lock and
 * deletion in the footer, and the kind of lettering in a popover. Each control sends its fields
 * through the same change function, and the card is drawn again from the changed item. Whether
 * hiding is possible depends on the base model of the whole list, so a change elsewhere in the
 * form can bring up the warning here.
 */
import { useRef, useState } from 'react'
import { BaseModel, baseModelOf } from '#/domain/forms/model/baseModel'
import { changeItem, removeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { resultShape } from '#/domain/forms/model/resultShape'
import { WordArtEditor } from '#/domain/forms/run/wordArt/WordArtEditor'
import { WordArtTextStyle } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildFormItemCard } from '../BuildFormItemCard'
import { BuildIconButton } from '../BuildIconButton'
import { CardPopover } from '../CardPopover'
import { CnetStrengthSlider } from '../controls/CnetStrengthSlider'
import type { ItemsProps } from '../ItemProps'
import { DeleteButton } from './DeleteButton'
import { LettersExample } from './LettersExample'
import { UserUploadSwitch } from './UserUploadSwitch'
import styles from './WordArtItemEditor.module.css'

/**
 * Indexed directly by the item's artType, so a further kind of lettering needs an entry here as
 * well as in the tabs.
 */
const KIND_TEXTS = {
  [WordArtTextStyle.wordTexture]: 'Build_BuildPage_WordTexture_Tab',
  [WordArtTextStyle.hiddenWord]: 'Build_BuildPage_TextInImage_Tab',
} as const

interface WordArtItemEditorProps extends ItemsProps {
  item: FormItemOf<'wordArt'>
}

/** Letters in the picture: what they say and where, and whether they lie on it or hide in it. */
export function WordArtItemEditor({ item, items, onChange }: WordArtItemEditorProps) {
  const cardRef = useRef<HTMLElement>(null)
  // Also marks the card as active and its control button as selected while the popover is open.
  const [isOpen, setIsOpen] = useState(false)
  const { id, title, isLock, artType, visibility, canvasInfo, text } = item
  const isHidden = artType === WordArtTextStyle.hiddenWord
  // Only the first styles can hide letters.
  const canHide = baseModelOf(items) === BaseModel.SD1_5
  // Takes any subset of fields and adds the id. WordArtEditor receives it unchanged as
  // handleChangeNode, so whatever fields that reports go straight into the item.
  const change = (fields: Partial<FormItemOf<'wordArt'>>) =>
    onChange(present => changeItem(present, { id, ...fields }))
  // Names the current kind in four places: the button, the popover, the slider and the warning.
  const kind = i18n.get(KIND_TEXTS[artType])
  // False unless the word is hidden and the base model can't do it. The kind can still be selected
  // then; only its strength slider is disabled, and the warning says why.
  const refusal = isHidden && !canHide && i18n.get('FormV2_WordArt_Disabled', { feature: kind })
  // Drawn twice, on the card and inside the popover, so it is seen whether or not the popover is
  // open. When there is no refusal this is false, which React draws as nothing.
  const warning = refusal && (
    <p className={styles.warning}>
      <SvgIcon icon="base-warning" size={16} />
      {refusal}
    </p>
  )

  // The lock switch clears imgData along with changing isLock, so an image made under one mode
  // isn't carried into the other. Tabs work with string keys, hence artType is turned into a
  // string for them and back into a number on change.
  return (
    <BuildFormItemCard ref={cardRef} isLock={isLock} active={isOpen} className={styles.card}>
      <WordArtEditor
        title={title}
        canvasInfo={canvasInfo}
        text={text}
        renderRatio={resultShape(items).ratio}
        handleChangeNode={change}
      />
      {warning}
      <footer className={styles.footer}>
        <UserUploadSwitch
          isLock={isLock}
          changeLockMode={willLock => change({ isLock: willLock, imgData: '' })}
        />
        <span className={styles.tools}>
          <BuildIconButton
            icon="base-control"
            aria-label={kind}
            selected={isOpen}
            onClick={() => setIsOpen(true)}
          />
          <DeleteButton title={title} onDelete={() => onChange(present => removeItem(present, id))} />
        </span>
      </footer>
      <CardPopover anchorRef={cardRef} isOpen={isOpen} onClose={() => setIsOpen(false)} label={kind}>
        <div className={styles.panel}>
          <Tabs
            items={[WordArtTextStyle.wordTexture, WordArtTextStyle.hiddenWord].map(type => ({
              key: String(type),
              label: i18n.get(KIND_TEXTS[type]),
            }))}
            activeKey={String(artType)}
            onChange={key => change({ artType: Number(key) })}
            className={styles.tabs}
          />
          <LettersExample item={item} />
          {warning}
          {isHidden && (
            <>
              <CnetStrengthSlider
                value={visibility}
                label={kind}
                disabled={!canHide}
                onChange={strength => change({ visibility: strength })}
              />
              <div className={styles.ends}>
                <span>{i18n.get('FormV2_WordArt_Stubtle')}</span>
                <span>{i18n.get('FormV2_WordArt_Distinct')}</span>
              </div>
            </>
          )}
        </div>
      </CardPopover>
    </BuildFormItemCard>
  )
}
