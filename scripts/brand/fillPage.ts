import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { LOCALE_BY_URL_KEY } from '#/foundation/i18n/locales'
import type { Brand } from './readBrand'

const TRANSLATIONS = join(import.meta.dirname, '../../translations')
const SIGNS: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }

const escapeSigns = (text: string) => text.replace(/[&<>"]/g, sign => SIGNS[sign])

/** The offline page has no connection to fetch a language with, so it carries its few texts in all of them. */
function readOfflineTexts(): string {
  const texts = Object.entries(LOCALE_BY_URL_KEY).map(([urlKey, locale]) => {
    const pack = JSON.parse(readFileSync(join(TRANSLATIONS, `${locale}.json`), 'utf8'))
    const { Offline_Page_Action: refresh } = pack
    const offline = { title: pack.Offline_Page_Title, text: pack.Offline_Page_Text, refresh }
    const failed = { title: pack.Atomic_Error_Title, text: pack.Build_Something_Wrong_Toast, refresh }
    return [urlKey, { offline, failed }]
  })
  return escapeSigns(JSON.stringify(Object.fromEntries(texts)))
}

/** Puts the brand into a page, wherever it has a mark such as %PRODUCT%. */
export function fillPage(
  page: string,
  { path, name, slogan, description, operator, webHost }: Brand,
): string {
  const values: Record<string, () => string> = {
    PATH: () => path,
    PRODUCT: () => escapeSigns(name),
    TITLE: () => escapeSigns(`${name.toLowerCase()} - ${slogan}`),
    SLOGAN: () => escapeSigns(slogan),
    DESCRIPTION: () => escapeSigns(description),
    OPERATOR: () => escapeSigns(operator),
    WEB_HOST: () => webHost,
    OFFLINE_TEXTS: readOfflineTexts,
  }
  return page.replace(/%([A-Z]+(?:_[A-Z]+)*)%/g, (mark, value) => values[value]?.() ?? mark)
}
