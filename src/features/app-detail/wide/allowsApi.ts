import { isFaceSwapCategory, isShortFilm } from '#/domain/apps/model/appCategory'
import { readStoredForm } from '#/domain/apps/model/storedParam'
import type { Application } from '#/foundation/api/records/apps'

/** What only the run form can give. */
const NOT_BY_API = ['digital', 'wordArt', 'video']

/** Whether programs can run an app, too. */
export function allowsApi({ form, appCategory }: Application): boolean {
  if (isFaceSwapCategory(appCategory) || isShortFilm(appCategory)) return false
  return readStoredForm(form).every(
    item => !NOT_BY_API.includes(item.type) && (item.type !== 'groupPhoto' || item.isLock),
  )
}
