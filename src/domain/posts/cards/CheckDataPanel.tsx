/*
 * Turns a post's numbers and statuses into a panel that is only read: it holds no state and
 * nothing in it can be pressed. The figures come from a fixed table of fields and labels, with one
 * formatter for their values. The three states below them are worked out from status numbers.
 */
import { PUBLISHED } from '#/foundation/api/records/published'
import type { ReviewInfo } from '#/foundation/api/records/tasks'
import { classNames } from '#/ui-kit/classNames'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CheckDataPanel.module.css'

/** Reviewers work in one language. */
const FIGURES = [
  ['exposureCountLast30Days', '30日曝光'],
  ['totalGenerationCountLast30Days', '30日生成'],
  ['exposureClickRateLast30Days', '点击率'],
  ['exposureGenerationRateLast30Days', '生成率'],
  ['aestheticsScore', '美观度'],
] as const

/** How a post has done in the last 30 days, and what reviewers have decided about it. */
export function CheckDataPanel({ data }: { data: Partial<ReviewInfo> }) {
  const { publishStatus, recommendStatus, weightStatus } = data
  const isPublished = publishStatus === PUBLISHED
  // Not published dims all three states, and a missing status counts as not published. For the
  // other two statuses just an exact 0 picks the first wording, so a missing one reads like a
  // decision already taken.
  const state = classNames(styles.state, !isPublished && styles.off)
  return (
    <section lang="zh" className={styles.panel}>
      <dl className={styles.figures}>
        {FIGURES.map(([field, label]) => (
          <div key={field}>
            <dt>{label}</dt>
            <dd>{showFigure(data[field])}</dd>
          </div>
        ))}
      </dl>
      <p className={styles.states}>
        <span className={state}>
          {recommendStatus === 0 ? '推荐' : '不再推荐'}
          <SvgIcon icon={recommendStatus === 0 ? 'base-recommend' : 'base-arrowDonw'} size={12} />
        </span>
        <span
          className={classNames(state, weightStatus !== 0 && styles.off)}
          title={isPublished && weightStatus === 0 ? '权重+0.2' : undefined}
        >
          {weightStatus === 0 ? '加权' : '已加权'}
        </span>
        <span className={classNames(state, styles.down)}>{isPublished ? '下架' : '已下架'}</span>
      </p>
    </section>
  )
}

/**
 * Missing, empty, 0 and '0' all give '--'. Text that is no number stays as it is, so '12%' shows
 * as '12%', while '1500' becomes the number 1500 and is shortened.
 */
function showFigure(value?: number | string) {
  if (!value || Number(value) === 0) return '--'
  return Number.isNaN(Number(value)) ? value : <CompactNumber num={Number(value)} />
}
