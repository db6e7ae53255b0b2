import { useState } from 'react'
import { findItem } from '#/domain/forms/model/FormItem'
import { type PromptItem, promptOf } from '#/domain/forms/prompt/promptItem'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { useFormDraft } from './formDraft'
import { translatePrompt } from './translatePrompt'

interface Props {
  type: PromptItem['type']
  /** Hears of the press. */
  onPress: () => void
}

/** Offers to translate a prompt of the open app, as long as that is possible. */
export function TranslateButton({ type, onPress }: Props) {
  const draft = useFormDraft()
  const isOffered = useFormDraft(({ app, content }) => {
    const item = findItem(content, type) as PromptItem | undefined
    return app.couldTranslate[type] && item !== undefined && promptOf(item).text !== ''
  })
  const [isTranslating, setIsTranslating] = useState(false)
  if (!isOffered) return null

  async function translate() {
    onPress()
    setIsTranslating(true)
    await translatePrompt(draft, type)
    setIsTranslating(false)
  }

  return (
    <Button
      type="secondary"
      size="mini"
      loading={isTranslating}
      // The editor keeps the focus, and the keyboard stays.
      onMouseDown={event => event.preventDefault()}
      onClick={translate}
    >
      {i18n.get(isTranslating ? 'Create_Textbox_Translating' : 'Create_Textbox_Translate')}
    </Button>
  )
}
