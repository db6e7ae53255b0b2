import type { Page } from '@playwright/test'
import type { Fault } from '../platform/serving/Faults'

/** The next request to this address goes wrong in the named way. */
export const orderFault = (page: Page, fault: Partial<Fault>) =>
  page.evaluate(
    body =>
      fetch('/platform/faults', { method: 'POST', headers: { 'content-type': 'application/json' }, body }),
    JSON.stringify(fault),
  )
