import type { Id } from '#/foundation/api/records/common'
import type { Catalogue } from '../keeping/Catalogue'
import type { Sale, World } from '../keeping/World'
import { CODE, Refusal } from '../serving/codes'
import { COUNTRIES, type StoreOffer, toLocalPrice } from './localPrices'

/** How the store behaves: testers choose. */
export interface StoreManners {
  /**
   * "ask" shows a sheet, where somebody decides. "buy", "cancel", "pending" and "already owned" answer by themselves,
   * "silent" never does, and any other text is a reason why nothing could be paid.
   */
  purchase: string
  /** Until it answers. 0 answers before the call returns. */
  purchaseSeconds: number
  /** Until a pending payment has come through. */
  pendingSeconds: number
  /** Receipts are all that the server gets to see otherwise. */
  tellsServer: boolean
  country: string
}

const DEFAULT_MANNERS: StoreManners = {
  purchase: 'ask',
  purchaseSeconds: 0.6,
  pendingSeconds: 15,
  tellsServer: true,
  country: 'US',
}

/** What a page asks for: a plan's introductory price, if it has one, unless it wants the full price. */
interface StoreRequest {
  orderId: Id
  productId: string
  basePlanId?: string
  useHighestPrice?: boolean
}

/** The store that the Android host buys from: products with prices of a country, and what was sold. */
export class Store {
  manners = DEFAULT_MANNERS

  constructor(
    private readonly catalogue: Catalogue,
    private readonly world: World,
  ) {}

  change(wishes: Partial<StoreManners>) {
    const known = Object.entries(wishes).filter(([name]) => Object.hasOwn(DEFAULT_MANNERS, name))
    const manners = { ...this.manners, ...Object.fromEntries(known) }
    if (!Object.hasOwn(COUNTRIES, manners.country))
      throw new Refusal(CODE.BAD_PARAMETER, `The store is open in ${Object.keys(COUNTRIES).join(', ')}`)
    this.manners = manners
  }

  list(country = this.manners.country) {
    const { subscriptions, oneTime } = this.catalogue.plans.store
    const localise = (offers: StoreOffer[]): StoreOffer[] =>
      offers.map(offer => ({ ...offer, ...toLocalPrice(offer.priceSize, country) }))
    return { subscriptions: localise(subscriptions), oneTime: localise(oneTime) }
  }

  /** The price that will be paid, and the one that follows it. */
  quote({ productId, basePlanId, useHighestPrice }: StoreRequest) {
    const { subscriptions, oneTime } = this.list()
    const offers = [...subscriptions, ...oneTime]
      .filter(offer => offer.productId === productId && (offer.basePlanId ?? '') === (basePlanId ?? ''))
      .sort((a, b) => a.priceSize - b.priceSize)
    const full = offers.at(-1)
    if (!full) throw new Refusal(CODE.BAD_PARAMETER, 'The store has no such product')
    const asked = useHighestPrice ? full : offers[0]
    const name = this.catalogue.plans.app.find(({ productKey }) => productKey === productId)?.name
    return { name: name ?? productId, asked, full }
  }

  sell(request: StoreRequest, deviceId: string, isPending: boolean): Sale {
    const order = this.findOrder(request.orderId)
    const { asked } = this.quote(request)
    order.sale ??= {
      receipt: crypto.randomUUID(),
      productId: request.productId,
      basePlanId: request.basePlanId ?? '',
      amount: Math.round(asked.priceSize * 100),
      currency: COUNTRIES[this.manners.country].currency.toLowerCase(),
      introDays: asked.days,
      deviceId,
      isPending,
    }
    return order.sale
  }

  complete(orderId: Id): Sale | undefined {
    const { sale } = this.findOrder(orderId)
    if (sale) sale.isPending = false
    return sale
  }

  /** What was paid on a device and has not reached the server: the store reminds of it when the app starts. */
  listOpen(deviceId: string) {
    return Object.values(this.world.orders).flatMap(({ id, sale, isPaid }) =>
      sale && !isPaid && !sale.isPending && sale.deviceId === deviceId
        ? [{ orderId: id, receipt: sale.receipt, sold: sale.basePlanId ? 'plan' : 'pack' }]
        : [],
    )
  }

  private findOrder(id: Id) {
    if (!Object.hasOwn(this.world.orders, id))
      throw new Refusal(CODE.BAD_PARAMETER, 'Nobody has ordered this')
    return this.world.orders[id]
  }
}
