import { useLikeGuideStore } from '#/domain/apps/likeGuide/useLikeGuideStore'
import { LogCategory, logger } from '#/foundation/log/logger'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { enterPage } from './enterPage'
import { followTouch } from './fitPage'
import { restrictOtherUser } from './followUser'
import { identifyUser } from './identifyUser'
import { congratulateFirstLike } from './notices'
import { forEachUser, runSteps, type Undo } from './runSteps'

function loadOffers(): Undo {
  let undo: Undo | undefined
  let isOver = false
  firstScreenShown()
    .then(() => import('./offers/startOffers'))
    .then(({ startOffers }) => {
      if (!isOver) undo = startOffers()
    })
    .catch(error => logger.error(LogCategory.BUSINESS_ERROR, 'The offers could not be loaded', error))
  return () => {
    isOver = true
    undo?.()
  }
}

/** What both layouts do once they are drawn: who is it, and how did they come in? From here on the page looks after itself. */
export const beginPage = (): Undo =>
  runSteps([
    enterPage,
    () => void identifyUser(),
    restrictOtherUser,
    loadOffers,
    followTouch,
    congratulateFirstLike,
    () => forEachUser(() => useLikeGuideStore.getState().initLikeInfo()),
  ])
