import type { Publication } from '#/foundation/api/records/apps'

/** Who may see an app. */
export const ANYONE = 0
export const ONLY_ME = 10

export const isPrivateApp = ({ visibility }: Partial<Pick<Publication, 'visibility'>>) =>
  visibility === ONLY_ME

const NOT_LOOKED_AT = 0

/** Whether the platform has looked at an app: before, no link may lead others to it. */
export const isAudited = (app?: Partial<Pick<Publication, 'auditState'>>) => app?.auditState !== NOT_LOOKED_AT
