// Looks after the texts of all languages:
//   npm run texts              sorts the files, updates the offline page, and lists what is wrong
//   npm run texts -- --check   changes nothing, and fails when a text is missing or its variables differ
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const ROOT = fileURLToPath(new URL('..', import.meta.url))
const FOLDER = join(ROOT, 'translations')
const OFFLINE_PAGE = join(ROOT, 'web_offline/public/offline.html')
const ENGLISH = 'en-US'
const OFFLINE_KEYS = {
  title: 'Offline_Page_Title',
  text: 'Offline_Page_Text',
  refresh: 'Offline_Page_Action',
}
const OFFLINE_TEXTS = /(<script type="application\/json" id="texts">).*?(<\/script>)/

const isCheck = process.argv.includes('--check')

function readPacks() {
  const names = readdirSync(FOLDER).filter(name => name.endsWith('.json'))
  return Object.fromEntries(
    names.map(name => [name.slice(0, -5), JSON.parse(readFileSync(join(FOLDER, name), 'utf8'))]),
  )
}

function format(pack) {
  const compare = ([a], [b]) => (a.toLowerCase() < b.toLowerCase() ? -1 : 1)
  return `${JSON.stringify(Object.fromEntries(Object.entries(pack).sort(compare)), null, 2)}\n`
}

/** The offline page has no connection to fetch a language with, so it carries its few texts in all of them. */
function fillOfflinePage(page, packs, urlKeys) {
  const texts = Object.entries(urlKeys).map(([urlKey, locale]) => [
    urlKey,
    Object.fromEntries(Object.entries(OFFLINE_KEYS).map(([id, key]) => [id, packs[locale][key]])),
  ])
  return page.replace(
    OFFLINE_TEXTS,
    (_, start, end) => start + JSON.stringify(Object.fromEntries(texts)) + end,
  )
}

function readSource(folder) {
  return readdirSync(folder, { recursive: true })
    .filter(name => /\.tsx?$/.test(name) && !/\.test\.tsx?$/.test(name))
    .map(name => readFileSync(join(folder, name), 'utf8'))
    .join('\n')
}

/** Without the brand's name, which every text may hold. */
const variablesOf = text => [...new Set(text.match(/\{(?!product\})\w+\}/g))].sort().join(' ')

/** What is wrong with the texts, each as a line to print. */
function inspectTexts(packs, source) {
  const english = packs[ENGLISH]
  const missing = []
  const differing = []
  for (const [locale, pack] of Object.entries(packs)) {
    for (const [key, text] of Object.entries(english)) {
      if (!pack[key]) missing.push(`${locale} ${key}`)
      else if (variablesOf(pack[key]) !== variablesOf(text)) {
        differing.push(
          `${locale} ${key}: ${variablesOf(pack[key]) || 'none'} instead of ${variablesOf(text) || 'none'}`,
        )
      }
    }
    for (const key of Object.keys(pack))
      if (!(key in english)) missing.push(`${ENGLISH} ${key} (in ${locale})`)
  }
  const words = new Set(source.match(/\w+/g))
  const unused = Object.keys(english).filter(key => !words.has(key))
  return { missing, differing, unused }
}

function list(title, lines) {
  if (lines.length > 0)
    console.log(`${title} (${lines.length})\n${lines.map(line => `  ${line}`).join('\n')}`)
}

function run() {
  const packs = readPacks()
  const source = readSource(join(ROOT, 'src'))
  const { LOCALE_BY_URL_KEY } = readLocales()
  const { missing, differing, unused } = inspectTexts(packs, source + Object.values(OFFLINE_KEYS).join(' '))
  const page = readFileSync(OFFLINE_PAGE, 'utf8')
  const filledPage = fillOfflinePage(page, packs, LOCALE_BY_URL_KEY)

  if (!isCheck) {
    for (const [locale, pack] of Object.entries(packs))
      writeFileSync(join(FOLDER, `${locale}.json`), format(pack))
    writeFileSync(OFFLINE_PAGE, filledPage)
    list('Unused', unused)
  } else if (page !== filledPage) {
    differing.push('The offline page has other texts: run `npm run texts`')
  }
  list('Missing', missing)
  list('Different variables', differing)
  if (isCheck && missing.length + differing.length > 0) process.exitCode = 1
}

/** The languages and their addresses, from the client's own table. */
function readLocales() {
  const table = readFileSync(join(ROOT, 'src/foundation/i18n/locales.ts'), 'utf8')
  const rows = table.slice(0, table.indexOf('} as const')).matchAll(/^ {2}'?([a-z-]+)'?: '([a-zA-Z-]+)',$/gm)
  return { LOCALE_BY_URL_KEY: Object.fromEntries([...rows].map(([, urlKey, locale]) => [urlKey, locale])) }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) run()
