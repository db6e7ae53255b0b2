import { createInjectable } from './createInjectable'

/** Asks a visitor to sign in. The phone layout's popup stack fills it in. */
export const loginPromptHooks = createInjectable({
  mobileNotLoginWithReason: (_reason: string): void => {},
})
