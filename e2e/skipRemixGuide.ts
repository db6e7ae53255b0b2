import type { Page } from '@playwright/test'
import { press } from './press'
import { say } from './say'

/** Who remixes for the first time is offered to be shown around. An account that other journeys use may be past that. */
export const skipRemixGuide = (page: Page) =>
  page.addLocatorHandler(page.getByRole('heading', { name: say('Remix_Dialog_Title') }), async () => {
    const notNow = page.getByRole('button', { name: say('Remix_NotNow') })
    await press(notNow.last())
  })
