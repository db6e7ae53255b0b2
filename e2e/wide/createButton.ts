import type { Page } from '@playwright/test'
import { say } from '../say'

/** Runs the app of the page. Its price tells it from the buttons that only fill in the form. */
export const createButton = (page: Page) =>
  page.getByRole('button', { name: new RegExp(`^${say('Creator_Create_Action')}.*\\d$`) }).last()
