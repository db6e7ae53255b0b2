// Looks after the texts of all languages:
//   npm run texts               sorts the files, and adds new English texts to the other languages
//   npm run texts -- --check    changes nothing, and fails when something is wrong
//   npm run texts -- --unused   lists the texts that no screen shows yet
import { readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'

const ROOT = fileURLToPath(new URL('..', import.meta.url))
const FOLDER = join(ROOT, 'translations')
const ENGLISH = 'en-US'
const { name: PRODUCT } = JSON.parse(readFileSync(join(ROOT, 'web_offline/assets/lunor/brand.json'), 'utf8'))

const wishes = new Set(process.argv.slice(2))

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

/** Every word of the client's code and pages: a text whose name is none of them is shown nowhere. */
function readWords() {
  const files = ['src', 'scripts/brand'].flatMap(folder =>
    readdirSync(join(ROOT, folder), { recursive: true })
      .filter(name => /\.tsx?$/.test(name) && !/\.test\.tsx?$/.test(name))
      .map(name => readFileSync(join(ROOT, folder, name), 'utf8')),
  )
  return new Set(files.join('\n').match(/\w+/g))
}

/** Without the product's name, which every text may hold. */
const variablesOf = text => [...new Set(text.match(/\{(?!product\})\w+\}/g))].sort().join(' ') || 'none'

/** What is wrong with the texts, each as a line to print. */
function findFaults(packs) {
  const english = packs[ENGLISH]
  const faults = []
  for (const [locale, pack] of Object.entries(packs)) {
    for (const [key, text] of Object.entries(pack)) {
      if (!(key in english)) faults.push(`${locale} ${key}: not in English: delete it here, or add it there`)
      else if (variablesOf(text) !== variablesOf(english[key]))
        faults.push(`${locale} ${key}: holds ${variablesOf(text)} instead of ${variablesOf(english[key])}`)
      if (text.includes(PRODUCT)) faults.push(`${locale} ${key}: write {product} in place of ${PRODUCT}`)
    }
  }
  return faults
}

function list(title, lines) {
  if (lines.length > 0) console.log(`${title}\n${lines.map(line => `  ${line}`).join('\n')}\n`)
}

const packs = readPacks()
const english = packs[ENGLISH]
const missing = Object.entries(packs).flatMap(([locale, pack]) =>
  Object.keys(english)
    .filter(key => !pack[key])
    .map(key => ({ locale, key })),
)
const names = [...new Set(missing.map(({ key }) => key))]
const faults = findFaults(packs)

if (wishes.has('--check')) {
  list('These texts are not in all languages yet. `npm run texts` adds them in English:', names)
  if (missing.length + faults.length > 0) process.exitCode = 1
} else {
  for (const { locale, key } of missing) packs[locale][key] = english[key]
  for (const [locale, pack] of Object.entries(packs))
    writeFileSync(join(FOLDER, `${locale}.json`), format(pack))
  list('Added in English to the languages without them, until somebody translates them there:', names)
  const words = readWords()
  // Some are told apart by a number that the code adds, and some names hold more than letters.
  const isNamed = key =>
    words.has(key.replace(/\d+$/, '')) || key.match(/\w+/g).every(word => words.has(word))
  const unused = Object.keys(english).filter(key => !isNamed(key))
  if (wishes.has('--unused')) list('Shown nowhere yet:', unused)
  else console.log(`${unused.length} of ${Object.keys(english).length} texts wait for screens to come`)
}
list('Wrong:', faults)
