import { getIsOtherUser, useIsOtherUser } from '#/account/greenContentRules'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'

const mayOpen = (isRestricted: boolean) =>
  isScreenBuilt(PopupId.PersonalPopup) && (platform.isInApp || !isRestricted)

/** In browsers, visitors of restricted content are led to nobody's profile. */
export const canSeeProfiles = (): boolean => mayOpen(getIsOtherUser())

export const useCanSeeProfiles = (): boolean => mayOpen(useIsOtherUser())
