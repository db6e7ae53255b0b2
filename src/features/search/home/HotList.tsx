import type { ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { repeat } from '#/ui-kit/feedback/Skeleton'
import styles from './HotList.module.css'

const ROWS = 10

interface HotListProps {
  /** With its sign. */
  title: ReactNode
  isLoading: boolean
  /** Draws a row that is on its way. */
  renderWaiting: (index: number) => ReactNode
  /** The list, or why there is none; nothing if it is empty. */
  children: ReactNode
}

/** The frame of what is in demand: ten ranks under a title. */
export const HotList = ({ title, isLoading, renderWaiting, children }: HotListProps) => (
  <section className={styles.list}>
    <h2 className={styles.title}>{title}</h2>
    {isLoading ? (
      <div aria-busy="true">{repeat(ROWS, renderWaiting)}</div>
    ) : (
      children || (
        <ErrorView
          type={ErrorViewType.SEARCH_EMPTY}
          imageSize="large"
          propTitle={i18n.get('Common_Content_Empty_Error')}
        />
      )
    )}
  </section>
)
