/*
 * Draws the frame of the blog page with placeholder blocks where words, pictures and cards will
 * stand. The bar repeats the signs and sizes of BlogPage and takes its classes from the same style
 * sheet, so a change of those classes shows in both. It takes no props and keeps no state: two
 * lists of pixel values are mapped to the pictures and the cards.
 */
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import sections from '../BlogSections.module.css'
import styles from './BlogPage.module.css'

/**
 * For pictures 150 wide, the second starts right where the first ends, and the third, at 310,
 * leaves a gap of 10. The numbers double as React keys, so no two may be equal; the same goes for
 * the heights below.
 */
const FAN_PX = [0, 150, 310]
/** The large one, and two beside it. */
const HEIGHTS_PX = [540, 142, 144]

/** The page until its code has come. */
export const BlogOutline = () => (
  <div className={styles.page} aria-busy="true">
    <div className={styles.bar}>
      <span className={styles.logo}>
        <BrandSign size={34} />
        <BrandLogo height={26} />
      </span>
    </div>
    <div className={styles.content}>
      <div className={sections.sections}>
        <div className={sections.banner}>
          <div className={sections.words}>
            <Skeleton width={340} height={32} isStill style={{ marginBlock: 14 }} />
            <Skeleton width={280} height={12} isStill style={{ marginBlock: 6 }} />
            <Skeleton width={520} isStill style={{ marginBlock: 6 }} />
            <Skeleton shape="button" width={158} height={48} isStill />
          </div>
          <div className={styles.pictures}>
            {FAN_PX.map(start => (
              <Skeleton
                key={start}
                shape="picture"
                width={150}
                height={208}
                isStill
                style={{ position: 'absolute', insetBlockStart: 26, insetInlineStart: start }}
              />
            ))}
          </div>
        </div>
        <div className={sections.section}>
          <Skeleton width={130} height={16} isStill style={{ marginBlock: 10 }} />
          <Skeleton width={360} isStill />
          <div className={sections.cards} data-list="popular">
            {HEIGHTS_PX.map(height => (
              <Skeleton key={height} shape="picture" height={height} />
            ))}
          </div>
        </div>
      </div>
    </div>
  </div>
)
