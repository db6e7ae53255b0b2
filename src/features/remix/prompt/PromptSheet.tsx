/*
 * Edits one prompt of the draft, its words and its inputs, and tells the caller on leaving how the
 * visit went. The shown text comes from the draft, and each change in the editor goes back there
 * as a patch, so closing has nothing to save. Kept locally are the item as it was on opening,
 * whether a description has been emptied, and the button by which the sheet is left. Pressing an
 * input in the text opens its settings in a further sheet.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { TranslateButton } from '#/domain/build/form/TranslateButton'
import { changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import { PromptEditor } from '#/domain/forms/prompt/PromptEditor'
import {
  inputNaming,
  type Prompt,
  type PromptItem,
  promptOf,
  promptPatch,
} from '#/domain/forms/prompt/promptItem'
import { hardenTypedSpaces } from '#/domain/forms/prompt/promptTokens'
import type { DescriptionInput } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { useKeyboardRoom } from '#/ui-kit/hooks/useKeyboardRoom'
import { appFacts } from '../remixFacts'
import styles from './PromptSheet.module.css'

const MAX_LENGTH = 1000

/** How a prompt editor was left. */
export interface PromptVisit {
  isEdited: boolean
  /** Absent when it was left beside its buttons. */
  way?: 'finish' | 'close'
  /** As events name the open app. */
  app: ReturnType<typeof appFacts>
}

interface Props {
  type: PromptItem['type']
  title: string
  about: string
  placeholder: string
  onLeave: (visit: PromptVisit) => void
}

/** Where a prompt of the open app is written. Every letter is kept at once, so there are no wrong ways out. */
export function PromptSheet({ type, title, about, placeholder, onLeave }: Props) {
  const draft = useFormDraft()
  const item = useFormDraft(({ content }) => findItem(content, type)) as PromptItem | undefined
  const [original] = useState(item)
  const [isEmptied, setIsEmptied] = useState(false)
  const [way, setWay] = useState<PromptVisit['way']>()
  const fieldRef = useRef<HTMLDivElement>(null)
  const keyboardRoom = useKeyboardRoom(fieldRef)
  // Compares references, not words, so it relies on the draft keeping the same object while
  // nothing is changed.
  const isEdited = item !== original

  // An effect event sees the values of the latest render. A plain closure in the cleanup below
  // would report those of the first one, with nothing edited and no way set.
  const leave = useEffectEvent(() => onLeave({ isEdited, way, app: appFacts(draft) }))
  useEffect(() => () => leave(), [])

  function close(by: 'finish' | 'close') {
    // Set before the sheet is popped, so that the report on leaving finds it.
    setWay(by)
    void popStack()
  }

  function change(prompt: Prompt) {
    if (!item || !original) return
    const isDescription = type === 'description'
    // An app can't do without its description: while there is none, the one that was there before holds.
    const isMissing = isDescription && !prompt.text.trim()
    // While this is set the field stays blank, although the draft holds the original prompt again.
    // Without it the old words would spring back under the creator's cursor.
    setIsEmptied(isMissing)
    const text = isDescription ? hardenTypedSpaces(prompt.text, promptOf(item).text) : prompt.text
    // If "a cat" was there on opening and the field is cleared, the draft gets "a cat" back;
    // typing "d" next stores "d". A video prompt may be stored empty.
    const patch = promptPatch(item, isMissing ? promptOf(original) : { ...prompt, text })
    draft.change(items => changeItem(items, patch), 'step')
  }

  const reportTranslation = () =>
    tracker.action.create_translate_click({
      ...appFacts(draft),
      type: type === 'description' ? 'image_prompt' : 'video_prompt',
      is_edit: isEdited,
    })

  function pressInput({ id }: DescriptionInput, replace: (words: string) => void) {
    // The keyboard would lie over its settings.
    fieldRef.current?.blur()
    // The replace callback belongs to the editor. It passes through the settings to their confirm
    // dialog, which calls it with the words that stay in place of the input.
    openStack(PopupId.DescriptionCheckPopup, { draft, itemType: type, inputId: id, onDelete: replace })
  }

  // A draft without such an item shows an empty editor, too, and then change returns without
  // writing.
  const { text, inputs } = item && !isEmptied ? promptOf(item) : EMPTY
  return (
    <div className={styles.sheet} style={{ paddingBlockEnd: keyboardRoom || undefined }}>
      <SheetHeader title={title} onClose={() => close('close')} />
      <p className={styles.about}>{about}</p>
      <PromptEditor
        text={text}
        inputs={inputs}
        naming={inputNaming(type)}
        limit={MAX_LENGTH}
        placeholder={placeholder}
        autoFocus
        fieldRef={fieldRef}
        aria-label={title}
        onChange={change}
        onPressInput={pressInput}
      >
        {text && <TranslateButton type={type} onPress={reportTranslation} />}
      </PromptEditor>
      <Button block size="large" disabled={!isEdited} className={styles.done} onClick={() => close('finish')}>
        {i18n.get('Remix_Anim3_Button_Finish')}
      </Button>
    </div>
  )
}

/**
 * One constant for all renders, so the editor gets the same inputs array each time while the
 * prompt is empty.
 */
const EMPTY: Prompt = { text: '', inputs: [] }
