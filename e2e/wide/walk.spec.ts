import { test } from '@playwright/test'
import { walk } from './walk'

const { WALK_STEPS = '30', WALK_SEED = '4' } = process.env

/** After a change to the stack or the history, walk further: `WALK_STEPS=400 WALK_SEED=7 npm run e2e -- walk`. */
test('address, stack and screen agree wherever one goes', async ({ page }) => {
  test.slow(Number(WALK_STEPS) > 30)
  await walk(page, Number(WALK_STEPS), Number(WALK_SEED))
})
