import { UserOrigin, useUserOriginStore } from '#/analytics/visitor/useUserOriginStore'
import { settings } from '#/foundation/config/settings'
import { forEachUser, type Undo } from './runSteps'

/** One account, such as that of a store's reviewers, counts as of unknown origin wherever it signs in. */
export const restrictOtherUser = (): Undo =>
  forEachUser(userId => {
    if (userId === settings.otherUserId) useUserOriginStore.getState().setUserType(UserOrigin.OTHER_USER)
  })
