import { brandConfig } from '#/foundation/config/brandConfig'
import { brandResources } from '#/foundation/config/brandResources'

const LOGO_URL = `data:image/svg+xml,${encodeURIComponent(brandResources.svg.Vavuze_Logo)}`

/** The brand's name as it is drawn. Never mirrored. */
export function BrandLogo({ height = 24, className }: { height?: number; className?: string }) {
  return <img className={className} src={LOGO_URL} alt={brandConfig.productName} style={{ height }} />
}
