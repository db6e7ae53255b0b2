import type { PlanProduct } from '#/account/model/planProducts'
import { billingApi } from '#/foundation/api/billingApi'
import type { OrderReply } from '#/foundation/api/records/plans'

type OrderOptions = Omit<Parameters<typeof billingApi.createCashierOrder>[0], 'lineItem'>

/** Opens an order at the cashier. Fails with the server's reply when it refuses, so that `errorText` knows the words. */
export async function openOrder(
  { productId, id }: Pick<PlanProduct, 'productId' | 'id'>,
  options: OrderOptions = {},
): Promise<OrderReply> {
  const lineItem = { productId, priceId: id, quantity: 1 } as const
  const reply = await billingApi.createCashierOrder({ ...options, lineItem })
  if (reply.code !== 0) throw reply
  return reply.data
}
