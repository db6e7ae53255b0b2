import type { ReactNode } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import styles from './EmptyPreview.module.css'

/** Stands in the preview while people could fill in nothing. */
export const EmptyPreview = ({ title, children }: { title?: string; children: ReactNode }) => (
  <div className={styles.empty}>
    <span className={styles.pictures} aria-hidden>
      <img src={brandResources.image.Pemby_App_Empty} alt="" />
      <img src={brandResources.image.Pemby_Task_Empty} alt="" />
    </span>
    {title && <h3 className={styles.title}>{title}</h3>}
    <p>{children}</p>
  </div>
)
