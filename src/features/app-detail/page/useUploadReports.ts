/*
 * Builds the two callbacks through which a form reports picture uploads. Both send the same
 * description of the app, put together anew on each render, so they carry the current search flag.
 */
import { trackImageUploadClick, trackImageUploadResult } from '#/analytics/actionReports'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'

/** Reports the pictures that users put into the app's form. */
export function useUploadReports(appDetail: Publication, trace_info = ''): UploadReports {
  const search = useSessionStore(state => state.isSearch)
  const upload = {
    app_id: appDetail.resource.id,
    trace_info,
    user_scene: userSceneName(appDetail),
    ability_name: getAbilityName(appDetail),
    search,
  }
  return {
    onUploadClick: () => trackImageUploadClick(upload),
    // Spreads the shared fields and adds the outcome, so the click and the result of one upload
    // carry the same app, scene and trace.
    onUploadComplete: (success, fileName = '') =>
      trackImageUploadResult({ ...upload, success, input_image_id: fileName }),
  }
}
