import { shortLinkApi } from '#/foundation/api/shortLinkApi'
import { logger } from '#/foundation/log/logger'

const LOG_LABEL = 'share token'
/** Longer tokens are never the server's. */
const SHORT_CODE_LENGTH = 10
const CHARS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz'
const BASE = BigInt(CHARS.length)
const BYTE = 256n

/** The members in the order of the plain token, which is fixed by the links in circulation. */
const FIELDS = [
  'invite_code',
  'app_id',
  'image_id',
  'post_id',
  'user_id',
  'type',
  'location',
  'topic_id',
  'platform',
] as const

/** Who shared what, from where and to which app. Only the server's codes keep the second half. */
export type ShareInfo = Partial<Record<(typeof FIELDS)[number], string>> & {
  shareOrigin?: string
  /** The ad campaign that brought the sharer. */
  aeoGroupingId?: string
  device_id?: string
  profile?: string
  faceswap_id?: string
  invitation?: string
}

/** Both by JSON text and code; they live as long as the page. */
const encryptionCache = new Map<string, string>()
const decryptionCache = new Map<string, string>()

function encodeString(text: string): string {
  let number = 0n
  for (const byte of new TextEncoder().encode(text)) number = number * BYTE + BigInt(byte)
  let token = ''
  do {
    token = CHARS[Number(number % BASE)] + token
    number /= BASE
  } while (number > 0n)
  return token
}

function decodeString(token: string): string {
  let number = 0n
  for (const char of token) {
    const digit = CHARS.indexOf(char)
    if (digit < 0) throw new Error(`"${char}" belongs to no token`)
    number = number * BASE + BigInt(digit)
  }
  const bytes: number[] = []
  for (; number > 0n; number /= BYTE) bytes.unshift(Number(number % BYTE))
  return new TextDecoder().decode(new Uint8Array(bytes))
}

const toPlainToken = (info: ShareInfo) =>
  encodeString(FIELDS.map(field => (info[field] ?? '').replace(/[^a-zA-Z0-9]/g, '')).join(','))

function fromPlainToken(token: string): ShareInfo {
  const values = decodeString(token).split(',')
  return Object.fromEntries(
    FIELDS.slice(0, values.length).map((field, index) => [field, values[index] === '-' ? '' : values[index]]),
  )
}

async function createShortCode(originCode: string): Promise<string> {
  const { code, data, msg } = await shortLinkApi.createShareShortCode(originCode)
  if (code !== 0 || !data) throw new Error(msg)
  return data
}

async function resolveShortCode(shortCode: string): Promise<string> {
  const known = decryptionCache.get(shortCode)
  if (known !== undefined) return known
  const { code, data, msg } = await shortLinkApi.resolveShareShortCode(shortCode)
  if (code !== 0) throw new Error(msg)
  decryptionCache.set(shortCode, data)
  return data
}

/**
 * The tokens of share links: a short code of the server's or, while it can't be reached, the fields themselves.
 * Nothing in them is secret, and neither operation fails.
 */
export const ShareInfoCodec = {
  encodeString,
  decodeString,

  async encrypt(info: ShareInfo): Promise<string> {
    const text = JSON.stringify(info)
    const known = encryptionCache.get(text)
    if (known) return known
    try {
      const token = await createShortCode(text)
      encryptionCache.set(text, token)
      return token
    } catch (error) {
      logger.error(LOG_LABEL, 'no short code', error)
    }
    try {
      return toPlainToken(info)
    } catch (error) {
      logger.error(LOG_LABEL, 'not written', error)
      return ''
    }
  },

  async decrypt(token: string): Promise<ShareInfo> {
    if (token.length <= SHORT_CODE_LENGTH) {
      try {
        return JSON.parse((await resolveShortCode(token)) || '{}') as ShareInfo
      } catch (error) {
        logger.error(LOG_LABEL, 'short code not resolved', error)
      }
    }
    try {
      return fromPlainToken(token)
    } catch (error) {
      logger.error(LOG_LABEL, 'not read', error)
      return {}
    }
  },
}
