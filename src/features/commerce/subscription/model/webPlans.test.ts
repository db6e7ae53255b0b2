/*
 * Checks that `listWebPlans` filters and orders plans for three audiences.
 */
import { expect, test } from 'vitest'
import type { PlanProduct } from '#/account/model/planProducts'
import { listWebPlans } from './webPlans'

const plan = (level: string, billInterval = '') => ({ level, billInterval }) as PlanProduct
/**
 * Deliberately out of display order, so that the sorting is tested along with the filters.
 */
const PLANS = [
  plan('Op', 'Op-Yr'),
  plan('Standard', 'Yr'),
  plan('Free'),
  plan('Op', 'Op-Wk'),
  plan('Standard', 'Wk'),
]

// A phone loses 'Free'; outside China the 'Op' plans go.
test.each([
  [{ isInChina: false, isPhone: true }, ['Wk', 'Yr']],
  [{ isInChina: true, isPhone: true }, ['Wk', 'Yr', 'Op-Wk', 'Op-Yr']],
  [{ isInChina: false, isPhone: false }, ['Free', 'Wk', 'Yr']],
])('plans for %o', (audience, shown) => {
  const plans = listWebPlans(PLANS, audience)
  expect(plans.map(({ level, billInterval }) => billInterval || level)).toEqual(shown)
})
