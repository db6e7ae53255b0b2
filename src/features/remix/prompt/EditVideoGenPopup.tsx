/*
 * Opens the shared prompt sheet for the video prompt of a draft, with an event on opening and
 * another on leaving. The first tells whether a guide or an edit click led here, the second
 * whether the prompt was changed and how the sheet was left.
 */
import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { type FormDraft, FormDraftContext } from '#/domain/build/form/formDraft'
import { i18n } from '#/foundation/i18n/i18n'
import { appFacts } from '../remixFacts'
import { PromptSheet, type PromptVisit } from './PromptSheet'

export interface EditVideoGenPopupProps {
  draft: FormDraft
  openWay: 'guide' | 'edit'
}

/** What happens in the open app's videos. */
export function EditVideoGenPopup({ draft, openWay }: EditVideoGenPopupProps) {
  // The empty dependency list ties the event to the opening, so edits to the draft do not send it
  // again.
  useEffect(() => {
    tracker.action.video_describe_show({
      ...appFacts(draft),
      show_type: openWay === 'guide' ? 'open_video_show' : 'edit_click_show',
    })
  }, [])

  return (
    <FormDraftContext value={draft}>
      <PromptSheet
        type="videoGen"
        title={i18n.get('Remix_Video_Title')}
        about={i18n.get('Remix_Video_Text1')}
        placeholder={i18n.get('Remix_Video_Text2')}
        onLeave={report}
      />
    </FormDraftContext>
  )
}

const CLOSE_TYPES = { finish: 'finish_click', close: 'close_button_click' }

/**
 * A visit without a way was ended beside the buttons and is reported as a click on the blank area.
 */
const report = ({ isEdited, way, app }: PromptVisit) =>
  tracker.action.video_describe_close({
    ...app,
    is_edit: isEdited ? 'after_edit_close' : 'direct_close',
    close_type: way ? CLOSE_TYPES[way] : 'blank_area_click',
  })
