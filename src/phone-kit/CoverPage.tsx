import type { ReactNode } from 'react'
import { classNames } from '#/ui-kit/classNames'
import { Header } from '#/ui-kit/controls/Header'
import styles from './CoverPage.module.css'
import type { usePaperScroll } from './usePaperScroll'

interface CoverPageProps {
  scroll: ReturnType<typeof usePaperScroll>
  cover: ReactNode
  /** Gives the cover its height, and `::after` the shade on which the words can be read. */
  coverClassName: string
  onBack: () => void
  /** At the end of the header. */
  end?: ReactNode
  /** In the header, once the words on the cover are gone. */
  title?: ReactNode
  /** The words on the cover. */
  about: ReactNode
  /** Of the paper. */
  className?: string
  children: ReactNode
  footer?: ReactNode
}

/** A page whose paper slides over a dark cover. */
export function CoverPage({
  scroll,
  cover,
  coverClassName,
  onBack,
  end,
  title,
  about,
  className,
  children,
  footer,
}: CoverPageProps) {
  const { scrollRef, paperRef, isScrolled, followScroll } = scroll
  return (
    <main className={styles.page} data-scrolled={isScrolled || undefined}>
      <div className={classNames(styles.cover, coverClassName)}>{cover}</div>
      <Header className={styles.header} onBack={onBack} end={end}>
        {isScrolled && title}
      </Header>
      <div ref={scrollRef} className={styles.scroller} onScroll={followScroll}>
        {about}
        <div ref={paperRef} className={classNames(styles.paper, className)}>
          {children}
        </div>
      </div>
      {footer}
    </main>
  )
}
