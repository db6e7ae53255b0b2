/*
 * Finds a price in the plans of the catalogue by a test of the caller's.
 */
import type { Price } from '#/foundation/api/records/plans'
import type { Catalogue } from '../keeping/Catalogue'

/** The price that fits, with its product. */
export function findPrice({ catalogue }: { catalogue: Catalogue }, isWanted: (price: Price) => boolean) {
  const { app, web, api } = catalogue.plans
  // The order decides if several fit: app, then web, then api.
  for (const product of [...app, ...web, ...api]) {
    const price = product.prices.find(isWanted)
    if (price) return { product, price }
  }
  return undefined
}
