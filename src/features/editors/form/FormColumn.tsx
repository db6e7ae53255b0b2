/*
 * Lists the parts of the open form as cards and sends their edits back to the draft. Items come
 * from the store and go down as props; edits come back through the two functions of
 * useFormHistory, which write to the draft and offer to undo what was deleted. Description, style
 * and size each show only if the form has such an item, while the image and video sections get the
 * whole list. Presses on the translate buttons are reported along the way.
 */
import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { TranslateButton } from '#/domain/build/form/TranslateButton'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { type PromptItem, promptOf } from '#/domain/forms/prompt/promptItem'
import { i18n } from '#/foundation/i18n/i18n'
import { BuildSectionTitle } from '../parts/BuildSectionTitle'
import { ImageItemAdder } from '../parts/items/ImageItemAdder'
import { ImageItemList } from '../parts/items/ImageItemList'
import { SizeItemEditor } from '../parts/items/SizeItemEditor'
import { StyleItemCard } from '../parts/items/StyleItemCard'
import { VideoItemsSection } from '../parts/items/VideoItemsSection'
import { PromptCard } from '../parts/prompt/PromptCard'
import { useItemFiles } from '../parts/useItemFiles'
import styles from './FormColumn.module.css'
import { useFormHistory } from './useFormHistory'

/** What the open app is made of, a card for each part. */
export function FormColumn() {
  const draft = useFormDraft()
  // The initializer runs only on mount, so this keeps the content as it was when the column
  // appeared. It is never set again: reportTranslation compares against it.
  const [opened] = useState(() => draft.getState().content)
  const items = useFormDraft(state => state.content)
  const files = useItemFiles()
  // Prompts go through changePrompt, which tells written text from other prompt changes, so that
  // an undo key can be left to the browser after typing. The other cards use change.
  const { change, changePrompt } = useFormHistory(draft)
  const description = findItem(items, 'description')
  const style = findItem(items, 'style')
  const size = findItem(items, 'size')

  // Reads the draft at the moment of the press and compares the prompt's text with the one it had
  // on opening. Opened as "a fox" and now "a red fox", is_edit is true; typed back to "a fox", it
  // is false again. A prompt whose item was added since has no earlier text, so undefined is
  // compared with a string and it counts as edited.
  const reportTranslation = (type: PromptItem['type']) => {
    const { app, content } = draft.getState()
    const textOf = (all: FormItem[]) => {
      const item = findItem(all, type) as PromptItem | undefined
      return item && promptOf(item).text
    }
    tracker.action.create_translate_click({
      app_id: app.id,
      short_id: app.shortId,
      filter_level: getFilterLevel(items),
      is_edit: textOf(content) !== textOf(opened),
      type: type === 'description' ? 'image_prompt' : 'video_prompt',
    })
  }

  return (
    <div className={styles.column}>
      <BuildSectionTitle title={i18n.get('Common_BuildApp')} />
      {description && (
        <PromptCard item={description} autoFocus onChange={prompt => changePrompt(description, prompt)}>
          <TranslateButton type="description" onPress={() => reportTranslation('description')} />
        </PromptCard>
      )}
      <ImageItemList items={items} onChange={change} files={files} />
      <ImageItemAdder items={items} onChange={change} />
      <div className={styles.pair}>
        {style && <StyleItemCard item={style} items={items} onChange={change} />}
        {size && <SizeItemEditor item={size} onChange={change} />}
      </div>
      <VideoItemsSection
        items={items}
        onChange={change}
        files={files}
        renderPrompt={(item, isReadOnly, isNew) => (
          <PromptCard
            // A template brings other words.
            key={String(isReadOnly)}
            isPlain
            autoFocus={isNew && !isReadOnly}
            item={item}
            isReadOnly={isReadOnly}
            onChange={prompt => changePrompt(item, prompt)}
          >
            <TranslateButton type="videoGen" onPress={() => reportTranslation('videoGen')} />
          </PromptCard>
        )}
      />
    </div>
  )
}
