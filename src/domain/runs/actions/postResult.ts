/*
 * Decides whether a result may be posted, and opens the editor in which its text is written.
 * canBePosted weighs the app's category, the source and whether the editor's screen is built.
 * postResult checks none of this, so callers have to ask canBePosted first.
 */
import { requireLogin } from '#/account/requireLogin'
import { isFaceSwapCategory } from '#/domain/apps/model/appCategory'
import type { Id } from '#/foundation/api/records/common'
import { PopupId } from '#/foundation/popupIds'
import { summonKeyboard } from '#/foundation/util/summonKeyboard'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import type { Result } from '../model/readResult'
import { abilityOfTaskType } from '../model/taskDisplay'
import { SourceType } from '../model/taskTypes'

/** Results of the studio's tools cannot be posted. */
const UNPOSTABLE_SOURCES = [
  SourceType.Faceswap,
  SourceType.SEGMENT,
  SourceType.RECOLOR,
  SourceType.ENHANCE_RESOLUTION,
  SourceType.BACKGROUND,
  SourceType.BACKGROUND_SEGMENT,
  SourceType.AIVideo,
  SourceType.VIDEO_ENHANCE_RESOLUTION,
]

export const canBePosted = ({ appInfo, sourceType }: Result): boolean =>
  !isFaceSwapCategory(appInfo?.appCategory) &&
  !UNPOSTABLE_SOURCES.includes(sourceType) &&
  isScreenBuilt(PopupId.PostEditor)

/** Opens the words that go with a result when others see it. */
export function postResult(image: Result, commentOptions?: { relatedResourceId: Id }): void {
  // Keyboard and editor both wait inside the callback, so neither appears before requireLogin
  // calls it. The ability name is worked out from the task's type only then.
  requireLogin('none', () => {
    summonKeyboard()
    const abilityName = abilityOfTaskType(image.task.type)
    openStack(PopupId.PostEditor, { abilityName, imageInfo: image, commentOptions })
  })
}
