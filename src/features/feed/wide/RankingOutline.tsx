/*
 * Draws the ranking page in placeholders: heading, an empty picture fan, tabs, a button and rows.
 * It takes its layout from the page's stylesheet and the shared tab styles, so a change of class
 * names there has to be followed here. The kind decides only whether the pictures in the rows are
 * round.
 */
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { PictureFan } from '#/wide-kit/PictureFan'
import tabs from '#/wide-kit/pageTabs.module.css'
import type { RankingPageProps } from '../screens'
import styles from './RankingPage.module.css'

const ROWS = 4
/**
 * One placeholder tab for each entry. The widths also serve as React keys, so no two may be equal.
 */
const TAB_WIDTHS = [56, 78]

/** The page until its code has come. */
export const RankingOutline = ({ kind }: Pick<RankingPageProps, 'kind'>) => (
  <div className={styles.page} aria-busy="true">
    <div className={styles.head}>
      <div>
        <div className={styles.title}>
          <Skeleton width={380} height={18} isStill isInText />
        </div>
        <div className={styles.subtitle}>
          <Skeleton width={260} isStill isInText />
        </div>
      </div>
      <div className={styles.podium}>
        <PictureFan pictures={[]} />
      </div>
    </div>
    <div className={styles.choices}>
      <div className={styles.kinds}>
        {TAB_WIDTHS.map(width => (
          <span key={width} className={tabs.tab}>
            <Skeleton width={width} height={12} isStill isInText />
          </span>
        ))}
      </div>
      <Skeleton shape="button" width={216} height={40} isStill />
    </div>
    <RowSkeletons isRound={kind === 'builders'} />
  </div>
)

/**
 * Exported apart from the outline, so that rows can be shown without the heading. Builders get a
 * round 144 by 144, apps a picture of 240 by 180; this large one is the only skeleton in a row
 * without isStill.
 */
export const RowSkeletons = ({ isRound }: { isRound: boolean }) => (
  <div className={styles.rows} aria-busy="true">
    {repeat(ROWS, index => (
      <div key={index} className={styles.row}>
        <Skeleton shape="avatar" width={56} height={56} isStill className={styles.place} />
        <Skeleton
          shape={isRound ? 'avatar' : 'picture'}
          width={isRound ? 144 : 240}
          height={isRound ? 144 : 180}
        />
        <div className={styles.words}>
          <Skeleton width="40%" height={14} isStill />
          <Skeleton width="24%" isStill />
        </div>
        <Skeleton shape="button" width={128} height={40} isStill />
      </div>
    ))}
  </div>
)
