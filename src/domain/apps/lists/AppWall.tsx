import type { ComponentProps, CSSProperties } from 'react'
import { AppCard, type AppCardProps } from '#/domain/apps/cards/AppCard'
import { repeat, Skeleton } from '#/ui-kit/feedback/Skeleton'
import { wallColumns } from '#/ui-kit/lists/wallColumns'
import { AppMasonryFeed } from './AppMasonryFeed'
import styles from './AppWall.module.css'
import { WALL_GAP_PX } from './useWallRoom'

interface AppWallProps
  extends Omit<ComponentProps<typeof AppMasonryFeed>, 'renderCard' | 'columns' | 'gap' | 'Skeleton'>,
    Pick<AppCardProps, 'cardClass' | 'createClass' | 'needsLogin'> {
  /** Draws the cards in another way than as an `AppCard`. */
  renderCard?: ComponentProps<typeof AppMasonryFeed>['renderCard']
}

/** An endless wall of apps in a wide window, each hanging as a pair of what goes in and what comes out. */
export function AppWall({ cardClass, createClass, needsLogin, ...feed }: AppWallProps) {
  return (
    <AppMasonryFeed
      columns={wallColumns}
      gap={WALL_GAP_PX}
      Skeleton={<AppWallSkeleton />}
      renderCard={({ data, width, isFirst, onCardClick }) => (
        <AppCard
          data={data}
          width={width}
          cardClass={cardClass}
          createClass={createClass}
          needsLogin={needsLogin}
          isFirst={isFirst}
          onOpen={() => onCardClick?.(data)}
        />
      )}
      {...feed}
    />
  )
}

const MOST_COLUMNS = 5

/** Pairs on their way: as many in a row as the wall will have. */
export function AppWallSkeleton({ rows = 3 }: { rows?: number }) {
  return (
    <div className={styles.room} aria-busy="true">
      <div className={styles.wall} style={{ '--rows': rows } as CSSProperties}>
        {repeat(rows * MOST_COLUMNS, index => (
          <AppCardSkeleton key={index} />
        ))}
      </div>
    </div>
  )
}

const AppCardSkeleton = () => (
  <div className={styles.card}>
    <Skeleton shape="picture" className={styles.pair} />
    <Skeleton width="56%" isStill className={styles.name} />
    <div className={styles.facts}>
      <Skeleton shape="avatar" width={20} height={20} isStill />
      <Skeleton width="34%" isStill />
      <Skeleton shape="button" width={62} height={28} isStill className={styles.button} />
    </div>
  </div>
)
