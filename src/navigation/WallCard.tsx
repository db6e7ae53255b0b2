import type { ComponentProps, ReactNode } from 'react'
import { ScreenLink, type ScreenLinkProps } from './ScreenLink'
import type { ScreenId } from './ScreenParams'
import styles from './WallCard.module.css'

interface WallCardProps<Id extends ScreenId> extends Pick<ScreenLinkProps<Id>, 'to' | 'params' | 'onOpen'> {
  /** The shape of the picture. */
  width: number
  height: number
  picture: ReactNode
  /** Stands below the picture and opens the card, too. */
  words?: ReactNode
  /** What answers a finger that rests on the card. */
  press?: Pick<
    ComponentProps<'article'>,
    'onPointerDown' | 'onPointerMove' | 'onPointerUp' | 'onPointerCancel'
  >
  /** What has a purpose of its own. */
  children: ReactNode
}

/** A card in a wall of pictures. All of it leads to what it shows, except for its buttons. */
export function WallCard<Id extends ScreenId>({
  width,
  height,
  picture,
  words,
  press,
  children,
  ...link
}: WallCardProps<Id>) {
  return (
    <article className={styles.card} {...press}>
      <ScreenLink {...link} className={styles.link}>
        <div className={styles.picture} style={{ aspectRatio: `${width} / ${height}` }}>
          {picture}
        </div>
        {words}
      </ScreenLink>
      {children}
    </article>
  )
}
