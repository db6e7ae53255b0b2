/*
 * Stands in for the character pages while their code loads, choosing by the same question as
 * CharactersPage: a name gets the room, no name the wall. The wall's skeleton also serves
 * CharacterWall as long as its list is loading.
 */
import { repeat, Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import page from '#/wide-kit/page.module.css'
import styles from './CharacterWall.module.css'
import { RoomSkeleton } from './RoomSkeleton'

const FIRST_CARDS = 10

/** The page until its code has come: everybody, or the talk with one of them. */
export const CharactersOutline = ({ characterName }: { characterName?: string }) =>
  characterName ? (
    <RoomSkeleton />
  ) : (
    <div className={page.page}>
      <div className={page.title}>
        <Skeleton width={160} height={14} isStill isInText />
      </div>
      <CharacterWallSkeleton />
    </div>
  )

/**
 * Uses the classes of the real wall and its cards, so a change to their layout reaches the
 * placeholders, too.
 */
export const CharacterWallSkeleton = () => (
  <SkeletonBox className={styles.wall}>
    {repeat(FIRST_CARDS, index => (
      <Skeleton key={index} shape="picture" className={styles.card} />
    ))}
  </SkeletonBox>
)
