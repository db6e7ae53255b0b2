import { i18n, type TextKey } from '#/foundation/i18n/i18n'

/** Only those who have signed in may do this. */
export const NOT_SIGNED_IN_CODE = 100007
/** The session has ended: the stored user is cleared. */
export const LOGOUT_CODE = 100008
/** What says that nobody is signed in, or nobody any more. */
export const SIGNED_OUT_CODES = [NOT_SIGNED_IN_CODE, LOGOUT_CODE]
/** A picture or a video that nobody may upload. */
export const REFUSED_FILE_CODE = 700106
/** The server cannot read it: another file may do. */
export const UNREADABLE_FILE_CODE = 20100
export const NO_CREDITS_CODE = 810012
/** The server's message is meant for the user, and the call failed. */
export const SHOW_MESSAGE_CODE = 888888
/** Passes without a word in the logs. */
export const SILENT_CODE = 324004

// Only where our own words help more than the server's message.

/** Failures of the platform itself: they are reported. */
export const GLOBAL_CODE_MESSAGES: Record<number, TextKey> = {
  [LOGOUT_CODE]: 'Login_Session_Ended_Toast',
}
/** Refusals that belong to the business. */
export const BUSINESS_CODE_MESSAGES: Record<number, TextKey> = {
  310202: 'Common_Content_Inappropriate',
  411003: 'Common__BusyService_Toast',
  411004: 'Common__BusyService_Toast',
  [REFUSED_FILE_CODE]: 'Upload_ReferenceImage_Toast',
  [UNREADABLE_FILE_CODE]: 'Atomic_Error_Reason_Desc',
  [NO_CREDITS_CODE]: 'Svip_Toast_OutofCredits',
}

/** Our own words for an answer code, if there are any. Otherwise show the server's `msg`. */
export function messageForCode(code: number): string | undefined {
  const key = GLOBAL_CODE_MESSAGES[code] ?? BUSINESS_CODE_MESSAGES[code]
  return key && i18n.get(key)
}

type Answer = { code?: unknown; msg?: unknown; message?: unknown }

/** From this status on the server itself has failed: its words are meant for those who run it. */
const SERVER_FAILURE = 500

/** The server's answer inside what a call gave: a refused reply, its error, or an error status. */
function findAnswer(reason: unknown): Answer {
  const { status = 0, body = reason } = (reason ?? {}) as { status?: number; body?: unknown }
  const candidate = reason instanceof Error ? reason.cause : body
  if (typeof candidate !== 'object' || candidate === null) return {}
  return status < SERVER_FAILURE ? candidate : { code: (candidate as Answer).code }
}

/**
 * What to tell the user about a failed call: our own words for its code, the server's message, or a general text.
 * Takes whatever the call gave, also nothing: time-outs and lost connections reject without a reason.
 */
export function errorText(reason?: unknown): string {
  const { code, msg, message } = findAnswer(reason)
  const ownWords = typeof code === 'number' ? messageForCode(code) : undefined
  const serverWords = [msg, message].find(text => typeof text === 'string' && text !== '')
  return ownWords ?? (serverWords as string | undefined) ?? failureText('Common_Try_Later_Toast')
}

/** These words for a failure, unless there is no connection: then it is said as such. */
export const failureText = (key: TextKey): string =>
  i18n.get(navigator.onLine ? key : 'Common_No_Connection_Toast')
