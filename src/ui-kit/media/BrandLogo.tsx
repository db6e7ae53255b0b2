import { brandConfig } from '#/foundation/config/brandConfig'
import { brandResources } from '#/foundation/config/brandResources'
import { classNames } from '#/ui-kit/classNames'
import styles from './BrandLogo.module.css'

const LOGO_URL = `data:image/svg+xml,${encodeURIComponent(brandResources.svg.Vavuze_Logo)}`

/** The brand's name as it is drawn. Never mirrored. */
export function BrandLogo({ height = 24, className }: { height?: number; className?: string }) {
  return (
    <img
      className={classNames(styles.logo, className)}
      src={LOGO_URL}
      alt={brandConfig.productName}
      style={{ height }}
    />
  )
}
