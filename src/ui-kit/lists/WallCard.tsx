import type { ComponentProps, MouseEvent, ReactNode } from 'react'
import { CrawlableLink } from '../controls/CrawlableLink'
import styles from './WallCard.module.css'

interface WallCardProps {
  path: string
  onOpen: (event: MouseEvent) => void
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
export function WallCard({ path, onOpen, width, height, picture, words, press, children }: WallCardProps) {
  return (
    <article className={styles.card} {...press}>
      <CrawlableLink path={path} className={styles.link} onClick={onOpen}>
        <div className={styles.picture} style={{ aspectRatio: `${width} / ${height}` }}>
          {picture}
        </div>
        {words}
      </CrawlableLink>
      {children}
    </article>
  )
}
