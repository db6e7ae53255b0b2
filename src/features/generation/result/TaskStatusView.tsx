/*
 * Stands in for a result that is not there. A pending task gets the waiting show with its progress
 * and story, and inside it similar apps or, failing those, the plan guide if plans are offered.
 * Any other task is treated as failed, and its type and response code choose the error view.
 */
import type { Result } from '#/domain/runs/model/readResult'
import { readProgress, taskFailureKind } from '#/domain/runs/model/taskDisplay'
import { WaitingShow } from '#/domain/runs/wait/WaitingShow'
import { RecommendedApps } from '#/features/generation/recommend/RecommendedApps'
import { useSimilarApps } from '#/features/generation/recommend/useSimilarApps'
import { tellWaitStory } from '#/features/generation/wait/tellWaitStory'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { useIsPlanOffered, WaitingPlanGuide } from '../wait/WaitingPlanGuide'
import styles from './TaskStatusView.module.css'

/** What an unfinished task is doing, or why it has no result. */
export function TaskStatusView({ image, isShown }: { image: Result; isShown: boolean }) {
  const { task, inputs } = image
  // The app id is handed over only while the page is in view and its task is pending; otherwise
  // the hook gets undefined.
  const similar = useSimilarApps(isShown && task.isPending ? image.appId : undefined)
  // Both hooks stand above the pending branch because a task can stop pending while this stays
  // mounted, and React needs the same hooks on each render.
  const isPlanOffered = useIsPlanOffered()
  if (task.isPending) {
    return (
      <WaitingShow {...readProgress(task)} story={tellWaitStory(image)}>
        {similar ? <RecommendedApps similar={similar} isInTask /> : isPlanOffered && <WaitingPlanGuide />}
      </WaitingShow>
    )
  }
  // A failed task may have no respCode; the kind is then chosen with an undefined code.
  const kind = taskFailureKind(task.type, task.respCode?.code)
  // A clearer photo is no help for who gave none.
  const isFromWords = kind === ErrorViewType.Task_Orvo_Error && inputs.images.length === 0
  return (
    <div className={styles.failed}>
      <ErrorView
        type={kind}
        propTitle={isFromWords ? i18n.get('ResultPage_Error_Words_Placeholder') : undefined}
        imageSize="large"
        // Its own button leads to the plans. Trying again stands below.
        propButtonText={isScreenBuilt(PopupId.AppPurchasePageSVIP) ? undefined : ''}
      />
    </div>
  )
}
