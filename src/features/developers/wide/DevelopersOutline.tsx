/*
 * Draws still skeletons in the layout of the developers page. It borrows the style sheets of the
 * page, its sections, the hero and the code box, so a change of layout there reaches the outline
 * too. The outline of the board is drawn only for who is signed in.
 */
import { useIsLogin } from '#/account/useUserStore'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { BoardOutline } from '../board/BoardOutline'
import code from '../Code.module.css'
import sections from '../DeveloperSections.module.css'
import hero from '../Hero.module.css'
import styles from './DevelopersPage.module.css'

/**
 * Holds the height of the code box open while it is empty.
 */
const CODE_PX = 248
/**
 * Each width is also the React key of its line, so no two may be equal.
 */
const LINE_WIDTHS = ['86%', '94%', '38%']

/** The page until its code has come. */
export const DevelopersOutline = () => (
  <div className={styles.page} aria-busy="true">
    <div className={styles.content}>
      <div className={sections.sections}>
        {useIsLogin() && <BoardOutline />}
        <div className={hero.hero}>
          <div>
            <Skeleton width={52} isStill />
            <div className={hero.title}>
              {LINE_WIDTHS.map(width => (
                <Skeleton key={width} width={width} height={30} isStill style={{ marginBlock: 12 }} />
              ))}
            </div>
            {repeat(2, index => (
              <Skeleton key={index} width="90%" isStill style={{ marginBlock: 14 }} />
            ))}
            <div className={hero.buttons}>
              <Skeleton shape="button" width={132} height={48} isStill />
              <Skeleton shape="button" width={126} height={48} isStill />
            </div>
          </div>
          <div className={hero.scene}>
            <div className={code.code} style={{ height: CODE_PX }} />
          </div>
        </div>
      </div>
    </div>
  </div>
)
