import { createInjectable } from '#/foundation/util/createInjectable'

/** Whether this phone is too weak for videos that play by themselves. The phone layout fills in its setting. */
export const lowSpecMedia = createInjectable({ showsPostersOnly: (): boolean => false })
