/*
 * Draws grey shapes in place of a page that is still loading, under a header that already works.
 * The kind of page picks one of three fixed outlines from a table, and is also written to
 * data-page. Nothing here knows when loading ends: the parent swaps the skeleton for the real
 * page.
 */
import { Header } from '#/ui-kit/controls/Header'
import styles from './PageSkeleton.module.css'
import { Skeleton } from './Skeleton'

interface PageSkeletonProps {
  /** What the address leads to. */
  page: 'app' | 'picture' | 'person'
  onBack: () => void
}

/** The outline of a page that a link leads to, with a way back from the first moment on. */
export function PageSkeleton({ page, onBack }: PageSkeletonProps) {
  // The outline for a person has its avatar in the content, so the header shows an author only for
  // the other two kinds.
  return (
    <div className={styles.page} data-page={page} aria-busy="true">
      <Header onBack={onBack}>
        {page !== 'person' && (
          <>
            <Skeleton shape="avatar" width={28} height={28} />
            <Skeleton width={88} className={styles.author} />
          </>
        )}
      </Header>
      <div className={styles.content}>{CONTENTS[page]}</div>
    </div>
  )
}

/**
 * Stands below the component, which reads it only when it renders, after the module has run. The
 * elements depend on no props, so one set serves every render. The card heights double as keys and
 * must therefore differ from each other.
 */
const CONTENTS = {
  app: (
    <>
      <Skeleton shape="picture" className={styles.sample} />
      <Skeleton width="62%" height={14} className={styles.title} />
      <Skeleton width="38%" />
      <Skeleton width="44%" className={styles.label} />
      <Skeleton shape="picture" height={48} />
      <Skeleton shape="button" width="100%" height={48} className={styles.action} />
    </>
  ),
  picture: (
    <>
      <Skeleton shape="picture" className={styles.picture} />
      <Skeleton shape="button" width="100%" height={48} className={styles.action} />
    </>
  ),
  person: (
    <>
      <div className={styles.person}>
        <Skeleton shape="avatar" width={68} height={68} />
        <div>
          <Skeleton width="60%" height={14} />
          <Skeleton width="85%" />
        </div>
      </div>
      <div className={styles.cards}>
        {[230, 170, 190, 250].map(height => (
          <Skeleton key={height} shape="picture" height={height} />
        ))}
      </div>
    </>
  ),
}
