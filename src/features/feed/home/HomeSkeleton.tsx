/*
 * Draws a banner and four rows of seven tiles as placeholders, with the class names of the real
 * carousel and rows, so a change to those stylesheets reaches the skeleton too.
 */
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import banner from './BannerCarousel.module.css'
import row from './CollectionRow.module.css'
import styles from './HomeTab.module.css'

/**
 * The widths serve as React keys as well, so no value may occur twice within a list.
 */
const ROWS = ['38%', '52%', '30%', '44%']
const TILES = ['70%', '55%', '80%', '62%', '74%', '50%', '66%']

/** The home page's layout while its content is on its way. */
export function HomeSkeleton() {
  // A row's name takes 6 + 12 + 6 = 24 px in height, margins included.
  return (
    <div className={styles.skeleton} aria-busy="true">
      <div className={banner.carousel}>
        <Skeleton shape="picture" className={styles.banner} />
        <div className={banner.dots} style={{ height: 6 }} />
      </div>
      {ROWS.map(width => (
        <div key={width} className={row.row}>
          <div className={row.name}>
            <Skeleton width={width} height={12} style={{ marginBlock: 6 }} />
          </div>
          <div className={row.tiles}>
            {TILES.map(tile => (
              <div key={tile} className={row.tile}>
                <Skeleton shape="picture" height={128} />
                <Skeleton width={tile} height={8} style={{ marginBlockStart: 11 }} isStill />
              </div>
            ))}
          </div>
        </div>
      ))}
    </div>
  )
}
