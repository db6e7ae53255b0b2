import { useEffect } from 'react'
import { tracker } from '#/analytics/tracker'
import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import { useBuildStore } from '#/domain/forms/builder/useBuildStore'
import { i18n } from '#/foundation/i18n/i18n'
import { PromptSheet, type PromptVisit } from './PromptSheet'

interface Props {
  openWay: 'guide' | 'edit'
}

/** What moves in the open app's film. */
export function EditVideoGenPopup({ openWay }: Props) {
  useEffect(() => {
    const { appId, shortId, buildData } = useBuildStore.getState()
    tracker.action.video_describe_show({
      app_id: appId,
      short_id: shortId,
      filter_level: getFilterLevel(buildData),
      show_type: openWay === 'guide' ? 'open_video_show' : 'edit_click_show',
    })
  }, [])

  return (
    <PromptSheet
      type="videoGen"
      title={i18n.get('Remix_Video_Title')}
      about={i18n.get('Remix_Video_Text1')}
      placeholder={i18n.get('Remix_Video_Text2')}
      onLeave={report}
    />
  )
}

const CLOSE_TYPES = { finish: 'finish_click', close: 'close_button_click' }

const report = ({ isEdited, way, app }: PromptVisit) =>
  tracker.action.video_describe_close({
    ...app,
    is_edit: isEdited ? 'after_edit_close' : 'direct_close',
    close_type: way ? CLOSE_TYPES[way] : 'blank_area_click',
  })
