import { useCreditSum } from '#/account/useCreditsStore'
import { LockedFilterTips } from '#/domain/plans/LockedFilterTips'
import styles from '#/domain/plans/LockedFilterTips.module.css'
import type { RunObstacle } from '#/domain/runs/start/useRunObstacle'
import type { Publication } from '#/foundation/api/records/apps'
import { formatNumber } from '#/foundation/i18n/formatNumber'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'

const ICON_PX = 20

interface RunObstacleTipsProps {
  obstacle: RunObstacle
  app: Publication
  /** Credits that the run would take. */
  cost: number
}

/** Says beside the run button why it leads nowhere, before anything is filled in. */
export function RunObstacleTips({ obstacle, app, cost }: RunObstacleTipsProps) {
  const { effective: balance } = useCreditSum()
  if (obstacle === 'freeRuns') {
    const { generateTotal, downloadTotal } = app
    return (
      <LockedFilterTips
        count={Number(generateTotal ?? 0)}
        downloadTotal={Number(downloadTotal ?? 0)}
        appDetail={app}
      />
    )
  }
  return (
    <p className={classNames(styles.tips, styles.plain)}>
      <SvgIcon icon={obstacle === 'members' ? 'base-lock' : 'base-coin'} size={ICON_PX} />
      {obstacle === 'members'
        ? i18n.get('AppDetail_Members_Notice')
        : i18n.get('AppDetail_Credits_Notice', { cost: formatNumber(cost), balance: formatNumber(balance) })}
    </p>
  )
}
