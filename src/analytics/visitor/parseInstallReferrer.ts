import { brandConfig } from '#/foundation/config/brandConfig'
import { logger } from '#/foundation/log/logger'

const META_SOURCES = ['apps.instagram.com', 'apps.facebook.com']

/** What an install referrer says. Stored as JSON text. */
export type InstallReferrerInfo =
  | { source: 'unknown' }
  | { source: 'search'; search_content: string }
  | { source: 'h5'; open_url: string; entrance_url: string }
  | { source: 'share'; share_info: string }
  /** `ad_info` is JSON text of the advertiser's. */
  | { source: 'ad'; ad_channel: 'meta'; ad_info: string }

type SealedPayload = { source?: { data?: string; nonce?: string } }

function hexToBytes(hex: string): Uint8Array<ArrayBuffer> {
  return Uint8Array.from(hex.match(/../g) ?? [], pair => Number.parseInt(pair, 16))
}

/** Opens what the advertiser has sealed with the brand's key; the tag stands at the end of the data. */
async function openPayload(data: string, nonce: string): Promise<string> {
  const keyBytes = hexToBytes(brandConfig.installReferrerKey)
  const key = await crypto.subtle.importKey('raw', keyBytes, 'AES-GCM', false, ['decrypt'])
  const opened = await crypto.subtle.decrypt(
    { name: 'AES-GCM', iv: hexToBytes(nonce), tagLength: 128 },
    key,
    hexToBytes(data),
  )
  return new TextDecoder().decode(opened)
}

async function readAd(content: string | null): Promise<InstallReferrerInfo> {
  if (!content) throw new Error('The referrer has no utm_content')
  const { source } = JSON.parse(decodeURIComponent(content)) as SealedPayload
  const { data, nonce } = source ?? {}
  if (!data || !nonce) throw new Error('The content lacks source.data or source.nonce')
  const ad_info = await openPayload(data, nonce)
  JSON.parse(ad_info)
  return { source: 'ad', ad_channel: 'meta', ad_info }
}

/** Reads the text that the store hands to an app installed from a link. Never fails. */
export async function parseInstallReferrer(referrer: string): Promise<InstallReferrerInfo> {
  try {
    const parameters = new URLSearchParams(referrer.replaceAll(',', '&'))
    const value = (name: string) => parameters.get(name) ?? ''
    const source = value('utm_source')
    if (value('utm_term')) return { source: 'search', search_content: value('utm_term') }
    if (source === 'h5') return { source, open_url: value('open_url'), entrance_url: value('entrance_url') }
    if (source === 'share') return { source, share_info: value('share_info') }
    if (META_SOURCES.includes(source)) return await readAd(parameters.get('utm_content'))
  } catch (error) {
    logger.error('install referrer', 'not read', error)
  }
  return { source: 'unknown' }
}
