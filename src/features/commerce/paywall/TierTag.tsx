import styles from './TierTag.module.css'

/** The small crown behind a title; `markup` is one of the brand's drawings. */
export function TierTag({ markup }: { markup: string }) {
  return <img src={`data:image/svg+xml,${encodeURIComponent(markup)}`} alt="" className={styles.tag} />
}
