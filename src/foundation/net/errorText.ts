import { i18n } from '#/foundation/i18n/i18n'
import { messageForCode } from './errorCodeTable'

type Answer = { code?: unknown; msg?: unknown; message?: unknown }

/** The server's answer inside what a call gave: a refused reply, its error, or an error status. */
function findAnswer(reason: unknown): Answer {
  const candidate = reason instanceof Error ? reason.cause : ((reason as { body?: unknown })?.body ?? reason)
  return typeof candidate === 'object' && candidate !== null ? candidate : {}
}

/**
 * What to tell the user about a failed call: our own words for its code, the server's message, or a general text.
 * Takes whatever the call gave, also nothing: time-outs and lost connections reject without a reason.
 */
export function errorText(reason?: unknown): string {
  const { code, msg, message } = findAnswer(reason)
  const ownWords = typeof code === 'number' ? messageForCode(code) : undefined
  const serverWords = [msg, message].find(text => typeof text === 'string' && text !== '')
  return ownWords ?? (serverWords as string | undefined) ?? i18n.get('Common_Try_Later_Toast')
}
