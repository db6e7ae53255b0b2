/*
 * Opens the shared prompt sheet for the description of a draft and reports how the visit ended.
 * The draft goes down through context, where the sheet picks it up, and the visit it hands back on
 * leaving is turned into events.
 */
import { tracker } from '#/analytics/tracker'
import { type FormDraft, FormDraftContext } from '#/domain/build/form/formDraft'
import { i18n } from '#/foundation/i18n/i18n'
import { PromptSheet, type PromptVisit } from './PromptSheet'

/** The prompt of the open app's pictures. */
export function DescriptionEditPopup({ draft }: { draft: FormDraft }) {
  return (
    <FormDraftContext value={draft}>
      <PromptSheet
        type="description"
        title={i18n.get('Remix_Describe_Title')}
        about={i18n.get('Remix_Describe_Context')}
        placeholder={i18n.get('FormV2_Desc_PlaceHolder')}
        onLeave={report}
      />
    </FormDraftContext>
  )
}

/**
 * Leaving by finish sends three events: the finish, then whether something was changed, then the
 * close. The other ways out send only the last two.
 */
function report({ isEdited, way, app: { app_id, short_id: appid, filter_level } }: PromptVisit) {
  if (way === 'finish') tracker.action.describe_pop_finish({ app_id, appid, filter_level })
  if (isEdited) tracker.action.describe_pop_change_close({ app_id })
  else tracker.action.describe_pop_direct_close({ app_id })
  tracker.action.describe_pop_close({ app_id, appid, filter_level })
}
