import type { ReactNode } from 'react'
import { brandConfig } from '#/foundation/config/brandConfig'
import { localizePath } from '#/foundation/i18n/localeNavigation'
import { BrandLogo } from '#/ui-kit/media/BrandLogo'
import styles from './HomeHeader.module.css'
import { HomeHeaderActions } from './HomeHeaderActions'

/** The bar of pages that stand for themselves: the way home, and to what is the user's. */
export function HomeHeader({ children }: { children?: ReactNode }) {
  return (
    <header className={styles.bar}>
      <a href={localizePath('/')} aria-label={brandConfig.productName} className={styles.home}>
        <BrandLogo height={26} />
      </a>
      <HomeHeaderActions>{children}</HomeHeaderActions>
    </header>
  )
}
