/*
 * Draws two pieces of brand artwork as plain img elements. The SVG markup is turned into data URLs
 * once, when the module loads, and the components only point at these constants, so no render
 * encodes it again.
 */
import { brandConfig } from '#/foundation/config/brandConfig'
import { brandResources } from '#/foundation/config/brandResources'
import { classNames } from '#/ui-kit/classNames'
import styles from './BrandLogo.module.css'

/**
 * Percent-encoding is needed because a raw # in the markup would start the URL's fragment and cut
 * the drawing off there.
 */
const LOGO_URL = `data:image/svg+xml,${encodeURIComponent(brandResources.svg.Vavuze_Logo)}`

const SIGN_URL = `data:image/svg+xml,${encodeURIComponent(brandResources.svg.Loading_Transparency_Logo)}`

/** Stands before the name, or for it. */
export const BrandSign = ({ size, className }: { size: number; className?: string }) => (
  <img className={classNames(styles.logo, className)} src={SIGN_URL} alt="" width={size} height={size} />
)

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
