/*
 * Draws an article or a topic of the blog as a card that links to its page, and a placeholder for
 * the time before the cards are there. Whether it is a topic decides the address and, in a wide
 * layout, whether the category is named.
 */
import { path } from '#/foundation/api/path'
import type { BlogArticle } from '#/foundation/api/records/developers'
import { platform } from '#/foundation/platform/platform'
import { formatShortDate } from '#/foundation/util/DateTime'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './ArticleCard.module.css'

interface ArticleCardProps {
  article: BlogArticle
  /** Topics have pages of their own kind. */
  isTopic: boolean
}

export function ArticleCard({ article, isTopic }: ArticleCardProps) {
  const { urlName, urlImage, category, updateDate, title, intro } = article
  const date = formatShortDate(updateDate)
  // In a wide window the heading above says it.
  const isNamed = !isTopic || !platform.isWideLayout
  const page = isTopic ? path`/topic/${urlName}.html` : path`/blog/${urlName}.html`
  // The line of facts drops what is false or empty before joining, so a topic in a wide layout
  // shows its date alone, without a stray dot.
  return (
    <a className={styles.card} href={page} target="_blank" rel="noopener">
      <BaseImage src={urlImage} alt="" loader className={styles.picture} />
      <span className={styles.facts}>{[isNamed && category, date].filter(Boolean).join(' · ')}</span>
      <h3 className={styles.title}>{title}</h3>
      {intro && <p className={styles.intro}>{intro}</p>}
    </a>
  )
}

/**
 * Shares the card and picture classes with the real card, so the two take up their place alike.
 */
export function ArticleSkeleton() {
  return (
    <div className={styles.card}>
      <Skeleton shape="picture" className={styles.picture} />
      <Skeleton width="40%" />
      <Skeleton width="80%" />
    </div>
  )
}
