import { useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { useScrollEnds } from '#/ui-kit/hooks/useScrollEnds'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './HomeHero.module.css'
import { HomeRunPanel } from './HomeRunPanel'
import { RankingCard } from './RankingCard'

/** What the home page begins with: an app to try at once, and what others run. Where both don't fit, the second waits at the edge. */
export function HomeHero() {
  const rowRef = useRef<HTMLDivElement>(null)
  const { hasAfter, turn } = useScrollEnds(rowRef)
  return (
    <div className={styles.hero}>
      <div ref={rowRef} className={classNames(styles.row, hasAfter && styles.fadesOut)}>
        <HomeRunPanel />
        <RankingCard />
      </div>
      {hasAfter && (
        <button
          type="button"
          tabIndex={-1}
          className={styles.next}
          aria-label={i18n.get('Imagedetail_Toggle_Tip')}
          onClick={() => turn(1)}
        >
          <SvgIcon icon="base-arrowRight" size={20} />
        </button>
      )}
    </div>
  )
}
