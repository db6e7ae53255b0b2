/*
 * Shows a topic's name, its description and one picture for each of its first five posts. The
 * pictures are asked for eagerly, since one that is still waiting to load would be missing when
 * the poster is drawn.
 */
import { readResult } from '#/domain/runs/model/readResult'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './TopicPoster.module.css'

const MAX_POSTS = 5

/** A topic with the first pictures that people posted in it. */
export function TopicPoster({ data: { name, desc, posts } }: { data: ShareDetail }) {
  // Anything but an array gives an empty grid.
  const shown = Array.isArray(posts) ? posts.slice(0, MAX_POSTS) : []
  return (
    <div className={styles.topic}>
      <h2 className={styles.name}>{name}</h2>
      <p className={styles.about}>{desc}</p>
      <div className={styles.posts}>
        {shown.map(({ id, resources }) => (
          <BaseImage
            key={id}
            src={resources[0] && readResult(resources[0].resource).stillUrl}
            loading="eager"
            className={styles.post}
          />
        ))}
      </div>
    </div>
  )
}
