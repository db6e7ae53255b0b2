import { useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { appFacts } from '#/domain/build/appFacts'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import type { PromptItem } from './promptItem'
import { translatePrompt } from './translatePrompt'

interface Props {
  type: PromptItem['type']
  /** The user has changed the prompt since its editor was opened. */
  isEdited: boolean
}

/** Offers to translate a prompt of the open app, as long as that is possible. */
export function TranslateButton({ type, isEdited }: Props) {
  const isOffered = useBuildStore(({ couldTranslate }) => couldTranslate[type])
  const [isTranslating, setIsTranslating] = useState(false)
  if (!isOffered) return null

  async function translate() {
    tracker.action.create_translate_click({
      ...appFacts(),
      type: type === 'description' ? 'image_prompt' : 'video_prompt',
      is_edit: isEdited,
    })
    setIsTranslating(true)
    await translatePrompt(type)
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
