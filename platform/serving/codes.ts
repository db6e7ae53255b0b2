import { localName } from '../users/localName'

/** The answer codes that clients know. Everything else that goes wrong is REFUSED with a message. */
export const CODE = {
  OK: 0,
  NOT_SIGNED_IN: 100007,
  SESSION_ENDED: 100008,
  UNKNOWN_ACCOUNT: 110008,
  GUEST_NOT_BINDABLE: 110023,
  API_KEY_LIMIT: 110200,
  NOT_YOURS: 20003,
  BAD_SUFFIX: 10002,
  BAD_FILE: 20100,
  BAD_PARAMETER: -2,
  UNSAFE_CONTENT: 310202,
  IMAGE_UNKNOWN: 333002,
  ALREADY_LIKED: 323002,
  ALREADY_UNLIKED: 323003,
  APP_DISABLED: 324027,
  STAYS_VERSION_1: 331010,
  APP_DELETED: 331002,
  OUTDATED_SAVE: 331020,
  FREE_RUN_LIMIT: 333032,
  TOO_MANY_TESTS: 333034,
  STYLE_OFFLINE: 335007,
  BUSY: 411003,
  BUSY_MEMBER: 411004,
  FOLLOW_LIMIT: 500002,
  TEMPLATE_OFFLINE: 520001,
  FORBIDDEN_PICTURE: 700106,
  DEVICE_BARRED: 801015,
  NO_ENHANCEMENT_RIGHT: 810201,
  NO_CREDITS: 810012,
  REPLY_LIMIT: 850102,
  ALREADY_OBTAINED: 840052,
  REFUSED: 500001,
} as const

/** Thrown to answer a request with a code and a message instead of data. The reader's language is used where it's known. */
export class Refusal extends Error {
  constructor(
    readonly code: number,
    message: string,
    readonly data: unknown = null,
  ) {
    super(localName(message))
  }
}
