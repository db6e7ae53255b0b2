import { createInjectable } from '#/foundation/util/createInjectable'

/** What a download needs of the shell, which injects it when its code loads. */
export const downloadHooks = createInjectable({
  /** After something went well is the moment to ask for a rating. */
  tryOpenFiveStarRating: (): void => {},
})
