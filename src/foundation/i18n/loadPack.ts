/*
 * Downloads the texts of a language and keeps one promise for each, so that calls during or after
 * a download share it.
 */
import type { TranslationPack } from './i18n'
import type { Locale } from './locales'

/**
 * The keys of `packUrls` begin with this, so it must match the folder in the glob, which Vite
 * needs as a literal.
 */
const FOLDER = '../../../translations'
const packUrls = import.meta.glob<string>('../../../translations/*.json', {
  eager: true,
  import: 'default',
  query: '?url&no-inline',
})

const downloads = new Map<Locale, Promise<TranslationPack>>()

async function download(locale: Locale): Promise<TranslationPack> {
  const response = await fetch(packUrls[`${FOLDER}/${locale}.json`] ?? '')
  if (!response.ok) throw new Error(`No texts for ${locale}: ${response.status}`)
  return response.json()
}

/** Fetches a language's texts, once more if that fails. Called early, it saves the wait later. */
export function loadPack(locale: Locale): Promise<TranslationPack> {
  const running = downloads.get(locale)
  if (running) return running
  const pack = download(locale).catch(() => download(locale))
  downloads.set(locale, pack)
  // After two failures the entry goes, so that a later call can try again; this caller still gets
  // the rejection.
  pack.catch(() => downloads.delete(locale))
  return pack
}
