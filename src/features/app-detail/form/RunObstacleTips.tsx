/*
 * Shows the notice that fits the lasting obstacle to a run, or nothing where there is none.
 * Used-up free runs get tips with the app's totals, missing credits a notice with the cost, and
 * any other obstacle the line for members.
 */
import { useApp } from '#/domain/apps/liveApps'
import { CreditsNotice } from '#/domain/plans/CreditsNotice'
import { LockedFilterTips } from '#/domain/plans/LockedFilterTips'
import styles from '#/domain/plans/LockedFilterTips.module.css'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { useLastingObstacle } from '../page/useLastingObstacle'

/** Says beside the run button why it leads nowhere, whatever is filled in. `className`: the place that it takes then. */
export function RunObstacleTips({ className }: { className: string }) {
  const app = useApp(useSessionStore(state => state.app))
  // `getCost` is called inside the selector, so the notice renders again when the price changes,
  // not just when the function does.
  const cost = useSessionStore(state => state.getCost())
  const obstacle = useLastingObstacle()
  if (obstacle === 'freeRuns') {
    return (
      <div className={className}>
        <LockedFilterTips
          count={Number(app?.generateTotal ?? 0)}
          downloadTotal={Number(app?.downloadTotal ?? 0)}
          appDetail={app}
        />
      </div>
    )
  }
  // Comes before the wrapper, so that `className` takes up no room when nothing stands in the way.
  if (!obstacle) return null
  return (
    <div className={className}>
      {obstacle === 'credits' ? (
        <CreditsNotice cost={cost} />
      ) : (
        <p className={classNames(styles.tips, styles.plain)}>
          <SvgIcon icon="base-lock" size={20} />
          {i18n.get('AppDetail_Members_Notice')}
        </p>
      )}
    </div>
  )
}
