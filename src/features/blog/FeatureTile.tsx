import type { FeatureCard } from '#/foundation/api/blogApi'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './ArticleCard.module.css'

/** A page of the site, or of another one, that shows one kind of picture. */
export function FeatureTile({ feature: { url, outputUrl, name } }: { feature: FeatureCard }) {
  const content = (
    <>
      <BaseImage src={joinStaticBase(outputUrl)} alt="" loader className={styles.picture} />
      <h3 className={styles.title}>{i18n.get('Blog_Feature_Name', { name })}</h3>
    </>
  )
  // What the content service names comes from outside.
  if (!/^(https?:\/)?\//.test(url)) return <div className={styles.card}>{content}</div>
  return (
    <a className={styles.card} href={url} target="_blank" rel="noopener">
      {content}
    </a>
  )
}
